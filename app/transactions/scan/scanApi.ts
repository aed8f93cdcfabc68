import { walletManagerApi } from 'app/core/api/walletManagerApi';
import { ONE_SECOND } from 'app/design-system/time/durations';
import { useState } from 'react';
import { type JsonRpcScanResult, transformScanJsonRpcResponse } from './scanAnswer';

/** A request that someone is about to approve. */
export interface JsonRpcScan {
  chainId: number;
  /** The site that asks for it, or the wallet's own page. */
  url: string;
  /** Who is asked to approve. */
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
 * What a scan's verdict is about. Another fee, gas limit or nonce leaves a transaction the same; any
 * other difference makes it another request, for which the verdict doesn't count.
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
        // Nobody can agree until then.
        timeout: 10 * ONE_SECOND,
      }),
      serializeQueryArgs: ({ queryArgs }) => toScannedRequest(queryArgs),
      transformResponse: transformScanJsonRpcResponse,
      keepUnusedDataFor: 10,
    }),
  }),
});

interface Options {
  /** Asks nothing while it is set. */
  skip?: boolean;
  refetchOnMountOrArgChange?: boolean;
}

/**
 * What is known of a request before it is approved. Use this and not the hook of `scanApi`, which
 * shows the former request's verdict while it waits for the next one.
 */
export function useJsonRpcScanQuery(scan: JsonRpcScan, options?: Options) {
  const { currentData, error, isFetching, isUninitialized, refetch } = scanApi.useJsonRpcScanQuery(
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
