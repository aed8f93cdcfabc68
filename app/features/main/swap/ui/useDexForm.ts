import { useCurrentChainConfig, useIsSingleChainModeEnabled } from 'app/chains/ui/useChainConfigs';
import { useAppDispatch, useAppSelector } from 'app/core/store/hooks';
import { useOwnerAddress } from 'app/wallets/ui/useWallets';
import type { DexQuote, Percent } from 'kits/swap';
import { useCallback } from 'react';
import { dexActions, Field } from '../state/dexSlice';
import { readTokenId } from '../state/selectDexToken';
import { selectSlippageTolerance, toSlippage } from '../state/selectQuoteParams';

// What the form holds, and how it is changed.

/** The signature id of a side's token, or an empty text. */
export const useDexField = (field: Field): string => useAppSelector(({ dex }) => dex[field] ?? '');

export const useDexTypingAmount = (): string => useAppSelector(({ dex }) => dex.typingAmount);
/** What was typed, once the typing has paused. */
export const useDexTypedAmount = (): string => useAppSelector(({ dex }) => dex.amount);
export const useDexIndependentField = (): Field =>
  useAppSelector(({ dex }) => dex.independentField);
export const useIsDebouncingAmountInput = (): boolean =>
  useAppSelector(({ dex }) => dex.typingAmount !== dex.amount);

/** The network of a side's token. It may become known only after the token was chosen. */
const useDexChainId = (field: Field): number | undefined =>
  useAppSelector(({ dex }) => readTokenId(dex[field] ?? '')?.chainId);

/** Whether a side holds a token that is one: of a known network, with an address. */
export const useHasToken = (field: Field): boolean => useDexChainId(field) !== undefined;

/** The chains of what is sold and of what is bought. */
export function useDexChainIds(): [number | undefined, number | undefined] {
  const current = useCurrentChainConfig()?.chainId;
  const sold = useDexChainId(Field.TokenIn);
  const bought = useDexChainId(Field.TokenOut);
  return useIsSingleChainModeEnabled() ? [current, current] : [sold, bought];
}

export function useSelectDexToken() {
  const dispatch = useAppDispatch();
  return useCallback(
    (field: Field, tokenId?: string) => {
      dispatch(dexActions.selectToken({ field, tokenId }));
    },
    [dispatch],
  );
}

export function useSetCurrentQuote() {
  const dispatch = useAppDispatch();
  return useCallback(
    (quote?: Pick<DexQuote, 'pairId'>) => {
      dispatch(dexActions.setCurrentPairId(quote?.pairId));
    },
    [dispatch],
  );
}

/** How much worse than its quote the current account lets a swap end, and what changes that. */
export function useUserSlippageTolerance() {
  const dispatch = useAppDispatch();
  const account = useOwnerAddress();
  const stored = useAppSelector(selectSlippageTolerance);
  const updateUserSlippageTolerance = (slippage: Percent) => {
    // In whole basis points.
    const slippageTolerance = Number(slippage.multiply(10_000).quotient);
    if (slippageTolerance === stored) return;
    dispatch(dexActions.updateUserConfigs({ account, configs: { slippageTolerance } }));
  };
  return {
    userSlippageToleranceWithDefault: toSlippage(stored),
    updateUserSlippageTolerance,
  };
}
