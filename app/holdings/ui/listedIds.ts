import { createSelector } from '@reduxjs/toolkit';
import type { EntitySet } from 'app/core/api/entitySet';
import { useMemo } from 'react';
import { shallowEqual } from 'react-redux';

interface LoadState<Data = unknown> {
  currentData?: Data;
  error?: unknown;
  isFetching: boolean;
  isUninitialized: boolean;
}

/** Whether there is nothing to show yet, not even what went wrong, and something may still come. */
export const isFirstLoad = ({ currentData, error, isFetching, isUninitialized }: LoadState) =>
  !currentData && !error && (isUninitialized || isFetching);

/**
 * Gives what reads from a list's state the ids of all that pass the filter. They stay the same list when
 * only a price has changed.
 */
export const useIdReader = <Asset extends { sigId: string }>(filter?: (asset: Asset) => boolean) =>
  useMemo(() => {
    const selectIds = createSelector(
      [(set: EntitySet<Asset> | undefined) => set],
      set => (filter ? set?.items.filter(filter).map(({ sigId }) => sigId) : set?.ids),
      { memoizeOptions: { resultEqualityCheck: shallowEqual } },
    );
    return (state: LoadState<EntitySet<Asset>>) => ({
      ids: selectIds(state.currentData),
      error: state.error,
      isLoading: isFirstLoad(state),
    });
  }, [filter]);
