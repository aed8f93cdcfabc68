import type { ChainConfig } from 'app/chains/ChainConfig';

/**
 * A part of each query about a chain. A custom network may have the chain ID of a built-in one, and this keeps their
 * cached responses apart.
 */
export interface AskedNetwork {
  /** The RPC URL of the custom network, if that is the current one for this chain. */
  customNodeUrl?: string;
}

export const getCustomNodeUrl = (
  custom: ChainConfig | undefined,
  chainId: number,
): string | undefined => (custom?.chainId === chainId ? custom.rpcUrl : undefined);
