import { createSlice } from '@reduxjs/toolkit';
import { accountsForgotten, walletReset } from 'app/core/store/walletEvents';

export const PortfolioSegment = { Tokens: 0, Collections: 1 } as const;
export type PortfolioSegment = (typeof PortfolioSegment)[keyof typeof PortfolioSegment];

export interface CustomToken {
  account: string;
  sigId: string;
  configId: string;
  address: string;
  symbol?: string | null;
  decimals: string;
  name?: string;
  logoUrl?: string;
}

export interface CustomCollection {
  sigId: string;
  tokenId: string;
  chainConfigId: string;
  contractAddress: string;
  standard: 'erc721' | 'erc1155';
}

/** By account address, then by signature id. */
type PerAccount<Value> = Record<string, Record<string, Value>>;

interface PortfolioState {
  activeSegment: PortfolioSegment;
  /** True marks a hidden asset. */
  ignoreTokens: PerAccount<boolean>;
  customTokens: PerAccount<CustomToken>;
  ignoreCollections: PerAccount<boolean>;
  customCollections: PerAccount<CustomCollection>;
  editingAssetList: boolean;
  /** By chain id and contract address, joined by "_". */
  tokenColors: Record<string, string>;
  /** The portfolio data of the app's earlier generation was taken over. */
  complexMigrated: boolean;
}

const initialState: PortfolioState = {
  activeSegment: PortfolioSegment.Tokens,
  ignoreTokens: {},
  customTokens: {},
  ignoreCollections: {},
  customCollections: {},
  editingAssetList: false,
  tokenColors: {},
  complexMigrated: false,
};

const portfolioSlice = createSlice({
  name: 'portfolio',
  initialState,
  reducers: {},
  extraReducers: builder =>
    builder
      .addCase(accountsForgotten, (state, { payload: accounts }) => {
        const { ignoreTokens, customTokens, ignoreCollections, customCollections } = state;
        for (const account of accounts) {
          for (const kept of [ignoreTokens, customTokens, ignoreCollections, customCollections]) {
            delete kept[account];
          }
        }
      })
      .addCase(walletReset, ({ complexMigrated }) => ({ ...initialState, complexMigrated })),
});

export const portfolioReducer = portfolioSlice.reducer;
