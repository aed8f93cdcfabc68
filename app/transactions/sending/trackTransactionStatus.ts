/*
 * Reports the outcome of a send as one tracking event, labelled 'Successfully' or 'Failed', and
 * leaves out the transaction hash if it is absent or empty.
 */
import {
  TrackingActionType,
  TrackingCategory,
  trackingManager,
} from 'app/core/tracking/trackingManager';

/** Counts how a transaction's sending ended. */
export function trackTransactionStatus(
  status: 'success' | 'fail',
  txHash?: string,
  source = 'wallet',
): void {
  trackingManager.sendEvent(
    TrackingActionType.Noop,
    TrackingCategory.SendTx,
    status === 'success' ? 'Successfully' : 'Failed',
    { action_properties: { source, ...(txHash && { tx_hash: txHash }) } },
  );
}
