import { View } from 'app/design-system';
import type { ViewProps } from 'app/design-system/base/View';
import { Warning } from 'app/design-system/icons/Warning';
import appLabels from 'app/design-system/labels/appLabels';
import { useTokenAnswers } from 'app/holdings/ui/useTokenAnswers';
import { AssetChanges } from './AssetChanges';
import type { reviewRequest } from './reviewRequest';
import { Line, SimulationResultView } from './SimulationResultView';
import type { useRequestScan } from './useTransactionScan';

const label = appLabels.simulation;

type RequestReviewProps = ViewProps & {
  chainId: number;
  scan: ReturnType<typeof useRequestScan>;
  review: ReturnType<typeof reviewRequest>;
};

/**
 * What a request would do: as it says itself, and what else the scan says. A scan that lies could fill the screen, so
 * the truth stands above. Its children are what else is to be known, and nothing is called verified beside them.
 */
export function RequestReview({ chainId, scan, review, children, ...props }: RequestReviewProps) {
  const { assetsDiffs, exposures, isForAnyNetwork, isUnread, isVerifiable } = review;
  const tokens = useTokenAnswers(chainId, review.tokens);
  const itself = (
    <>
      {children}
      {isUnread && <Remark>{label.unread}</Remark>}
      <AssetChanges
        chainId={chainId}
        tokens={tokens}
        assetsDiffs={assetsDiffs}
        exposures={exposures}
      />
      {isForAnyNetwork && !scan.isLoading && <Remark>{label.anyNetwork}</Remark>}
    </>
  );
  if (!scan.isUninitialized) {
    return (
      <SimulationResultView
        chainId={chainId}
        tokens={tokens}
        isLoading={scan.isLoading}
        error={scan.error}
        data={scan.data}
        changes={review.others}
        isVerifiable={isVerifiable && !children}
        onRetry={scan.refetch}
        {...props}
      >
        {itself}
      </SimulationResultView>
    );
  }
  const saysNothing = !children && !isUnread && assetsDiffs.length + exposures.length === 0;
  return saysNothing ? null : (
    <View gap="8" {...props}>
      {itself}
    </View>
  );
}

const Remark = ({ children }: { children: string }) => (
  <Line icon={<Warning size={16} color="icon-subdued" />}>{children}</Line>
);
