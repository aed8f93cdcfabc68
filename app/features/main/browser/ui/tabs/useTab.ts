import { useAppSelector } from 'app/core/store/hooks';
import { useOwnerAddress } from 'app/wallets/ui/useWallets';
import { useMemo } from 'react';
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
