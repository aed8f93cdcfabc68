import type { DexQuote } from '../types';
import type { Protocol, SwapSetting, SwapTransaction } from './Protocol';

/** Writes the transaction itself, so that it holds the user's own limits, whatever a provider answers. */
export class UniversalProtocol implements Protocol {
  readonly name = 'universal';

  async prepareSwap(quote: DexQuote, setting: SwapSetting): Promise<SwapTransaction> {
    const { writeSwap } = await import('./writeSwap');
    return writeSwap(quote, setting);
  }
}
