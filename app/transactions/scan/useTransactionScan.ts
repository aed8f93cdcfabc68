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

/** As often as the chain is asked about what it refuses. */
const RETRY_MS = 3000;

/**
 * What a transaction would do, on the chains where the server can tell. Asks nothing without one. Of one that would
 * fail it asks again: what it needs, such as an approval, may be mined while a person reads.
 */
export function useTransactionScan(request: TxRequest | undefined, url?: string) {
  const scan = useRequestScan(toTransactionScan(request ?? NOTHING, url));
  const { data, refetch } = scan;
  // A site could show a harmless side once its harmful one was found out.
  const isMalicious = data?.validation.resultType === ValidationResultType.MALICIOUS;
  const mayChange = data?.simulation.status === ScanStatus.ERROR && !isMalicious;
  useEffect(() => {
    if (!mayChange) return;
    const timer = setInterval(refetch, RETRY_MS);
    return () => clearInterval(timer);
  }, [mayChange, refetch]);
  // A further question that gets no answer takes nothing back.
  return mayChange ? { ...scan, error: undefined } : scan;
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
