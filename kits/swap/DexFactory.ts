import type { Signer } from 'ethers';
import { COIN_DECIMALS } from 'kits/chains';
import { type Currency, getCurrencyAddress } from './amounts/Currency';
import { CurrencyAmount } from './amounts/CurrencyAmount';
import type { ProtocolRegistry } from './protocols/Protocol';
import type {
  DexHandleQuoteEvent,
  DexNetworkCost,
  DexQuote,
  DexQuoteParams,
  Direction,
  ProviderSource,
  SendForSwap,
} from './types';

type Listener = (event: DexHandleQuoteEvent) => void;

interface HandlingOptions {
  waitForReceipt: true;
  send: SendForSwap;
  /** Rejects when something isn't as the user was told. Nothing is signed before it has resolved. */
  verify?: () => Promise<unknown>;
}

/** Finds out who swaps tokens at which price, and swaps them. The EVM library is loaded with the first swap. */
export class DexFactory {
  readonly #serverUrl: string;
  readonly #protocols: ProtocolRegistry;
  readonly #listeners = new Map<string, Set<Listener>>();
  #providers: ProviderSource | undefined;
  #headers: Readonly<Record<string, string>> = {};

  constructor(serverUrl: string, protocols: ProtocolRegistry) {
    this.#serverUrl = serverUrl;
    this.#protocols = protocols;
  }

  /** Each later question about a chain asks the source for the way there. */
  connect(providers: ProviderSource): void {
    this.#providers = providers;
  }

  /** Later requests to the server carry these headers too. */
  updateConfigs({ requestConfig }: { requestConfig: { headers: Record<string, string> } }): void {
    this.#headers = { ...this.#headers, ...requestConfig.headers };
  }

  /** Which side of a swap on this chain may be the exact one. */
  getSupportedDirections(chainId: number): Direction[] {
    return this.#providers?.getProvider(chainId) ? ['exactIn', 'exactOut'] : [];
  }

  /** The best one first. Rejects with "ROUTE_NOT_FOUND" when nobody swaps these tokens. */
  async getQuotes(params: DexQuoteParams): Promise<DexQuote[]> {
    const { askQuotes } = await import('./quotes/askQuotes');
    return askQuotes(this.#serverUrl, this.#headers, params);
  }

  /** By address in lower case. What can't be read is left out. */
  async balanceOf(
    chainId: number,
    account: string,
    currencies: readonly Currency[],
  ): Promise<Record<string, CurrencyAmount>> {
    const { readBalances } = await import('./readBalances');
    const balances = await readBalances(
      this.#requireProvider(chainId),
      chainId,
      account,
      currencies,
    );
    return Object.fromEntries(
      currencies.flatMap((currency, index) => {
        const balance = balances[index];
        const key = getCurrencyAddress(currency);
        return balance === undefined ? [] : [[key, new CurrencyAmount(currency, balance)]];
      }),
    );
  }

  use(signer: Signer) {
    return {
      /** True once the swap is mined. Everything that fails reaches the quote's listeners first. */
      handle: async (
        quote: DexQuote,
        { send, verify = async () => undefined }: HandlingOptions,
      ): Promise<boolean> => {
        const { handleQuote } = await import('./handling/handleQuote');
        await handleQuote(quote, {
          signer,
          send,
          provider: this.#requireProvider(quote.params.chainId),
          protocols: this.#protocols,
          verify,
          emit: event => this.#tell(quote.quoteId, event),
        });
        return true;
      },
    };
  }

  /** Hears what becomes of a quote, until the returned function is called. */
  subscribe(quoteId: string, listener: Listener): () => void {
    const listeners = this.#listeners.get(quoteId) ?? new Set();
    this.#listeners.set(quoteId, listeners.add(listener));
    return () => {
      listeners.delete(listener);
      if (listeners.size === 0) this.#listeners.delete(quoteId);
    };
  }

  /** The most that a unit of gas costs now; nothing where nobody tells. */
  async getGasPrice(chainId: number): Promise<bigint | undefined> {
    return this.#providers?.getGasPrice(chainId);
  }

  /** What the chain will take for the swap, at its present price. */
  async estimateNetworkCost({ params, gas, coin }: DexQuote): Promise<DexNetworkCost> {
    const gasPrice = await this.getGasPrice(params.chainId);
    if (gasPrice === undefined) throw new Error('Nobody tells the price of gas');
    const currency = {
      isNative: true,
      chainId: params.chainId,
      decimals: COIN_DECIMALS,
      symbol: coin.symbol,
    } as const;
    const amount = new CurrencyAmount(currency, gas * gasPrice);
    const { priceUsd } = coin;
    return {
      amount,
      currency,
      estimatedCostUsd: priceUsd === undefined ? undefined : priceUsd * Number(amount.toExact()),
    };
  }

  #tell(quoteId: string, event: DexHandleQuoteEvent): void {
    for (const listener of [...(this.#listeners.get(quoteId) ?? [])]) listener(event);
  }

  #requireProvider(chainId: number) {
    const provider = this.#providers?.getProvider(chainId);
    if (!provider) throw new Error(`The swap engine knows no way to chain ${chainId}`);
    return provider;
  }
}
