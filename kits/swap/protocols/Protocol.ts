import type { DexQuote } from '../types';
import type { Permit } from './writeRouterCall';

export interface WrittenSwap {
  readonly transaction: { readonly to: string; readonly data: string; readonly value: bigint };
  /** The contract that needs an allowance for the sold token. `undefined` if none is needed, as for native coins. */
  readonly spender?: string;
  /** Whether the swap can include a signed permit, which replaces the approval. */
  readonly takesPermit?: boolean;
}

/** Creates the transactions of one kind of quote. */
export interface Protocol {
  writeSwap(quote: DexQuote, permit?: Permit): Promise<WrittenSwap>;
}

/** The implementation for each value of `quote.way.protocol`. */
export type ProtocolRegistry = Readonly<Record<DexQuote['way']['protocol'], Protocol>>;
