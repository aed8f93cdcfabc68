import type { Signer } from 'ethers';
import type { ChainProvider } from 'kits/chains';
import type { DexHandleQuoteEvent, DexQuote } from '../types';

/** With what a swap is made. */
export interface SwapSetting {
  readonly provider: ChainProvider;
  /** Connected to the quote's chain. */
  readonly signer: Signer;
  readonly emit: (event: DexHandleQuoteEvent) => void;
}

export interface SwapTransaction {
  readonly to: string;
  readonly data: string;
  readonly value: bigint;
}

/** One way for a quote to become a transaction. */
export interface Protocol {
  readonly name: DexQuote['way']['protocol'];
  /** Gets the allowance that the swap needs, no larger than that, and writes the transaction. */
  prepareSwap(quote: DexQuote, setting: SwapSetting): Promise<SwapTransaction>;
}

export class ProtocolRegistry {
  readonly #protocols = new Map<string, Protocol>();

  register(protocol: Protocol): void {
    this.#protocols.set(protocol.name, protocol);
  }

  require(name: string): Protocol {
    const protocol = this.#protocols.get(name);
    if (!protocol) throw new Error(`Nobody has registered the protocol "${name}"`);
    return protocol;
  }
}
