/*
 * Adds the lookups of a host, a site and a JSON-RPC request to `walletManagerApi`. Each response
 * is parsed or transformed before it is cached, and the lifetimes are short, so verdicts are soon
 * asked for again.
 */
import { type JsonRpcScanResult, transformScanJsonRpcResponse } from './answers/jsonRpcScan';
import { $trustedDomain, type SiteScanResult, transformSiteScan } from './answers/siteScan';
import { CLIENT_IDENTIFIER } from './clientIdentifier';
import { path } from './path';
import { type JsonRpcScan, toScannedRequest } from './scannedRequest';
import { walletManagerApi } from './walletManagerApi';

/** Asks how far a site and its requests can be trusted. */
export const scansApi = walletManagerApi.injectEndpoints({
  endpoints: build => ({
    getTrustedDomain: build.query<{ use_in_app_browser?: boolean }, string>({
      query: hostName =>
        path`/wallet-manager/v2/public/trusted-domains/${hostName}?user-agent=${CLIENT_IDENTIFIER}`,
      transformResponse: body => $trustedDomain.parse(body),
      keepUnusedDataFor: 60,
    }),
    siteScan: build.query<SiteScanResult, { url: string }>({
      query: ({ url }) => ({ url: '/proxy/v3/public/dapps/scan', method: 'POST', body: { url } }),
      transformResponse: transformSiteScan,
      keepUnusedDataFor: 0,
    }),
    jsonRpcScan: build.query<JsonRpcScanResult, JsonRpcScan>({
      query: ({ chainId, url, address, data }) => ({
        url: '/proxy/v3/public/simulate/json-rpc',
        method: 'POST',
        body: { params: { chain_id: chainId, user_address: address, app_domain: url }, data },
      }),
      // The cache key leaves out the fees, the gas limit, the nonce and the JSON-RPC id. Two scans
      // of one transaction with `gasPrice` 1 and 2 therefore share an entry, although the request
      // body above carries the full data.
      serializeQueryArgs: ({ queryArgs }) => toScannedRequest(queryArgs),
      transformResponse: transformScanJsonRpcResponse,
      keepUnusedDataFor: 10,
    }),
  }),
});
