import { createSelector } from '@reduxjs/toolkit';
import type { EntitySet } from 'app/core/api/entitySet';
import { useMemo } from 'react';
import { shallowEqual } from 'react-redux';

interface LoadState {
  currentData?: unknown;
  error?: unknown;
  isFetching: boolean;
  isUninitialized: boolean;
}

/** Whether there is nothing to show yet, not even what went wrong, and something may still come. */
export const isFirstLoad = ({ currentData, error, isFetching, isUninitialized }: LoadState) =>
  !currentData && !error && (isUninitialized || isFetching);

/** Finds the ids of what passes the filter. They stay the same list when only a price has changed. */
export const useIdSelector = <Asset extends { sigId: string }>(
  filter?: (asset: Asset) => boolean,
) =>
  useMemo(
    () =>
      createSelector(
        [(set: EntitySet<Asset> | undefined) => set],
        set => (filter ? set?.items.filter(filter).map(({ sigId }) => sigId) : set?.ids),
        { memoizeOptions: { resultEqualityCheck: shallowEqual } },
      ),
    [filter],
  );
