import { COIN_DECIMALS } from 'kits/chains';

interface Unit {
  readonly chainId: number;
  readonly decimals: number;
  readonly symbol?: string;
  readonly name?: string;
}

export interface NativeCurrency extends Unit {
  readonly isNative: true;
}

export interface Token extends Unit {
  readonly isNative: false;
  /** In lower case. */
  readonly address: string;
}

export type Currency = NativeCurrency | Token;

const NO_CONTRACT = '0x0000000000000000000000000000000000000000';

export function craftCurrency(
  chainId: number,
  address: string,
  decimals: number,
  symbol?: string,
  name?: string,
): Currency {
  const unit = { chainId, decimals, symbol, name };
  return address === NO_CONTRACT
    ? { ...unit, decimals: COIN_DECIMALS, isNative: true }
    : { ...unit, isNative: false, address: address.toLowerCase() };
}

/** In lower case; the zero address for a chain's own coin. */
export const getCurrencyAddress = (currency: Currency): string =>
  currency.isNative ? NO_CONTRACT : currency.address;
