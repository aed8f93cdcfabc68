import type { ChainConfig } from 'app/chains/ChainConfig';

/**
 * A part of each question about a chain, so that no answer of the real one counts where a network of the
 * user's own stands for it, or the other way round.
 */
export interface AskedNetwork {
  /** The address of that network's node. */
  ownNode?: string;
}

export const getOwnNode = (own: ChainConfig | undefined, chainId: number): string | undefined =>
  own?.chainId === chainId ? own.rpcUrl : undefined;
