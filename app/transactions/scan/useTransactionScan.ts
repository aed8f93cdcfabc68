import { useAppSelector } from 'app/core/store/hooks';
import type { TxRequest } from '../requests/TxRequest';
import { useJsonRpcScanQuery } from './scanApi';
import { canSimulateRequest, toTransactionScan } from './transactionScan';

const NOTHING: TxRequest = { chainId: 0, from: '', to: '' };

/** What a transaction would do, on the chains where the server can tell. Asks nothing without one. */
export function useTransactionScan(request: TxRequest | undefined, url?: string) {
  const canSimulate = useAppSelector(
    state => request && canSimulateRequest(state, request.chainId, 'eth_sendTransaction'),
  );
  return useJsonRpcScanQuery(toTransactionScan(request ?? NOTHING, url), {
    skip: !canSimulate,
    refetchOnMountOrArgChange: true,
  });
}
