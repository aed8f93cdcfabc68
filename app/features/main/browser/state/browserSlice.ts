/*
 * Keeps the browser's Redux state: open tabs with their navigation states and screenshots,
 * bookmarks and histories by account, and a metadata cache that all accounts share. A tab's three
 * records have the same `tabId` and leave together through `dropTab`. Reports about sites get
 * their time when the action is created, then pass through the list rules, which return the new
 * data or `undefined` for no change. Forgetting accounts closes all tabs and removes those
 * accounts' lists, while a wallet reset starts again from the initial state.
 */
import { createEntityAdapter, createSlice, type PayloadAction } from '@reduxjs/toolkit';
import { type LittleBrowserRequest, setLittleBrowser } from 'app/core/links/LittleBrowser';
import { accountsForgotten, walletReset } from 'app/core/store/walletEvents';
import { type FollowedPage, followPage } from '../rules/followPage';
import {
  addOrUpdatePersonalData,
  findEarliest,
  HISTORY_LENGTH,
  METADATA_LENGTH,
  METADATA_LIMIT,
  mergeSite,
  removePersonalData,
  takeWithin,
  toSiteId,
  updatePersonalData,
} from '../rules/siteLists';
import type { SiteReport, WebMetadata } from '../rules/siteRecords';
import { type BrowserTab, findLeastActiveTab, toStoredChanges } from '../rules/tabs';

/** The last state that a tab's web view reported. */
export interface NavigateState extends FollowedPage {
  tabId: string;
}

interface Screenshot {
  tabId: string;
  /** The screenshot's URL. */
  source: string;
  /** How far the page was scrolled down, in points. */
  offset?: number;
}

/**
 * An account's whole list is one entity, so a change replaces the list rather than a single record
 * in it.
 */
interface AccountSites {
  /** The account's address. Empty without an account. */
  account: string;
  data: WebMetadata[];
}

interface AccountSite {
  account: string;
  data: SiteReport;
}

/**
 * The three tab collections share this key. The casts below give each adapter its entity type,
 * which can't be inferred from a function that asks for `tabId` alone.
 */
const byTab = ({ tabId }: { tabId: string }) => tabId;
const byAccount = ({ account }: AccountSites) => account;

const tabs = createEntityAdapter({
  selectId: byTab as (tab: BrowserTab) => string,
  // Newest first: a tab created at 2000 stands before one created at 1000, whatever the order in
  // which they were stored.
  sortComparer: (a, b) => b.createdAt - a.createdAt,
});
const navigationStates = createEntityAdapter({
  selectId: byTab as (state: NavigateState) => string,
});
const screenshots = createEntityAdapter({
  selectId: byTab as (picture: Screenshot) => string,
});
const sites = createEntityAdapter({ selectId: byAccount });
/**
 * Without a `selectId`, the adapter uses the record's `id`. Without a comparer, it keeps the order
 * of insertion, so readers that need an order by time must sort.
 */
const metadata = createEntityAdapter<WebMetadata>();

const initialState = {
  /** The id of the tab in front. With `null`, the browser shows its home. */
  activeTab: null as string | null,
  /** The selected page of the tab sheet: 0 for open tabs, 1 for recents, 2 for bookmarks. */
  tabContentActiveIndex: 0,
  menuContextVisible: false,
  searchingValue: null as string | null,
  tabList: tabs.getInitialState(),
  navigateState: navigationStates.getInitialState(),
  screenShoot: screenshots.getInitialState(),
  bookmarks: sites.getInitialState(),
  histories: sites.getInitialState(),
  metadata: metadata.getInitialState(),
  littleBrowser: null as LittleBrowserRequest | null,
  /** Whether the sites' stored data must still be removed after a reset: sites may still know the previous owner. */
  isSignOutDue: false,
};

type BrowserState = typeof initialState;
type TimedAction<Report> = PayloadAction<Report, string, { now: number }>;

/**
 * The clock is read while the action is created. The reducers take the time from `meta`, so the
 * same action on the same state gives the same result.
 */
const now = <Report>(payload: Report) => ({ payload, meta: { now: Date.now() } });

/** Replaces an account's list with the one that `change` returns, if any. */
function changeList(
  lists: BrowserState['bookmarks'],
  account: string,
  change: (list: WebMetadata[]) => WebMetadata[] | undefined,
): void {
  // An account without a list starts with an empty one. When `change` returns `undefined`, nothing
  // is written and the state keeps its reference, so selectors see no change.
  const data = change(lists.entities[account]?.data ?? []);
  if (data) sites.setOne(lists, { account, data });
}

