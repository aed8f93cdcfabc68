import { useGetConfigurationsQuery } from 'app/chains/state/chainsApi';
import { useAppSelector } from 'app/core/store/hooks';
import { useEffect } from 'react';
import type { TxRequest } from '../requests/TxRequest';
import { ScanStatus, ValidationResultType } from './scanAnswer';
import { type JsonRpcScan, useJsonRpcScanQuery } from './scanApi';
import { canSimulateRequest, toTransactionScan } from './transactionScan';

const NOTHING: TxRequest = { chainId: 0, from: '', to: '' };

/** Whether a scan can tell what transactions of that chain would do. */
export const useCanSimulate = (chainId: number | undefined): boolean =>
  useAppSelector(
    state => chainId !== undefined && canSimulateRequest(state, chainId, 'eth_sendTransaction'),
  );

/**
 * What a transaction would do, on the chains where the server can tell. Asks nothing without one. What would fail is
 * scanned once more when its chain takes it: an approval that it needs may be mined by then.
 */
export function useTransactionScan(request: TxRequest | undefined, url?: string, isTaken = false) {
  const scan = useRequestScan(toTransactionScan(request ?? NOTHING, url));
  const { data, refetch } = scan;
  // A site could show a harmless side once its harmful one was found out.
  const isMalicious = data?.validation.resultType === ValidationResultType.MALICIOUS;
  const isOutdated = isTaken && data?.simulation.status === ScanStatus.ERROR && !isMalicious;
  useEffect(() => {
    if (isOutdated) void refetch();
  }, [isOutdated, refetch]);
  return scan;
}

/**
 * What a request would do, on the chains where the server can tell. When the start of the app didn't get to
 * know these chains, they are asked for first: else nobody would look at any request of this run.
 */
export function useRequestScan(request: JsonRpcScan) {
  const canSimulate = useAppSelector(state =>
    canSimulateRequest(state, request.chainId, request.data.method),
  );
  const areChainsKnown = useAppSelector(
    ({ configurations }) => configurations.chains.ids.length > 0,
  );
  const chains = useGetConfigurationsQuery(undefined, { skip: areChainsKnown });
  const scan = useJsonRpcScanQuery(request, {
    skip: !canSimulate,
    refetchOnMountOrArgChange: true,
  });
  if (areChainsKnown || chains.isSuccess) return scan;
  const { isFetching: isLoading, error, refetch } = chains;
  return { data: undefined, error, isLoading, isUninitialized: false, refetch };
}
