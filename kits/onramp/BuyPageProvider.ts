export interface Order {
  readonly fiatCode: string;
  readonly tokenSymbol: string;
  readonly fiatAmount: number;
  /** Where the bought coins go. */
  readonly address: string;
  readonly theme: 'dark' | 'light';
  /** Spares the buyer from typing it. */
  readonly email?: string;
  readonly chainId: number;
}

export interface BuyPageSetup {
  apiKey: string;
  name: string;
  id: string;
  /** Where its page lies. */
  pageUrl: string;
}

/** A shop that sells coins for everyday money, on a web page of its own. */
export abstract class BuyPageProvider {
  readonly id: string;
  readonly name: string;
  protected readonly apiKey: string;
  readonly #pageUrl: string;

  constructor({ apiKey, name, id, pageUrl }: BuyPageSetup) {
    this.apiKey = apiKey;
    this.name = name;
    this.id = id;
    this.#pageUrl = pageUrl;
  }

  /** What the page is told, in its own words. What is undefined is left out. */
  protected abstract describe(order: Order): Record<string, string | number | undefined>;

  /** The address of the page that sells just this. */
  async getBuyUrl(
    fiatCode: string,
    tokenSymbol: string,
    fiatAmount: number,
    address: string,
    theme: Order['theme'],
    email: string | undefined,
    chainId: number,
  ): Promise<string> {
    const order = { fiatCode, tokenSymbol, fiatAmount, address, theme, email, chainId };
    const parameters = new URLSearchParams();
    for (const [name, value] of Object.entries(this.describe(order))) {
      if (value !== undefined) parameters.set(name, String(value));
    }
    const query = await this.complete(`?${parameters}`);
    return this.#pageUrl + query;
  }

  /** For pages that take a query only with more than the device can write. */
  protected async complete(query: string): Promise<string> {
    return query;
  }
}
