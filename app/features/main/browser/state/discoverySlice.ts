import { createEntityAdapter, createSlice } from '@reduxjs/toolkit';
import { walletReset } from 'app/core/store/walletEvents';

/** Whether an account skips the details page of a product. */
export interface ProductDetails {
  id: string;
  address: string;
  skipNextTime: boolean;
}

const products = createEntityAdapter({
  selectId: ({ address, id }: ProductDetails) => `${address}-${id}`,
});

const initialState = { productDetails: products.getInitialState() };

const discoverySlice = createSlice({
  name: 'discovery',
  initialState,
  reducers: {
    updateProductDetails(state, { payload }: { payload: ProductDetails }) {
      products.upsertOne(state.productDetails, payload);
    },
  },
  extraReducers: builder => builder.addCase(walletReset, () => initialState),
});

export const { updateProductDetails } = discoverySlice.actions;
export const discoveryReducer = discoverySlice.reducer;
