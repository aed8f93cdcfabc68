import type { ChainConfig } from 'app/chains/ChainConfig';
import { selectCurrentChainConfig, selectIsCustomRpcEnabled } from 'app/chains/state/selectChains';
import type { RootState } from 'app/shell/store/store';

/**
 * A part of each question about a chain, so that no answer of the real one counts where a network of the
 * user's own stands for it, or the other way round.
 */
export interface AskedNetwork {
  /** The address of that network's node. */
  ownNode?: string;
}

/** The current network, when it is one of the user's own. */
export function selectOwnNetwork(state: RootState): ChainConfig | undefined {
  const current = selectIsCustomRpcEnabled(state) ? selectCurrentChainConfig(state) : undefined;
  return current?.isCustom ? current : undefined;
}

export const getOwnNode = (own: ChainConfig | undefined, chainId: number): string | undefined =>
  own?.chainId === chainId ? own.rpcUrl : undefined;
