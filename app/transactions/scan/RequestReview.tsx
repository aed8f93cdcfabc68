/*
 * Joins two views of one request: what was read from its own data, in `review`, and what the scan
 * reports, in `scan`. The reading becomes one block of content. Once a scan has been started,
 * `SimulationResultView` frames this block with the scan's warning and state. Without a scan the
 * block stands in a plain `View`, or nothing is rendered.
 */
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
 * Shows what a request would do. `children` are further warnings. With any of them, the request isn't called verified.
 */
export function RequestReview({ chainId, scan, review, children, ...props }: RequestReviewProps) {
  const { assetsDiffs, exposures, isUnread, isVerified } = review;
  const tokens = useTokenAnswers(chainId, review.tokens);
  // The caller's warnings don't wait for the scan. The rows and the unread line appear only when
  // loading has ended.
  const told = (
    <>
      {children}
      {!scan.isLoading && (
        <>
          {isUnread && (
            <Line icon={<Warning size={16} color="icon-subdued" />}>{label.unread}</Line>
          )}
          <AssetChanges
            chainId={chainId}
            tokens={tokens}
            assetsDiffs={assetsDiffs}
            exposures={exposures}
          />
        </>
      )}
    </>
  );
  if (!scan.isUninitialized) {
    return (
      <SimulationResultView
        isLoading={scan.isLoading}
        error={scan.error}
        data={scan.data}
        isVerified={isVerified && !children}
        onRetry={scan.refetch}
        {...props}
      >
        {told}
      </SimulationResultView>
    );
  }
  // A warning, an unread part or a single row is enough to render: one exposure makes the sum 1.
  const saysNothing = !children && !isUnread && assetsDiffs.length + exposures.length === 0;
  return saysNothing ? null : (
    <View gap="8" {...props}>
      {told}
    </View>
  );
}
