import { createAction, createSlice, type PayloadAction } from '@reduxjs/toolkit';
import { type FeeData, GasSpeed, getGasFeeType } from './feeData';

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
 * Each speed's record is replaced whole, and one of another kind goes: a chain never has gas prices and
 * caps at once. What the user chooses starts as the normal fee.
 */
function mergeFees(known: FeeData = {}, news: FeeData): FeeData {
  const [first] = Object.values(news);
  const merged: FeeData = {};
  for (const speed of Object.values(GasSpeed)) {
    const old = known[speed];
    const kept = old && first && getGasFeeType(old) !== getGasFeeType(first) ? undefined : old;
    const record = news[speed] ?? kept ?? (speed === GasSpeed.CUSTOM ? merged.normal : undefined);
    if (record) merged[speed] = record;
  }
  return merged;
}

// The fees of a chain are kept fresh until as many stops as starts have named it.
export const startEstimateGas = createAction<number>('gasEstimation/start');
export const stopEstimateGas = createAction<number>('gasEstimation/stop');

export const { setFeeData, setTimeToNewGasFetch, resetGasEstimation } = gasEstimationSlice.actions;
export const gasEstimationReducer = gasEstimationSlice.reducer;
