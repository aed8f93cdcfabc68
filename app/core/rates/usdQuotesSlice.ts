import { createEntityAdapter, createSlice, type PayloadAction } from '@reduxjs/toolkit';

interface UsdQuote {
  currency: string;
  /** Units of the currency for one US dollar. */
  rate: number;
}

const quotes = createEntityAdapter({ selectId: ({ currency }: UsdQuote) => currency });

const usdQuotesSlice = createSlice({
  name: 'usd-quotes',
  initialState: quotes.getInitialState(),
  reducers: {
    setUsdQuotes(state, { payload }: PayloadAction<UsdQuote[]>) {
      quotes.upsertMany(state, payload);
    },
  },
});

/** This selector takes `state.usdQuotes`, not the whole state. */
export const { selectById: getUsdQuote } = quotes.getSelectors();
export const { setUsdQuotes } = usdQuotesSlice.actions;
export const usdQuotesReducer = usdQuotesSlice.reducer;
