/*
 * Compares the selected quote's chain with the active networks and clears the selection if it is
 * not among them.
 */
import { getActiveChainConfigs } from 'app/chains/state/readChains';
import { useAppDispatch } from 'app/core/store/hooks';
import { useCallback } from 'react';
import { dexActions } from '../state/dexSlice';
import { selectCurrentQuote } from '../state/quotes';

/** Returns a function that deselects the quote if its network has been switched off. */
export function useClearDeactivatedQuote() {
  const dispatch = useAppDispatch();
  // The state is read when the function is called, so the component needn't subscribe to it and
  // the function stays the same.
  return useCallback(
    () =>
      dispatch(async (run, getState) => {
        const quote = selectCurrentQuote(getState());
        const isActive = getActiveChainConfigs().some(
          ({ chainId }) => chainId === quote?.params.chainId,
        );
        if (quote && !isActive) run(dexActions.setCurrentPairId());
      }),
    [dispatch],
  );
}
