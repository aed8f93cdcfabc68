import { useGetConfigurationsQuery } from 'app/chains/state/chainsApi';
import { useAppSelector } from 'app/core/store/hooks';
import { useEffect } from 'react';
import type { TxRequest } from '../requests/TxRequest';
import { ScanStatus, ValidationResultType } from './scanAnswer';
import { type JsonRpcScan, useJsonRpcScanQuery } from './scanApi';
import { canSimulateRequest, toTransactionScan } from './transactionScan';

const NOTHING: TxRequest = { chainId: 0, from: '', to: '' };

/** Whether the server can simulate transactions on the chain. */
export const useCanSimulate = (chainId: number | undefined): boolean =>
  useAppSelector(
    state => chainId !== undefined && canSimulateRequest(state, chainId, 'eth_sendTransaction'),
  );

/**
 * Scans a transaction, if the server can simulate its chain. Without `request`, it scans nothing.
 *
 * `isTaken` says that the chain could estimate the transaction's gas. Then a simulation that has failed is repeated:
 * the approval that the transaction needs may be mined by now.
 */
export function useTransactionScan(request: TxRequest | undefined, url?: string, isTaken = false) {
  const scan = useRequestScan(toTransactionScan(request ?? NOTHING, url));
  const { data, refetch } = scan;
  // A malicious verdict stays: the site could behave harmlessly in a second scan.
  const isMalicious = data?.validation.resultType === ValidationResultType.MALICIOUS;
  const isOutdated = isTaken && data?.simulation.status === ScanStatus.ERROR && !isMalicious;
  useEffect(() => {
    if (isOutdated) void refetch();
  }, [isOutdated, refetch]);
  return scan;
}

/**
 * Scans a request, if the server can simulate its chain. If the list of these chains couldn't be loaded when the app
 * started, it is loaded first. Otherwise no request would be scanned until the next start.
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
