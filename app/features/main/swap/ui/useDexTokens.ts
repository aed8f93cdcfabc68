import { skipToken } from '@reduxjs/toolkit/query/react';
import { useAppSelector } from 'app/core/store/hooks';
import { useSearchTokenByAddressQuery } from 'app/holdings/tokensApi';
import type { Currency, CurrencyAmount } from 'kits/swap';
import { selectDexBalance } from '../state/balances';
import type { DexToken } from '../state/dexToken';
import { readTokenId, selectDexToken, selectIsUnlisted } from '../state/selectDexToken';

/** The record of a token. One that no list holds is looked up at the server once. */
export function useDexTokenFallback(id: string): DexToken | undefined {
  const isUnlisted = useAppSelector(state => selectIsUnlisted(state, id));
  useSearchTokenByAddressQuery((isUnlisted && readTokenId(id)) || skipToken);
  return useAppSelector(state => selectDexToken(state, id));
}

export const useDexBalance = (currency?: Currency): CurrencyAmount | undefined =>
  useAppSelector(state => selectDexBalance(state, currency));
