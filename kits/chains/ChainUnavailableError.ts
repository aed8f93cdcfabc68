import type { NodeError } from './nodeError';

/** The request has no definite result: the node doesn't respond, is overloaded, or is some blocks behind. */
export class ChainUnavailableError extends Error {
  readonly chainId: number;
  /** The node's original error, which is passed on to dApps. */
  readonly info?: { readonly error: NodeError };

  constructor(chainId: number, reason: string, error?: NodeError) {
    super(`Chain ${chainId} ${reason}`);
    this.chainId = chainId;
    if (error) this.info = { error };
  }
}

/** The node doesn't support this request. A retry won't help. */
export class UnservedError extends ChainUnavailableError {}
