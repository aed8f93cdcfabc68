import { walletManagerApi } from 'app/core/api/walletManagerApi';
import { ONE_SECOND } from 'app/design-system/time/durations';
import { useState } from 'react';
import { type JsonRpcScanResult, transformScanJsonRpcResponse } from './scanAnswer';

/** A request that the user is asked to approve. */
export interface JsonRpcScan {
  chainId: number;
  /** The site that sent the request, or the wallet's homepage for the wallet's own transactions. */
  url: string;
  /** The account that would sign. */
  address: string;
  data: { jsonrpc: '2.0'; id: number; method: string; params: unknown[] };
}

const PRICE_FIELDS = [
  'gas',
  'gasLimit',
  'gasPrice',
  'maxFeePerGas',
  'maxPriorityFeePerGas',
  'nonce',
];

/**
 * The cache key of a scan. The verdict stays valid if only the fee, gas limit or nonce of a transaction changes. Any
 * other change needs a new scan.
 */
function toScannedRequest({ chainId, url, address, data: { method, params } }: JsonRpcScan) {
  const scanned = method === 'eth_sendTransaction' ? params.map(dropPrice) : params;
  return { chainId, url, address: address.toLowerCase(), method, params: scanned };
}

function dropPrice(transaction: unknown): unknown {
  if (typeof transaction !== 'object' || transaction === null) return transaction;
  return Object.fromEntries(
    Object.entries(transaction).filter(([field]) => !PRICE_FIELDS.includes(field)),
  );
}

export const scanApi = walletManagerApi.injectEndpoints({
  endpoints: build => ({
    jsonRpcScan: build.query<JsonRpcScanResult, JsonRpcScan>({
      query: ({ chainId, url, address, data }) => ({
        url: '/proxy/v3/public/simulate/json-rpc',
        method: 'POST',
        body: { params: { chain_id: chainId, user_address: address, app_domain: url }, data },
        // The user can't confirm until the scan has ended.
        timeout: 10 * ONE_SECOND,
      }),
      serializeQueryArgs: ({ queryArgs }) => toScannedRequest(queryArgs),
      transformResponse: transformScanJsonRpcResponse,
      keepUnusedDataFor: 10,
    }),
  }),
});

interface Options {
  /** Whether to send no request. */
  skip?: boolean;
  refetchOnMountOrArgChange?: boolean;
}

/**
 * The scan of a request. Use this instead of the hook of `scanApi`, which shows the previous request's verdict while it
 * loads the next one.
 */
export function useJsonRpcScanQuery(scan: JsonRpcScan, options?: Options) {
  const { currentData, error, isFetching, isUninitialized, refetch } = scanApi.useJsonRpcScanQuery(
    useScanned(scan),
    options,
  );
  const isLoading = isFetching && !currentData;
  return { data: currentData, error, isLoading, isUninitialized, refetch };
}

/** Returns the same object while only the fee, the gas limit or the nonce changes. */
function useScanned(scan: JsonRpcScan): JsonRpcScan {
  const key = JSON.stringify(toScannedRequest(scan));
  const [known, setKnown] = useState({ key, scan });
  if (known.key === key) return known.scan;
  setKnown({ key, scan });
  return scan;
}
