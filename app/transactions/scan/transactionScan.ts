import { selectChainConfigV3ById } from 'app/chains/state/configurationsSlice';
import { WALLET_HOMEPAGE_URL } from 'app/core/config/buildConfig';
import { store } from 'app/core/store/access';
import type { RootState } from 'app/shell/store/store';
import type { TxRequest } from '../requests/TxRequest';
import type { JsonRpcScanResult } from './scanAnswer';
import { type JsonRpcScan, scanApi } from './scanApi';

export const generateJsonRPCRequest = (method: string, params: unknown[]): JsonRpcScan['data'] => ({
  jsonrpc: '2.0',
  id: 1,
  method,
  params,
});

/** Whether the server can foretell what the method does on that chain. */
export function canSimulateRequest(
  { configurations }: RootState,
  chainId: number,
  method: string,
): boolean {
  const config = selectChainConfigV3ById(configurations.chains, chainId);
  return Boolean(
    config?.enabled && config.simulation.enabled && config.simulation.methods.includes(method),
  );
}

/** What is asked about a transaction, by a site or by the wallet itself. */
export const toTransactionScan = (
  { isNonceProvisional: _, ...request }: TxRequest,
  url: string = WALLET_HOMEPAGE_URL,
): JsonRpcScan => ({
  chainId: request.chainId,
  url,
  address: request.from,
  // A new contract has no recipient, and an empty one is no address.
  data: generateJsonRPCRequest('eth_sendTransaction', [
    { ...request, to: request.to || undefined },
  ]),
});

/** What was found out about exactly this transaction, at whatever fee, while that is still known. */
export const getTxSimulationResult = (scan: JsonRpcScan): JsonRpcScanResult | undefined =>
  scanApi.endpoints.jsonRpcScan.select(scan)(store.getState()).data;
