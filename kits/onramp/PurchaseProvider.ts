import { z } from 'zod';
import type { BuyPageProvider } from './BuyPageProvider';
import { fetchFromServer } from './fetchFromServer';

const PATH = '/wallet-manager/v2/public/purchase';

/** Parses a list and skips its invalid members. */
const $readable = <Schema extends z.ZodType>(schema: Schema) =>
  z
    .array(schema.nullable().catch(null))
    .transform(members => members.filter(member => member !== null));

const $currencies = z.object({
  currencies: $readable(
    z.object({
      code: z.string().toLowerCase(),
      name: z.string(),
      icon: z.string(),
      precision: z.int().min(0).max(18),
      providers: z.array(z.string()),
    }),
  ),
});
const $limits = z.object({ min: z.number(), max: z.number() });
const $quotes = z.object({
  quotes: $readable(
    z.object({
      provider: z.string(),
      symbol: z.string(),
      amount: z.number().nonnegative(),
      /** In the fiat currency. */
      fee: z.number().nonnegative(),
    }),
  ),
});

export interface SupportedFiat {
  fiat: { code: string; name: string; icon: string; precision: number };
  precision: number;
  /** The ids of the sellers that accept this currency. May be empty. */
  supportedProvider: string[];
}

/** In fiat money. -1 means no limit. A maximum of 0 means that the token isn't for sale. */
export interface PurchaseLimits {
  minPurchaseAmount: number;
  maxPurchaseAmount: number;
}

export interface ProviderQuote {
  provider: BuyPageProvider;
  quote: { cryptoReceive: number; cryptoSymbol: string; fees: { total: number } };
}

/** Fetches the sellers' currencies, limits and offers from the wallet's server. */
export class PurchaseProvider {
  readonly #providers: readonly BuyPageProvider[];
  readonly #serverUrl: string;
  /** By currency code, in lower case. Empty until `getSupportedFiat` has loaded it. */
  supportedFiat: ReadonlyMap<string, SupportedFiat> = new Map();

  constructor(providers: readonly BuyPageProvider[], serverUrl: string) {
    this.#providers = providers;
    this.#serverUrl = serverUrl;
  }

  async getSupportedFiat(): Promise<void> {
    const { currencies } = $currencies.parse(await this.#fetch('currencies', {}));
    this.supportedFiat = new Map(
      currencies.map(({ providers, ...fiat }) => [
        fiat.code,
        { fiat, precision: fiat.precision, supportedProvider: providers },
      ]),
    );
  }

  async getFiatExchangeRange(fiat: string, token: string): Promise<PurchaseLimits> {
    const { min, max } = $limits.parse(await this.#fetch('limits', { fiat, token }));
    return { minPurchaseAmount: min, maxPurchaseAmount: max };
  }

  /**
   * Fetches all offers for an amount of fiat money. `suggestedProvider` is the seller that delivers the most coins.
   * `undefined` if there is no offer.
   */
  async getBestProvider(fiat: string, token: string, amount: number, chainId: number) {
    const question = { fiat, token, amount: String(amount), chain_id: String(chainId) };
    const { quotes } = $quotes.parse(await this.#fetch('quotes', question));
    const allProviders = quotes.flatMap(
      ({ provider: id, amount, symbol, fee }): ProviderQuote[] => {
        // Skips an offer for another token.
        if (symbol.toUpperCase() !== token.toUpperCase()) return [];
        const provider = this.#providers.find(it => it.id === id);
        const quote = { cryptoReceive: amount, cryptoSymbol: symbol, fees: { total: fee } };
        return provider ? [{ provider, quote }] : [];
      },
    );
    const [best] = [...allProviders].sort((a, b) => b.quote.cryptoReceive - a.quote.cryptoReceive);
    return best && { suggestedProvider: best.provider, allProviders };
  }

  #fetch(what: string, question: Record<string, string>): Promise<unknown> {
    const providers = this.#providers.map(({ id }) => id).join();
    const query = new URLSearchParams({ providers, ...question });
    return fetchFromServer(`${this.#serverUrl}${PATH}/${what}?${query}`);
  }
}
