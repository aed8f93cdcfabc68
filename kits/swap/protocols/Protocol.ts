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
  readonly name: DexQuote['way']['protocol'];
  writeSwap(quote: DexQuote, permit?: Permit): Promise<WrittenSwap>;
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
