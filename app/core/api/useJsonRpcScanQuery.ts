import { useState } from 'react';
import { type JsonRpcScan, toScannedRequest } from './scannedRequest';
import { scansApi } from './scansApi';

interface Options {
  /** Asks nothing while it is set. */
  skip?: boolean;
  refetchOnMountOrArgChange?: boolean;
}

/**
 * What is known of a request before it is approved. Use this and not the hook of `scansApi`, which
 * shows the former request's verdict while it waits for the next one.
 */
export function useJsonRpcScanQuery(scan: JsonRpcScan, options?: Options) {
  const { currentData, error, isFetching, isUninitialized, refetch } = scansApi.useJsonRpcScanQuery(
    useScanned(scan),
    options,
  );
  const isLoading = isFetching && !currentData;
  return { data: currentData, error, isLoading, isUninitialized, refetch };
}

/** Gives the same record while only the fee, the gas limit or the nonce change. */
function useScanned(scan: JsonRpcScan): JsonRpcScan {
  const key = JSON.stringify(toScannedRequest(scan));
  const [known, setKnown] = useState({ key, scan });
  if (known.key === key) return known.scan;
  setKnown({ key, scan });
  return scan;
}
