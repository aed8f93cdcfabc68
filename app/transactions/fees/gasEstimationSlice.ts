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
 * Each speed's record is replaced whole, and one of another kind goes: a chain never has gas prices and
 * caps at once.
 */
function mergeFees(known: FeeData = {}, news: FeeData): FeeData {
  const [first] = Object.values(news);
  const kept = Object.entries(known).filter(
    ([, record]) => !first || getGasFeeType(record) === getGasFeeType(first),
  );
  return { ...Object.fromEntries(kept), ...news };
}

// The fees of a chain are kept fresh until as many stops as starts have named it.
export const startEstimateGas = createAction<number>('gasEstimation/start');
export const stopEstimateGas = createAction<number>('gasEstimation/stop');

export const { setFeeData, setTimeToNewGasFetch, resetGasEstimation } = gasEstimationSlice.actions;
export const gasEstimationReducer = gasEstimationSlice.reducer;
