import {
  TrackingActionType,
  TrackingCategory,
  trackingManager,
} from 'app/core/tracking/trackingManager';
import { RPC_METHODS, type RpcAnswer } from 'kits/dapp';

/** Sends an analytics event about a transaction that was sent, or that failed. */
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

const USER_REJECTED = 4001;

/** Tracks whether a site's transaction was sent, unless the user rejected it. */
export function trackJsonRpcResponse(
  method: string,
  { result, error }: Pick<RpcAnswer, 'result' | 'error'>,
  source: string,
): void {
  if (method !== RPC_METHODS.SEND_TRANSACTION || error?.code === USER_REJECTED) return;
  const hash = typeof result === 'string' ? result : undefined;
  trackTransactionStatus(error ? 'fail' : 'success', hash, source);
}
