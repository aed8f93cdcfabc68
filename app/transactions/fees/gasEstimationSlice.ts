import { createAction, createSlice, type PayloadAction } from '@reduxjs/toolkit';
import { type FeeData, getGasFeeType } from './feeData';

interface GasEstimationState {
  /** By chain id. */
  feeData: Record<string, FeeData | undefined>;
  /** Milliseconds until the fees are read again. */
  timeToNewFetch: number;
}

const initialState: GasEstimationState = { feeData: {}, timeToNewFetch: 0 };

const gasEstimationSlice = createSlice({
  name: 'gasEstimation',
  initialState,
  reducers: {
    setFeeData(state, { payload }: PayloadAction<{ chainId: number; feeData: FeeData }>) {
      const { chainId, feeData } = payload;
      state.feeData[chainId] = mergeFees(state.feeData[chainId], feeData);
    },
    setTimeToNewGasFetch(state, { payload }: PayloadAction<number>) {
      state.timeToNewFetch = payload;
    },
    resetGasEstimation: () => initialState,
  },
});

/**
 * Replaces the whole record of each new speed. Old records of another fee type are removed: a chain never has gas
 * prices and fee caps at once.
 */
function mergeFees(known: FeeData = {}, news: FeeData): FeeData {
  const [first] = Object.values(news);
  const kept = Object.entries(known).filter(
    ([, record]) => !first || getGasFeeType(record) === getGasFeeType(first),
  );
  return { ...Object.fromEntries(kept), ...news };
}

// Each start needs a stop with the same chain ID. Otherwise the chain is polled forever.
export const startEstimateGas = createAction<number>('gasEstimation/start');
export const stopEstimateGas = createAction<number>('gasEstimation/stop');

export const { setFeeData, setTimeToNewGasFetch, resetGasEstimation } = gasEstimationSlice.actions;
export const gasEstimationReducer = gasEstimationSlice.reducer;
