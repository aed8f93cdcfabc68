import type { DexQuote } from '../types';
import type { Permit } from './writeRouterCall';

export interface WrittenSwap {
  readonly transaction: { readonly to: string; readonly data: string; readonly value: bigint };
  /** Who takes the sold token; nobody when a coin is sold. */
  readonly spender?: string;
  /** Whether it can bring a signed permit along, instead of an approval before it. */
  readonly takesPermit?: boolean;
}

/** One way for a quote to become a transaction. */
export interface Protocol {
  writeSwap(quote: DexQuote, permit?: Permit): Promise<WrittenSwap>;
}

/** By the name that quotes give. */
export type ProtocolRegistry = Readonly<Record<DexQuote['way']['protocol'], Protocol>>;
