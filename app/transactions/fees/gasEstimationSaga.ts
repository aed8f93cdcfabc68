import type { PayloadAction } from '@reduxjs/toolkit';
import { store } from 'app/core/store/access';
import { timeSince } from 'kits/timeSince';
import type { Task } from 'redux-saga';
import { cancel, delay, fork, put, spawn, take } from 'redux-saga/effects';
import {
  resetGasEstimation,
  setTimeToNewGasFetch,
  startEstimateGas,
  stopEstimateGas,
} from './gasEstimationSlice';

export const FETCH_INTERVAL_MS = 15_000;
const TICK_MS = 1000;

/**
 * Polls the fees of one chain at a time: the one that was started last and isn't stopped yet. For example, a site's
 * request may open while the user sends a payment. When it closes, the payment's chain is polled again.
 */
export function* gasEstimationSaga() {
  const wanted: number[] = [];
  let fresh: number | undefined;
  let run: Task | undefined;
  while (true) {
    const { type, payload }: PayloadAction<number> = yield take([
      startEstimateGas,
      stopEstimateGas,
      resetGasEstimation,
    ]);
    const place = wanted.lastIndexOf(payload);
    if (type === startEstimateGas.type) wanted.push(payload);
    else if (place >= 0) wanted.splice(place, 1);

    const chainId = wanted.at(-1);
    // After a reset, the fees are fetched again at once.
    if (chainId === fresh && type !== resetGasEstimation.type) continue;
    fresh = chainId;
    if (run) yield cancel(run);
    run = chainId === undefined ? undefined : yield fork(keepFresh, chainId);
  }
}

function* keepFresh(chainId: number) {
  while (true) {
    yield spawn(fetchFees, chainId);
    // The clock counts, not the ticks: after the phone has slept, the first tick fetches.
    const start = Date.now();
    let left = FETCH_INTERVAL_MS;
    while (left > 0) {
      yield delay(TICK_MS);
      left = Math.max(Math.round((FETCH_INTERVAL_MS - timeSince(start)) / TICK_MS), 0) * TICK_MS;
      yield put(setTimeToNewGasFetch(left));
    }
  }
}

/** `getInstantFeeData` is imported only with the first fetch, so that the app starts faster. */
async function fetchFees(chainId: number): Promise<void> {
  const { getInstantFeeData } = await import('./getInstantFeeData');
  await store.dispatch(getInstantFeeData({ chainId }));
}
