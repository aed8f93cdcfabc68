import { createSlice } from '@reduxjs/toolkit';

interface GasEstimationState {
  /** By chain id and speed. */
  feeData: Record<string, Record<string, Record<string, string>>>;
  /** Milliseconds until the fees are read again. */
  timeToNewFetch: number;
}

const initialState: GasEstimationState = { feeData: {}, timeToNewFetch: 0 };

const gasEstimationSlice = createSlice({
  name: 'gasEstimation',
  initialState,
  reducers: {},
});

export const gasEstimationReducer = gasEstimationSlice.reducer;
