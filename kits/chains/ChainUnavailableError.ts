import type { NodeError } from './nodeError';

/** The chain has said neither yes nor no: its node is silent, asked too often, or some blocks behind. */
export class ChainUnavailableError extends Error {
  readonly chainId: number;
  /** The node's own words, for a dApp that has asked. */
  readonly info?: { readonly error: NodeError };

  constructor(chainId: number, reason: string, error?: NodeError) {
    super(`Chain ${chainId} ${reason}`);
    this.chainId = chainId;
    if (error) this.info = { error };
  }
}

/** The node can't or won't do just this, however often it is asked. */
export class UnservedError extends ChainUnavailableError {}
