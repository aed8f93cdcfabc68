import type { ChainConfig } from '../ChainConfig';

/** Writes a custom network's address in the one form that names it. Throws when it is no URL. */
export function normalizeRpcUrl(rpcUrl: string): string {
  return new URL(rpcUrl).href;
}

/**
 * What names a network: its chain id, or its address when the user added it. So a custom network
 * stands beside the built-in one of the same chain, and the server's record merges into the latter.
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
