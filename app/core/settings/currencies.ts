/*
 * Holds the display currencies, keyed by lower-case code, with the sign, its place and the flag
 * image of each. The exchange rate and the settings use the same codes, so a code must match
 * across them.
 */
import { CIRCLE_FLAGS_URL, CURRENCY_FLAGS_URL } from 'app/core/config/buildConfig';

export const CurrencyCode = {
  USD: 'usd',
  VND: 'vnd',
  CNY: 'cny',
  EUR: 'eur',
  GBP: 'gbp',
  JPY: 'jpy',
  KRW: 'krw',
  MYR: 'myr',
  PHP: 'php',
  SGD: 'sgd',
} as const;

export type CurrencyCode = (typeof CurrencyCode)[keyof typeof CurrencyCode];

export interface Currency {
  code: CurrencyCode;
  name: string;
  symbol: { sign: string; position: 'head' | 'tail' };
  nationalFlagUri: string;
}

const currencyFlag = (code: CurrencyCode) => `${CURRENCY_FLAGS_URL}/widget/currencies/${code}.svg`;
const countryFlag = (country: string) => `${CIRCLE_FLAGS_URL}/circle-flags/flags/${country}.svg`;

/**
 * Most entries rely on the defaults: `currency('eur', …, '€')` puts the sign in front and takes
 * the flag from `/widget/currencies/eur.svg`.
 */
function currency(
  code: CurrencyCode,
  name: string,
  sign: string,
  position: 'head' | 'tail' = 'head',
  nationalFlagUri = currencyFlag(code),
): Currency {
  return { code, name, symbol: { sign, position }, nationalFlagUri };
}

/**
 * The `Record` type makes a code without an entry a compile error, so looking up a `CurrencyCode`
 * here gives a currency. `cny` and `php` take country flags instead of the default.
 */
export const Currencies: Record<CurrencyCode, Currency> = {
  usd: currency('usd', 'United States Dollar', '$'),
  vnd: currency('vnd', 'Viet Nam Dong', '₫', 'tail'),
  cny: currency('cny', 'China Yuan Renminbi', '¥', 'head', countryFlag('cn')),
  eur: currency('eur', 'Euro Member Countries', '€'),
  gbp: currency('gbp', 'United Kingdom Pound', '£'),
  jpy: currency('jpy', 'Japan Yen', '¥'),
  krw: currency('krw', 'Korea (South) Won', '₩'),
  myr: currency('myr', 'Malaysia Ringgit', 'RM'),
  php: currency('php', 'Philippines Peso', '₱', 'head', countryFlag('ph')),
  sgd: currency('sgd', 'Singapore Dollar', '$'),
};

/** Amounts in these currencies have no decimals, since no smaller coins are in use. */
export const WHOLE_CURRENCIES: readonly string[] = [
  CurrencyCode.VND,
  CurrencyCode.JPY,
  CurrencyCode.KRW,
];
