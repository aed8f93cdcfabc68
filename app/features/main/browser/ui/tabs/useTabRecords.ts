/*
 * Turns the events of a tab's web view into updates of the store, the history and the screenshot.
 * A navigation change stores the page's state, the end of a load records the visit and may renew
 * the picture, and metadata adds a name and an icon. The latest page state is also kept in a ref,
 * so the handlers can compare with it without another render.
 */
import { store } from 'app/core/store/access';
import { isSameUrl } from 'app/platform/webView/isSameUrl';
import type { PageState } from 'app/platform/webView/types';
import { useEffect, useRef, useState } from 'react';
import { toNamedPage } from '../../rules/followPage';
import { REDIRECT_URLS } from '../../rules/knownSites';
import type { BrowserTab } from '../../rules/tabs';
import { isPageAddress, standardizedUri } from '../../rules/uris';
import { BrowserServices } from '../../state/BrowserServices';
import { browserActions } from '../../state/browserSlice';
import { browserTracking } from '../../state/browserTracking';
import { viewShotOffset } from '../../state/tabRegistries';
import { useBrowserApi } from './useTab';

/** How long a page takes to render after it has loaded. */
const PICTURE_DELAY_MS = 800;

/** Updates the stored tab, the history and the screenshot as the tab's page changes. */
export function useTabRecords(tab: BrowserTab) {
  const { tabId } = tab;
  const api = useBrowserApi(tabId);
  // The stored address is read only on the first render. After that, `onLoadEnd` alone changes the
  // source.
  const [source, setSource] = useState(tab.initialUri ?? '');
  const page = useRef<PageState>(undefined);
  const pictureTimer = useRef<ReturnType<typeof setTimeout>>(undefined);
  // The effect does nothing on mounting; its cleanup cancels a picture that is still due when the
  // tab's page is removed.
  useEffect(() => () => clearTimeout(pictureTimer.current), []);

  function onNavigationStateChange(state: PageState): void {
    const address = state.url.trim().toLowerCase();
    // Several changes can come for one address, such as a new title. Ignoring case and outer
    // spaces, only a different address is tracked, and the first one counts as different.
    if (address !== page.current?.url.trim().toLowerCase()) {
      browserTracking.accessSiteGoogleSearch(state.url);
    }
    page.current = state;
    store.dispatch(browserActions.setNavigateState({ ...state, tabId }));
    if (state.title !== tab.title) BrowserServices.updateTab({ tabId, title: state.title });
    // The lookup uses the trimmed address in lower case, so the keys must be written that way to
    // match.
    const target = REDIRECT_URLS[address];
    if (target) api.navigate(target);
  }

  function onLoadEnd(url: string): void {
    if (!isPageAddress(url)) return;
    api.upsertHistory({ id: url, url });
    // The picture is renewed for another page, and for a tab whose offset is missing or 0. The
    // same page reloaded at offset 300 keeps its picture. A new load restarts the delay: loads at
    // 0 and 500 ms give one picture, at 1300 ms.
    if (!isSameUrl(url, source) || !viewShotOffset.get(tabId)) {
      setSource(url);
      clearTimeout(pictureTimer.current);
      pictureTimer.current = setTimeout(takePicture, PICTURE_DELAY_MS);
    }
    // The visit is already in the history here, so a reload of the stored address skips only the
    // update of the tab.
    if (standardizedUri(url) === standardizedUri(tab.initialUri ?? '')) return;
    BrowserServices.updateTab({
      tabId,
      initialUri: url,
      title: page.current?.title,
      latestTimeActive: Date.now(),
    });
  }

  /** Takes a screenshot if the tab is in front. That of a hidden page would be empty. */
  function takePicture(): void {
    // Asked when the timer fires, because the user can change tabs during the delay.
    if (BrowserServices.activeTab() !== tabId) return;
    void api.takeScreenShot({ mandatory: true, latestOffset: viewShotOffset.get(tabId) });
  }

  /** Called when the page has posted its name and icon. */
  function onMetadataLoaded(url: string, { name, icon }: { name: string; icon?: string }): void {
    // Metadata can arrive after the tab has moved on. The current page then keeps its name, but
    // the history entry of the old address is still completed.
    if (page.current?.url === url) {
      const changes = toNamedPage(name);
      store.dispatch(browserActions.updateNavigateState({ id: tabId, changes }));
    }
    api.updateHistory({ id: url, url, name, logoUrl: icon, latestVisitTime: Date.now() });
  }

  return { source, onNavigationStateChange, onLoadEnd, onMetadataLoaded };
}
