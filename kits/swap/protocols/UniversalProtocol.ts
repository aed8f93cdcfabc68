import type { DexQuote } from '../types';
import type { Protocol, WrittenSwap } from './Protocol';
import type { Permit } from './writeRouterCall';

/** Writes the transaction in the wallet, with the limits that the user accepts. */
export class UniversalProtocol implements Protocol {
  async writeSwap(quote: DexQuote, permit?: Permit): Promise<WrittenSwap> {
    // Loads ethers, which must not delay the start of the app.
    const { writeSwap } = await import('./writeSwap');
    return writeSwap(quote, permit);
  }
}
