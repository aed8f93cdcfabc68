import type { ChainConfig } from '../ChainConfig';

/**
 * The form of an RPC URL that serves as a custom network's id: "HTTPS://Node.example" becomes "https://node.example/".
 * Throws if it isn't a URL.
 */
export function normalizeRpcUrl(rpcUrl: string): string {
  return new URL(rpcUrl).href;
}

/**
 * The id of a network: its chain ID or, if the user added it, its RPC URL. So a custom network is stored next to the
 * built-in one of the same chain, and the server's data updates only the latter.
 */
export function getChainConfigId(config: Pick<ChainConfig, 'chainId' | 'isCustom' | 'rpcUrl'>) {
  if (!config.isCustom) return String(config.chainId);
  try {
    return normalizeRpcUrl(config.rpcUrl);
  } catch (error) {
    Log.error('getChainConfigId - error', error);
    return config.rpcUrl;
  }
}
