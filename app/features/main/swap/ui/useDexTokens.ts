import { skipToken } from '@reduxjs/toolkit/query/react';
import { useIsKnownChain } from 'app/chains/ui/useChainConfigs';
import { useAppSelector } from 'app/core/store/hooks';
import { useSearchTokenByAddressQuery } from 'app/holdings/tokensApi';
import type { Currency, CurrencyAmount } from 'kits/swap';
import { selectDexBalance } from '../state/balances';
import type { DexToken } from '../state/dexToken';
import { readTokenId, selectDexToken, selectIsUnlisted } from '../state/selectDexToken';

/** A token with its name and decimals. If no list has it, it is fetched from the server by its address. */
export function useDexTokenFallback(id: string): DexToken | undefined {
  const isUnlisted = useAppSelector(state => selectIsUnlisted(state, id));
  const place = readTokenId(id);
  const isKnownChain = useIsKnownChain(place?.chainId ?? -1);
  useSearchTokenByAddressQuery((isUnlisted && isKnownChain && place) || skipToken);
  return useAppSelector(state => selectDexToken(state, id));
}

export const useDexBalance = (currency?: Currency): CurrencyAmount | undefined =>
  useAppSelector(state => selectDexBalance(state, currency));
