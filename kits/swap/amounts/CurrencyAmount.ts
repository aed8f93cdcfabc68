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

/** What can be spent of a balance: of a chain's coin some stays for the fees. Nothing when none is left. */
export function maxAmountSpend(balance?: CurrencyAmount): CurrencyAmount | undefined {
  if (!balance) return undefined;
  const { currency, quotient } = balance;
  if (!currency.isNative) return quotient > 0n ? balance : undefined;
  const coin = 10n ** BigInt(currency.decimals);
  const rest = quotient - (currency.chainId === POLYGON ? coin : coin / 100n);
  return rest > 0n ? new CurrencyAmount(currency, rest) : undefined;
}
