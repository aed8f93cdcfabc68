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

/** Whether the server can simulate the method on that chain. */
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

/** The scan request for a transaction. Without `url`, the transaction is the wallet's own. */
export const toTransactionScan = (
  { isNonceProvisional: _, ...request }: TxRequest,
  url: string = WALLET_HOMEPAGE_URL,
): JsonRpcScan => ({
  chainId: request.chainId,
  url,
  address: request.from,
  // The `to` of a new contract is empty. That isn't a valid address, so it is left out.
  data: generateJsonRPCRequest('eth_sendTransaction', [
    { ...request, to: request.to || undefined },
  ]),
});

/** The cached scan of this transaction, whatever its fee. `undefined` if there is none. */
export const getTxSimulationResult = (scan: JsonRpcScan): JsonRpcScanResult | undefined =>
  scanApi.endpoints.jsonRpcScan.select(scan)(store.getState()).data;
