import type { Currency } from './Currency';
import { Fraction, writeDecimal } from './Fraction';

/** An amount in a currency's smallest units. It is formatted in whole coins or tokens. */
export class CurrencyAmount extends Fraction {
  readonly currency: Currency;

  constructor(currency: Currency, units: bigint | number) {
    super(units);
    this.currency = currency;
  }

  toExact(): string {
    return writeDecimal(this.quotient, this.currency.decimals);
  }

  override toSignificant(digits?: number): string {
    return new Fraction(this.quotient, 10n ** BigInt(this.currency.decimals)).toSignificant(digits);
  }
}

/** How much of the quote currency one whole unit of the base currency costs. */
export class Price extends Fraction {
  readonly baseCurrency: Currency;
  readonly quoteCurrency: Currency;

  constructor(paid: CurrencyAmount, got: CurrencyAmount) {
    super(
      got.quotient * 10n ** BigInt(paid.currency.decimals),
      paid.quotient * 10n ** BigInt(got.currency.decimals),
    );
    this.baseCurrency = paid.currency;
    this.quoteCurrency = got.currency;
  }
}

const POLYGON = 137;
/** Enough for the gas limit of most swaps. */
const SWAP_GAS = 400_000n;

/**
 * How much of a balance can be spent. Of a native coin, some is kept for the network fee: at `gasPrice`, or a fixed
 * amount if the price is unknown. `undefined` if nothing is left.
 */
export function maxAmountSpend(
  balance?: CurrencyAmount,
  gasPrice?: bigint,
): CurrencyAmount | undefined {
  if (!balance) return undefined;
  const { currency, quotient } = balance;
  if (!currency.isNative) return quotient > 0n ? balance : undefined;
  const coin = 10n ** BigInt(currency.decimals);
  const rest = quotient - getReserve(coin, currency.chainId, gasPrice);
  return rest > 0n ? new CurrencyAmount(currency, rest) : undefined;
}

function getReserve(coin: bigint, chainId: number, gasPrice: bigint | undefined): bigint {
  if (gasPrice === undefined) return chainId === POLYGON ? coin : coin / 100n;
  // Some chains also charge a small L1 data fee.
  const least = coin / 10_000n;
  const fee = gasPrice * SWAP_GAS;
  return fee > least ? fee : least;
}
