import type { Currency } from './Currency';
import { Fraction, writeDecimal } from './Fraction';

/** So many of a currency's smallest units. It is written in whole coins or tokens. */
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

/** How much one unit of the base currency costs in the quote currency. */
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
/** More than a swap takes. */
const SWAP_GAS = 400_000n;

/**
 * What can be spent of a balance: of a chain's coin some stays for the fee, at the price of one unit of gas as
 * far as that is known. Nothing when none is left.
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
  // Some chains also take a little for the data.
  const least = coin / 10_000n;
  const fee = gasPrice * SWAP_GAS;
  return fee > least ? fee : least;
}
