import type { DexQuote } from '../types';
import type { Protocol, WrittenSwap } from './Protocol';
import type { Permit } from './writeRouterCall';

/** Writes the transaction itself, with the user's own limits in it. */
export class UniversalProtocol implements Protocol {
  async writeSwap(quote: DexQuote, permit?: Permit): Promise<WrittenSwap> {
    // It needs the EVM library, which no start should wait for.
    const { writeSwap } = await import('./writeSwap');
    return writeSwap(quote, permit);
  }
}
