import { createEntityAdapter, createSlice } from '@reduxjs/toolkit';

/** Whether an account skips the details page of a product. */
export interface ProductDetails {
  id: string;
  address: string;
  skipNextTime: boolean;
}

const products = createEntityAdapter({
  selectId: ({ address, id }: ProductDetails) => `${address}-${id}`,
});

const discoverySlice = createSlice({
  name: 'discovery',
  initialState: { productDetails: products.getInitialState() },
  reducers: {
    updateProductDetails(state, { payload }: { payload: ProductDetails }) {
      products.upsertOne(state.productDetails, payload);
    },
  },
});

export const { updateProductDetails } = discoverySlice.actions;
export const discoveryReducer = discoverySlice.reducer;
