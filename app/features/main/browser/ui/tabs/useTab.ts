import { useAppSelector } from 'app/core/store/hooks';
import { useOwnerAddress } from 'app/wallets/ui/useWallets';
import { useMemo } from 'react';
import { type BrowserTab, TAB_LIMIT_PER_ACCOUNT } from '../../rules/tabs';
import { BrowserServices } from '../../state/BrowserServices';
import { browserSelectors } from '../../state/browserSlice';

/** The id of the tab in front. `null` while the browser's home is shown. */
export const useActiveTab = (): string | null => useAppSelector(state => state.browser.activeTab);

/** Controls a tab for the current account. */
export function useBrowserApi(tabId: string): BrowserServices {
  const owner = useOwnerAddress();
  return useMemo(() => new BrowserServices(owner, tabId), [owner, tabId]);
}

/** The state of the tab's page, such as its URL. */
export const useNavigateState = (tabId: string) =>
  useAppSelector(({ browser }) =>
    browserSelectors.navigateState.selectById(browser.navigateState, tabId),
  );

/** The newest tab comes first. */
export const useTabIds = (): string[] => useAppSelector(({ browser }) => browser.tabList.ids);
export const useTabCount = (): number => useTabIds().length;
export const useTabItem = (tabId: string): BrowserTab | undefined =>
  useAppSelector(({ browser }) => browser.tabList.entities[tabId]);

/**
 * Whether the button for a new tab is disabled, because the limit of open tabs is reached. Bookmarks and typed URLs can
 * still open a new tab, which then replaces the least recently active one.
 */
export const usePreventNewTab = (): boolean => useTabCount() >= TAB_LIMIT_PER_ACCOUNT;
