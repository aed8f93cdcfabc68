import { useCurrentChainConfig, useIsSingleChainModeEnabled } from 'app/chains/ui/useChainConfigs';
import { useAppDispatch, useAppSelector } from 'app/core/store/hooks';
import { useOwnerAddress } from 'app/wallets/ui/useWallets';
import type { DexQuote, Percent } from 'kits/swap';
import { useCallback } from 'react';
import { dexActions, Field } from '../state/dexSlice';
import { readTokenId } from '../state/selectDexToken';
import { selectSlippageTolerance, toSlippage } from '../state/selectQuoteParams';

// Hooks that read and change the form.

/** The asset id of one side's token, or an empty text. */
export const useDexField = (field: Field): string => useAppSelector(({ dex }) => dex[field] ?? '');

export const useDexTypingAmount = (): string => useAppSelector(({ dex }) => dex.typingAmount);
/** The typed amount, updated once the user pauses. */
export const useDexTypedAmount = (): string => useAppSelector(({ dex }) => dex.amount);
export const useDexIndependentField = (): Field =>
  useAppSelector(({ dex }) => dex.independentField);
export const useIsDebouncingAmountInput = (): boolean =>
  useAppSelector(({ dex }) => dex.typingAmount !== dex.amount);

/**
 * The chain of one side's token. `undefined` while its network is unknown: that may be loaded after the token was
 * chosen.
 */
const useDexChainId = (field: Field): number | undefined =>
  useAppSelector(({ dex }) => readTokenId(dex[field] ?? '')?.chainId);

/** Whether one side has a valid token: with an address, and on a known network. */
export const useHasToken = (field: Field): boolean => useDexChainId(field) !== undefined;

/** The chain IDs of the sold and of the bought token. */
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

/** The slippage tolerance of the current account, and a function that changes it. */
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
