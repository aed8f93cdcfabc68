import { useAppSelector } from 'app/core/store/hooks';
import type { TxRequest } from '../requests/TxRequest';
import { useJsonRpcScanQuery } from './scanApi';
import { canSimulateRequest, toTransactionScan } from './transactionScan';

const NOTHING: TxRequest = { chainId: 0, from: '', to: '' };

/** Whether a scan can tell what transactions of that chain would do. */
export const useCanSimulate = (chainId: number | undefined): boolean =>
  useAppSelector(
    state => chainId !== undefined && canSimulateRequest(state, chainId, 'eth_sendTransaction'),
  );

/** What a transaction would do, on the chains where the server can tell. Asks nothing without one. */
export function useTransactionScan(request: TxRequest | undefined, url?: string) {
  const canSimulate = useCanSimulate(request?.chainId);
  return useJsonRpcScanQuery(toTransactionScan(request ?? NOTHING, url), {
    skip: !canSimulate,
    refetchOnMountOrArgChange: true,
  });
}
