import { createSlice, type PayloadAction } from '@reduxjs/toolkit';
import { walletReset, walletsMatched } from 'app/core/store/walletEvents';

const introductionSlice = createSlice({
  name: 'introduction',
  initialState: {
    introduced: false,
    /** The app versions whose feature introduction was shown, such as "v1.2.3". */
    introducedVersions: [] as string[],
    setupCompleted: false,
  },
  reducers: {
    setIntroduced(state, { payload }: PayloadAction<boolean>) {
      state.introduced = payload;
    },
    addIntroducedVersion(state, { payload }: PayloadAction<string>) {
      state.introducedVersions.push(payload);
    },
    setSetupCompleted(state, { payload }: PayloadAction<boolean>) {
      state.setupCompleted = payload;
    },
  },
  extraReducers: builder =>
    builder
      // If the wallets open, set-up was completed before, even if the store has lost this flag.
      .addCase(walletsMatched, state => {
        state.setupCompleted = true;
      })
      .addCase(walletReset, state => {
        state.setupCompleted = false;
      }),
});

export const { setIntroduced, addIntroducedVersion, setSetupCompleted } = introductionSlice.actions;
export const introductionReducer = introductionSlice.reducer;
