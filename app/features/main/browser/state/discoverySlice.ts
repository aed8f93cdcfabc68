/*
 * Remembers, for each account and product, whether the details page is skipped. The reducer and
 * the selector build the same combined key, so a choice is found only with the address and id it
 * was stored with.
 */
import { createEntityAdapter, createSlice } from '@reduxjs/toolkit';
import { accountsForgotten, walletReset } from 'app/core/store/walletEvents';

/** Whether an account skips the details page of a product. */
export interface ProductDetails {
  id: string;
  address: string;
  skipNextTime: boolean;
}

/**
 * Address `0xa` and id `7` give `0xa-7`. The address is used as spelled, so upper and lower case
 * matter.
 */
const getProductDetailsId = ({ address, id }: Pick<ProductDetails, 'address' | 'id'>) =>
  `${address}-${id}`;

const products = createEntityAdapter({
  selectId: getProductDetailsId as (product: ProductDetails) => string,
});

const initialState = { productDetails: products.getInitialState() };

const discoverySlice = createSlice({
  name: 'discovery',
  initialState,
  reducers: {
    updateProductDetails(state, { payload }: { payload: ProductDetails }) {
      // A later choice for the same account and product overwrites the earlier one.
      products.upsertOne(state.productDetails, payload);
    },
  },
  extraReducers: builder =>
    builder
      .addCase(accountsForgotten, ({ productDetails }, { payload: accounts }) => {
        // The keys combine address and product, so an account's records can't be removed by
        // address alone. They are found by their `address` field first.
        const isLost = ({ address }: ProductDetails) => accounts.includes(address);
        const lost = Object.values(productDetails.entities).filter(isLost);
        products.removeMany(productDetails, lost.map(getProductDetailsId));
      })
      .addCase(walletReset, () => initialState),
});

/** The account's choice for this product. `undefined` if it has never chosen. */
export const selectDiscoveryProductDetails = (
  { entities }: typeof initialState.productDetails,
  product: Pick<ProductDetails, 'address' | 'id'>,
): ProductDetails | undefined => entities[getProductDetailsId(product)];

export const { updateProductDetails } = discoverySlice.actions;
export const discoveryReducer = discoverySlice.reducer;
