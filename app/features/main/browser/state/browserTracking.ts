/*
 * Turns what the user does in the browser into analytics events. Visits and switches go to
 * `sendEvent`, and clicks to `trackClick`. Small factories build most of the entries from a
 * category and a place. Page URLs pass through `toPublicAddress` before they are sent, while a
 * search sends its query text instead of its URL.
 */
import type { ChainConfig } from 'app/chains/ChainConfig';
import {
  TrackingActionType,
  TrackingCategory,
  trackClick,
  trackingManager,
} from 'app/core/tracking/trackingManager';
import { toChecksumAddress } from 'kits/chains';
import { isSearchQuery, toPublicAddress } from '../rules/uris';

const { Access, Switch } = TrackingActionType;
const { Page, Site } = TrackingCategory;

/**
 * The factories return functions, so loading the module sends nothing. `accessPage('recents')`
 * gives a function that sends Access, Page and `recents` at each call.
 */
const accessPage = (name: string) => () => trackingManager.sendEvent(Access, Page, name);
const click = (category: TrackingCategory, place: string) => () => trackClick(category, place);
/**
 * Takes the full URL, so callers needn't shorten it themselves.
 */
const clickSite = (category: TrackingCategory, place: string) => (url: string) =>
  trackClick(category, place, { url: toPublicAddress(url) });

export const browserTracking = {
  accessPageBrowser: accessPage('browser'),
  clickBookmarkSiteOnBrowser: clickSite(TrackingCategory.BookmarkSite, 'on browser'),
  clickViewAllBookmarksOnBrowser: click(TrackingCategory.ViewAllBookmarks, 'on browser'),
  accessPageBookmarks: accessPage('bookmarks'),
  accessPageRecents: accessPage('recents'),
  clickViewAllRecentOnBrowser: click(TrackingCategory.ViewAllRecent, 'on browser'),
  clickRecentSiteOnBrowser: clickSite(TrackingCategory.RecentSite, 'on browser'),
  clickClearAllOnRecents: (address: string) =>
    trackClick(TrackingCategory.ClearAll, 'on recents', { address }),
  clickTopSiteOnBrowser: clickSite(TrackingCategory.TopSite, 'on browser'),
  // The parameter's name is also the key in the event, so renaming it would change the data that
  // is sent.
  switchActiveCategoryOnBrowser: (category_name: 'all' | 'dapps' | 'games') =>
    trackingManager.sendEvent(Switch, TrackingCategory.ActiveCategory, 'on browser', {
      action_properties: { category_name },
    }),

  clickWalletOnBrowser: click(TrackingCategory.Wallet, 'on browser'),
  accessPageConnectionManagement: accessPage('connection management'),
  // One entry serves both options: `network` is counted under Network and `wallet` under Wallet,
  // at the same place.
  clickOptionOnConnectionManagement: (kind: 'wallet' | 'network') =>
    trackClick(
      kind === 'network' ? TrackingCategory.Network : TrackingCategory.Wallet,
      'on connection management',
    ),
  accessPageSwitchWallet: accessPage('switch wallet'),
  // The checksum form gives an address one spelling, so the same wallet isn't counted twice
  // because of upper and lower case.
  clickWalletOnSwitchWallet: (address: string) =>
    trackClick(TrackingCategory.Wallet, 'on switch wallet', {
      selected_address: toChecksumAddress(address),
    }),
  accessPageSwitchNetwork: accessPage('switch network'),
  // Accepts a whole chain configuration, but sends just its name.
  clickNetworkOnSwitchNetwork: ({ chainName }: Pick<ChainConfig, 'chainName'>) =>
    trackClick(TrackingCategory.Network, 'on switch network', { selected_network: chainName }),

  clickTabIconOnBrowser: click(TrackingCategory.TabIcon, 'on browser'),
  accessPageTabManagement: accessPage('tab management'),
  clickRecentIconOnTabManagement: click(TrackingCategory.RecentIcon, 'on tab management'),
  clickClearAllOnTabManagement: (tab: 'tab-management' | 'recents') =>
    trackClick(TrackingCategory.ClearAll, 'on tab management', { tab }),
  clickDoneOnTabManagement: click(TrackingCategory.Done, 'on tab management'),
  accessPageRecentsOnTabManagement: accessPage('recents on tab management'),
  accessPageBookmarksOnTabManagement: accessPage('bookmarks on tab management'),
  clickAddOnTabManagement: click(TrackingCategory.Add, 'on tab management'),

  accessPopOverBrowserControl: () =>
    trackingManager.sendEvent(Access, TrackingCategory.PopOver, 'browser control'),
  clickBookmarkOnBrowserControl: clickSite(TrackingCategory.Bookmark, 'on browser control'),
  clickUndoBookmarkOnBrowserControl: clickSite(TrackingCategory.UndoBookmark, 'on browser control'),
  clickShareOnBrowserControl: clickSite(TrackingCategory.Share, 'on browser control'),

  accessSiteOnInputField: (url: string) =>
    trackingManager.sendEvent(Access, Site, 'on input field', {
      action_properties: { url: toPublicAddress(url) },
    }),
  /** Sends the text of a search, as encoded in the URL. Sends nothing for other URLs. */
  accessSiteGoogleSearch(url: string): void {
    // Takes what follows `search?q=` without decoding it and drops one final slash:
    // `two%20words&page=2/` becomes `two%20words&page=2`. Another URL gives `false` and an empty
    // search gives an empty string, and both end at the check below.
    const query = isSearchQuery(url) && url.split('search?q=')[1]?.replace(/\/$/, '');
    if (!query) return;
    trackingManager.sendEvent(Access, Site, 'Google Search', {
      action_properties: { query_string: query },
    });
  },
};
