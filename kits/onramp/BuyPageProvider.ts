export interface Order {
  readonly fiatCode: string;
  readonly tokenSymbol: string;
  readonly fiatAmount: number;
  /** The account that receives the coins. */
  readonly address: string;
  readonly theme: 'dark' | 'light';
  /** Fills in the email field of the seller's page. */
  readonly email?: string;
  readonly chainId: number;
}

export interface BuyPageSetup {
  apiKey: string;
  name: string;
  id: string;
  /** The URL of the seller's page. */
  pageUrl: string;
}

/** A seller of coins for fiat money, with a web page of its own. */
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

  /** The query parameters for the seller's page. Those that are `undefined` are left out. */
  protected abstract describe(order: Order): Record<string, string | number | undefined>;

  /** The URL of the seller's page, with the order filled in. */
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

  /** Override this if the page needs parameters that the device can't compute, such as a signature. */
  protected async complete(query: string): Promise<string> {
    return query;
  }
}