/**
 * Leaves `activeTab` alone, so a caller that may drop the tab in front has to handle that itself,
 * as `removeTab` does.
 */
function dropTab(state: BrowserState, tabId: string): void {
  tabs.removeOne(state.tabList, tabId);
  navigationStates.removeOne(state.navigateState, tabId);
  screenshots.removeOne(state.screenShoot, tabId);
}

/**
 * Bookmarks, histories, metadata and the selected page of the tab sheet stay as they are.
 */
function dropAllTabs(state: BrowserState): void {
  state.activeTab = null;
  state.menuContextVisible = false;
  tabs.removeAll(state.tabList);
  navigationStates.removeAll(state.navigateState);
  screenshots.removeAll(state.screenShoot);
}

const browserSlice = createSlice({
  name: 'browser',
  initialState,
  reducers: {
    // Doesn't check that the tab exists, so a new tab must be created before it is made active.
    setActiveTab(state, { payload }: PayloadAction<string | null>) {
      state.activeTab = payload;
    },
    createTab({ tabList }, { payload }: PayloadAction<BrowserTab>) {
      tabs.upsertOne(tabList, payload);
    },
    updateTab(
      { tabList },
      { payload: { id, changes } }: PayloadAction<{ id: string; changes: Partial<BrowserTab> }>,
    ) {
      // An update for a tab that has been closed has no effect, so a late report can't bring the
      // tab back.
      tabs.updateOne(tabList, { id, changes: toStoredChanges(changes) });
    },
    replaceOldestTabAndMoveToFirst(state, { payload }: PayloadAction<BrowserTab>) {
      // Room is made before the new tab is added, so the number of tabs stays the same: at a limit
      // of 10, it goes to 9 and back to 10. The new tab isn't made active here, because tabs
      // opened in the background take this path too.
      const leaving = findLeastActiveTab(
        browserSelectors.tab.selectAll(state.tabList),
        state.activeTab,
      );
      if (leaving) dropTab(state, leaving.tabId);
      tabs.upsertOne(state.tabList, payload);
    },
    removeTab(state, { payload }: PayloadAction<string>) {
      dropTab(state, payload);
      // Closing the tab in front leads to the browser's home. Closing another tab leaves the one
      // in front as it is.
      if (state.activeTab === payload) state.activeTab = null;
      state.menuContextVisible = false;
    },
    clearTabs: dropAllTabs,
    setNavigateState(
      { navigateState },
      { payload }: PayloadAction<Omit<NavigateState, 'isDisplayed'>>,
    ) {
      // `last` is `undefined` at a tab's first report. The payload has no `isDisplayed`:
      // `followPage` works it out from the previous state and the new report, so the previous
      // state must be read before it is replaced.
      const last = navigateState.entities[payload.tabId];
      navigationStates.setOne(navigateState, followPage(last, payload));
    },
    updateNavigateState(
      { navigateState },
      { payload }: PayloadAction<{ id: string; changes: Partial<NavigateState> }>,
    ) {
      // Merges the changes without `followPage`, so `isDisplayed` stays as it was unless the
      // changes contain it. A tab without a navigation state is skipped.
      navigationStates.updateOne(navigateState, payload);
    },
    addScreenShoot({ tabList, screenShoot }, { payload }: PayloadAction<Screenshot>) {
      // The tab may have been closed while the screenshot was taken.
      if (tabList.entities[payload.tabId]) screenshots.setOne(screenShoot, payload);
    },
    updateAccountHistory: {
      prepare: now<AccountSite>,
      reducer({ histories }, { payload, meta }: TimedAction<AccountSite>) {
        // Changes a site that is already in the history and moves it to the front. For an unknown
        // site, `undefined` passes through to `changeList`, and nothing is stored.
        changeList(histories, payload.account, list => {
          const changed = updatePersonalData(list, payload.data, { ...meta, moveToFront: true });
          return changed && takeWithin(changed, HISTORY_LENGTH);
        });
      },
    },
    upsertAccountHistory: {
      prepare: now<AccountSite>,
      reducer({ histories }, { payload, meta }: TimedAction<AccountSite>) {
        // Unlike `updateAccountHistory`, this also adds a site that isn't in the list yet. The
        // list is cut to `HISTORY_LENGTH` after each change, since one long URL can outweigh many
        // short ones.
        changeList(histories, payload.account, list => {
          const changed = addOrUpdatePersonalData(list, payload.data, {
            ...meta,
            moveToFront: true,
          });
          return changed && takeWithin(changed, HISTORY_LENGTH);
        });
      },
    },
    removeAccountHistory(
      { histories },
      { payload }: PayloadAction<{ account: string; removeId: string }>,
    ) {
      changeList(histories, payload.account, list => removePersonalData(list, payload.removeId));
    },
    clearAccountHistory({ histories }, { payload }: PayloadAction<string>) {
      // Removes the account's entity as a whole. The next visit starts a new list.
      sites.removeOne(histories, payload);
    },
    addBookmark: {
      prepare: now<AccountSite>,
      reducer({ bookmarks }, { payload, meta }: TimedAction<AccountSite>) {
        // Without `moveToFront`, a site that is bookmarked again keeps its place. The result isn't
        // passed to `takeWithin`, so long URLs don't push out other bookmarks here.
        changeList(bookmarks, payload.account, list =>
          addOrUpdatePersonalData(list, payload.data, meta),
        );
      },
    },
    rearrangeBookmarks({ bookmarks }, { payload }: PayloadAction<AccountSites>) {
      // The payload replaces the whole list, so a bookmark that it leaves out is lost. An account
      // without a list gets none, so a late action can't restore the bookmarks of a forgotten
      // account.
      if (bookmarks.entities[payload.account]) sites.setOne(bookmarks, payload);
    },
    removeBookmark(
      { bookmarks },
      { payload }: PayloadAction<{ account: string; removeId: string }>,
    ) {
      changeList(bookmarks, payload.account, list => removePersonalData(list, payload.removeId));
    },
    updateMetadata: {
      prepare: now<SiteReport>,
      reducer(state, { payload, meta }: TimedAction<SiteReport>) {
        const known = state.metadata.entities[toSiteId(payload.id)];
        const merged = mergeSite(known, payload, meta.now);
        if (!merged) return;
        // Only a new site needs room. With 100 records stored and a limit of 100, the one with the
        // earliest `updatedAt` leaves first, and the count returns to 100. An update of a known
        // site removes none by count.
        if (!known && state.metadata.ids.length >= METADATA_LIMIT) {
          const all = browserSelectors.metadata.selectAll(state.metadata);
          const leaving = findEarliest(all, site => site.updatedAt);
          if (leaving) metadata.removeOne(state.metadata, leaving.id);
        }
        metadata.setOne(state.metadata, merged);
        // The array is copied because `sort` works in place and `selectAll` may return a memoized
        // result. The latest records must come first for `takeWithin` to give up the oldest ones.
        const latestFirst = [...browserSelectors.metadata.selectAll(state.metadata)].sort(
          (a, b) => b.updatedAt - a.updatedAt,
        );
        const kept = takeWithin(latestFirst, METADATA_LENGTH);
        // The collection is rewritten only if a record was cut. Otherwise the single write above
        // is enough.
        if (kept.length < latestFirst.length) metadata.setAll(state.metadata, kept);
      },
    },
    setSearchingValue(state, { payload }: PayloadAction<string | null>) {
      state.searchingValue = payload;
    },
    setTabContentActiveIndex(state, { payload }: PayloadAction<number>) {
      state.tabContentActiveIndex = payload;
    },
    showMenuContext(state, { payload }: PayloadAction<boolean>) {
      state.menuContextVisible = payload;
    },
    // Clears the flag that `walletReset` sets. Dispatch it only after the sites' stored data has
    // been removed, or that step no longer counts as due.
    endSignOut(state) {
      state.isSignOutDue = false;
    },
  },
  extraReducers: builder =>
    builder
      .addCase(accountsForgotten, (state, { payload: accounts }) => {
        // Open pages may know the deleted accounts.
        dropAllTabs(state);
        state.littleBrowser = null;
        // The lists are keyed by account, so the payload serves as the ids, and accounts without a
        // list are skipped. The metadata cache isn't kept by account and stays.
        sites.removeMany(state.bookmarks, accounts);
        sites.removeMany(state.histories, accounts);
      })
      .addCase(setLittleBrowser, (state, { payload }) => {
        state.littleBrowser = payload;
      })
      .addCase(walletReset, () => ({ ...initialState, isSignOutDue: true })),
});

/** Each selector takes its own collection, such as `state.browser.tabList`. */
export const browserSelectors = {
  tab: tabs.getSelectors(),
  navigateState: navigationStates.getSelectors(),
  screenshot: screenshots.getSelectors(),
  bookmarks: sites.getSelectors(),
  histories: sites.getSelectors(),
  metadata: metadata.getSelectors(),
};

export const browserActions = browserSlice.actions;
export const browserReducer = browserSlice.reducer;
