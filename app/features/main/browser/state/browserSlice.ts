import { createEntityAdapter, createSlice } from '@reduxjs/toolkit';
import { accountsForgotten, walletReset } from 'app/core/store/walletEvents';

export interface BrowserTab {
  tabId: string;
  /** Milliseconds since the epoch. */
  createdAt: number;
  initialUri?: string | null;
  title?: string | null;
  state?: 'active' | 'offloaded';
  sessionRequired?: boolean;
  latestTimeActive?: number;
}

export interface WebMetadata {
  id: string;
  url: string;
  source: 'browser' | 'discovery';
  name?: string;
  logoUrl?: string;
  description?: string;
  verifiedLevel?: string;
  createdAt: number;
  updatedAt: number;
  latestVisitTime: number;
  hostName: string;
}

interface AccountSites {
  account: string;
  data: WebMetadata[];
}

const byTab = ({ tabId }: { tabId: string }) => tabId;
const byAccount = ({ account }: AccountSites) => account;

const tabs = createEntityAdapter({
  selectId: byTab as (tab: BrowserTab) => string,
  sortComparer: (a, b) => b.createdAt - a.createdAt,
});
const navigationStates = createEntityAdapter({
  selectId: byTab as (state: { tabId: string; url: string }) => string,
});
const screenshots = createEntityAdapter({
  selectId: byTab as (picture: { tabId: string; source: string; offset?: number }) => string,
});
const sites = createEntityAdapter({ selectId: byAccount });
const metadata = createEntityAdapter<WebMetadata>();

const initialState = {
  /** Without one the browser shows its home. */
  activeTab: null as string | null,
  tabContentActiveIndex: 0,
  menuContextVisible: false,
  searchingValue: null as string | null,
  tabList: tabs.getInitialState(),
  navigateState: navigationStates.getInitialState(),
  screenShoot: screenshots.getInitialState(),
  bookmarks: sites.getInitialState(),
  histories: sites.getInitialState(),
  metadata: metadata.getInitialState(),
  littleBrowser: null as { initialUri: string } | null,
};

const browserSlice = createSlice({
  name: 'browser',
  initialState,
  reducers: {
    showHome(state) {
      state.activeTab = null;
    },
  },
  extraReducers: builder =>
    builder
      .addCase(accountsForgotten, (state, { payload: accounts }) => {
        // An open page may know the account.
        state.activeTab = null;
        state.menuContextVisible = false;
        tabs.removeAll(state.tabList);
        navigationStates.removeAll(state.navigateState);
        screenshots.removeAll(state.screenShoot);
        sites.removeMany(state.bookmarks, accounts);
        sites.removeMany(state.histories, accounts);
      })
      .addCase(walletReset, () => initialState),
});

export const { showHome } = browserSlice.actions;
export const browserReducer = browserSlice.reducer;
