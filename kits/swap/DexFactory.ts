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
  /** Rejects if something differs from what the user was shown. Nothing is signed before this resolves. */
  verify?: () => Promise<unknown>;
}

/** Fetches quotes for swaps, and makes the swaps. Loads ethers only with the first balance or swap. */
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

  /** Each later request to a chain gets its provider from this source. */
  connect(providers: ProviderSource): void {
    this.#providers = providers;
  }

  /** Later requests to the server carry these headers too. */
  updateConfigs({ requestConfig }: { requestConfig: { headers: Record<string, string> } }): void {
    this.#headers = { ...this.#headers, ...requestConfig.headers };
  }

  /** Both directions, or none if the chain has no provider. */
  getSupportedDirections(chainId: number): Direction[] {
    return this.#providers?.getProvider(chainId) ? ['exactIn', 'exactOut'] : [];
  }

  /** The best quote comes first. Rejects with "ROUTE_NOT_FOUND" if no provider swaps these tokens. */
  async getQuotes(params: DexQuoteParams): Promise<DexQuote[]> {
    const { fetchQuotes } = await import('./quotes/fetchQuotes');
    return fetchQuotes(this.#serverUrl, this.#headers, params);
  }

  /**
   * Balances by token address in lower case, without tokens whose contract returns none. Rejects if the chain doesn't
   * respond, so that the caller can try again.
   */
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
      /**
       * Resolves with `true` once the swap is mined. The quote's listeners get a "Failed" event before this rejects,
       * unless the swap can't even begin: the chain has no provider, or the code couldn't be loaded.
       */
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

  /** Calls the listener with each step of a quote's swap, until the returned function is called. */
  subscribe(quoteId: string, listener: Listener): () => void {
    const listeners = this.#listeners.get(quoteId) ?? new Set();
    this.#listeners.set(quoteId, listeners.add(listener));
    return () => {
      listeners.delete(listener);
      if (listeners.size === 0) this.#listeners.delete(quoteId);
    };
  }

  /** The maximum price of a unit of gas now, in wei. `undefined` if it is unknown. */
  async getGasPrice(chainId: number): Promise<bigint | undefined> {
    return this.#providers?.getGasPrice(chainId);
  }

  /** The network fee of the swap at the present gas price. */
  async estimateNetworkCost({ params, gas, coin }: DexQuote): Promise<DexNetworkCost> {
    const gasPrice = await this.getGasPrice(params.chainId);
    if (gasPrice === undefined) throw new Error('The gas price is unknown');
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
    if (!provider) throw new Error(`The swap engine has no provider for chain ${chainId}`);
    return provider;
  }
}
