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

/** Whether the first load is still in progress, with neither data nor an error to show. */
export const isFirstLoad = ({ currentData, error, isFetching, isUninitialized }: LoadState) =>
  !currentData && !error && (isUninitialized || isFetching);

/**
 * Returns a selector for the IDs of all assets that pass the filter. The array stays the same if only a price has
 * changed.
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
