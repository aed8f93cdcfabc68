interface Seller {
  readonly currencies: readonly string[];
  /** The fee of a purchase is this share of its price, plus `basicFee` in US dollars. */
  readonly share: number;
  readonly basicFee: number;
  readonly limits: readonly [least: number, most: number];
}

/** The chain on which sellers deliver. Only Coinbase also delivers on others. */
export const DELIVERY_CHAIN_ID = 2020;

/** Sellers of coins for fiat money. Which one is the cheapest depends on the amount. */
export const SELLERS: Readonly<Record<string, Seller | undefined>> = {
  moonpay: { currencies: ['usd', 'eur', 'gbp'], share: 0.045, basicFee: 0, limits: [30, 2_000] },
  ramp: { currencies: ['usd', 'eur'], share: 0.029, basicFee: 2.5, limits: [5, 10_000] },
  onmeta: { currencies: ['php'], share: 0.02, basicFee: 0.5, limits: [10, 500] },
  transak: { currencies: ['usd', 'jpy', 'vnd'], share: 0.01, basicFee: 9, limits: [15, 3_000] },
  coinbase: { currencies: ['usd'], share: 0.02, basicFee: 0, limits: [1, 500] },
};

/** A seller's fee for a payment, both in US dollars. `undefined` if the seller doesn't accept the payment. */
export function getFee(id: string, currency: string, dollars: number): number | undefined {
  const seller = SELLERS[id];
  if (!seller?.currencies.includes(currency)) return undefined;
  const [least, most] = seller.limits;
  return dollars >= least && dollars <= most
    ? Math.min(dollars * seller.share + seller.basicFee, dollars)
    : undefined;
}
