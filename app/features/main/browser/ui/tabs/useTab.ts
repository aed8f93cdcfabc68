import { useAppSelector } from 'app/core/store/hooks';
import { useOwnerAddress } from 'app/wallets/ui/useWallets';
import { useMemo } from 'react';
import { type BrowserTab, TAB_LIMIT_PER_ACCOUNT } from '../../rules/tabs';
import { BrowserServices } from '../../state/BrowserServices';
import { browserSelectors } from '../../state/browserSlice';

/** The tab that is shown; none while the browser's home is. */
export const useActiveTab = (): string | null => useAppSelector(state => state.browser.activeTab);

/** What the tab can be asked to do, in the name of the current account. */
export function useBrowserApi(tabId: string): BrowserServices {
  const owner = useOwnerAddress();
  return useMemo(() => new BrowserServices(owner, tabId), [owner, tabId]);
}

/** Where the tab's page is. */
export const useNavigateState = (tabId: string) =>
  useAppSelector(({ browser }) =>
    browserSelectors.navigateState.selectById(browser.navigateState, tabId),
  );

/** The newest tab comes first. */
export const useTabIds = (): string[] => useAppSelector(({ browser }) => browser.tabList.ids);
export const useTabCount = (): number => useTabIds().length;
export const useTabItem = (tabId: string): BrowserTab | undefined =>
  useAppSelector(({ browser }) => browser.tabList.entities[tabId]);

/** Whether another tab would take the place of one that is open. */
export const usePreventNewTab = (): boolean => useTabCount() >= TAB_LIMIT_PER_ACCOUNT;
