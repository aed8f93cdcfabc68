import { createEntityAdapter, createSlice, type PayloadAction } from '@reduxjs/toolkit';

export interface UsdQuote {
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

/** They read the slice itself, `state.usdQuotes`. */
export const { selectById: selectUsdQuote, selectAll: selectAllUsdQuotes } = quotes.getSelectors();
export const { setUsdQuotes } = usdQuotesSlice.actions;
export const usdQuotesReducer = usdQuotesSlice.reducer;
