import { Button, View } from 'app/design-system';
import { ReanimatedView } from 'app/design-system/base/View';
import { useLongWait } from 'app/design-system/time/waiting';
import { type JsonRpcScanResult, ValidationResultType } from 'app/transactions/scan/scanAnswer';
import { FadeIn } from 'react-native-reanimated';

interface SignRequestButtonsProps {
  approveLabel?: string;
  rejectLabel?: string;
  /** Nothing while the request can't be agreed to. */
  onApprove?: () => void;
  onReject?: () => void;
  /** It was agreed to, and the sheet is about to close. */
  isApproving?: boolean;
  /** Whether all is there that is to be read. Until then the request can only be refused. */
  isInitialized: boolean;
  hasTxError?: boolean;
  simulationData?: JsonRpcScanResult;
}

const SLOWLY = FadeIn.duration(1000);

/** Refuses a request, or agrees to it unless it is known to do harm. */
export function SignRequestButtons({
  approveLabel,
  rejectLabel,
  onApprove,
  onReject,
  isApproving = false,
  isInitialized,
  hasTxError = false,
  simulationData,
}: SignRequestButtonsProps) {
  const isSlow = useLongWait(isApproving);
  const isMalicious = simulationData?.validation.resultType === ValidationResultType.MALICIOUS;
  return (
    <View flexDirection="row" gap="12">
      {rejectLabel && (
        <Button flex={1} variant="subtle" disabled={!onReject} onPress={onReject}>
          {rejectLabel}
        </Button>
      )}
      {approveLabel && (
        // Its place is kept, so that nothing moves when it comes.
        <View flex={1}>
          {isInitialized && (
            <ReanimatedView entering={SLOWLY}>
              <Button
                loading={isSlow}
                disabled={!onApprove || hasTxError || isMalicious || isApproving}
                onPress={onApprove}
              >
                {approveLabel}
              </Button>
            </ReanimatedView>
          )}
        </View>
      )}
    </View>
  );
}
