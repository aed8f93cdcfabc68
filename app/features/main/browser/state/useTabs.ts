import { useAppSelector } from 'app/core/store/hooks';
import { type BrowserTab, TAB_LIMIT_PER_ACCOUNT } from '../rules/tabs';
import { browserSelectors } from './browserSlice';

/** The newest tab comes first, here and in the list of them. */
export const useTabIds = (): string[] => useAppSelector(({ browser }) => browser.tabList.ids);
export const useTabList = (): BrowserTab[] =>
  useAppSelector(({ browser }) => browserSelectors.tab.selectAll(browser.tabList));
export const useTabCount = (): number => useTabIds().length;
export const useTabItem = (tabId: string): BrowserTab | undefined =>
  useAppSelector(({ browser }) => browser.tabList.entities[tabId]);

/** Whether another tab would take the place of one that is open. */
export const usePreventNewTab = (): boolean => useTabCount() >= TAB_LIMIT_PER_ACCOUNT;
