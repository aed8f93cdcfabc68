import { createSelector } from '@reduxjs/toolkit';
import { getChainConfigId } from 'app/chains/rules/chainConfigId';
import { selectWorkingChains } from 'app/chains/state/selectChains';
import type { RootState } from 'app/shell/store/store';

/** What is asked about the current account. It stays the same record until an answer would change. */
export const selectHoldingsQuery = createSelector(
  [
    (state: RootState) => state.auth.currentAccount?.address ?? '',
    selectWorkingChains,
    (state: RootState) => state.settings.excludeUnverifiedAssets,
  ],
  (owner, chains, excludeUnverified) => ({
    /** The owner's alone. */
    addresses: [owner],
    chain_config_ids: chains.map(getChainConfigId),
    exclude_unverified: excludeUnverified,
  }),
);

export type HoldingsQuery = ReturnType<typeof selectHoldingsQuery> & {
  /** The user asked for it, and is told what fails. */
  refetch?: boolean;
};
