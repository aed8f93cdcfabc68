import { Button, View } from 'app/design-system';
import { ReanimatedView } from 'app/design-system/base/View';
import { useLongWait } from 'app/design-system/time/waiting';
import { type JsonRpcScanResult, ValidationResultType } from 'app/transactions/scan/scanAnswer';
import { FadeIn } from 'react-native-reanimated';

interface SignRequestButtonsProps {
  approveLabel?: string;
  rejectLabel?: string;
  /** `undefined` while the request can't be approved. */
  onApprove?: () => void;
  onReject?: () => void;
  /** The request is approved, and the sheet is about to close. */
  isApproving?: boolean;
  /** Whether everything that the user should read is loaded. Until then the request can only be refused. */
  isInitialized: boolean;
  hasTxError?: boolean;
  simulationData?: JsonRpcScanResult;
}

const SLOWLY = FadeIn.duration(1000);

/** The buttons that refuse or approve a request. A malicious request can't be approved. */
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
        // The space is reserved, so that nothing moves when the button appears.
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
