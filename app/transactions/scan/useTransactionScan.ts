import { useGetConfigurationsQuery } from 'app/chains/state/chainsApi';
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

/**
 * What a transaction would do, on the chains where the server can tell. Asks nothing without one. When the
 * start of the app didn't get to know these chains, they are asked for first: else nobody would look at any
 * transaction of this run.
 */
export function useTransactionScan(request: TxRequest | undefined, url?: string) {
  const canSimulate = useCanSimulate(request?.chainId);
  const areChainsKnown = useAppSelector(
    ({ configurations }) => configurations.chains.ids.length > 0,
  );
  const chains = useGetConfigurationsQuery(undefined, { skip: areChainsKnown });
  const scan = useJsonRpcScanQuery(toTransactionScan(request ?? NOTHING, url), {
    skip: !canSimulate,
    refetchOnMountOrArgChange: true,
  });
  if (areChainsKnown || chains.isSuccess) return scan;
  const { isFetching: isLoading, error, refetch } = chains;
  return { data: undefined, error, isLoading, isUninitialized: false, refetch };
}
