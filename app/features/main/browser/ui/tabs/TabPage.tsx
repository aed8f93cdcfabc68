/*
 * Hosts the web page of one tab and connects it with the rest of the browser. Events of the web
 * view go to `useTabRecords`, which updates the store and the history, while scrolling goes to the
 * shared motion values. The web view's handle and the view for screenshots are kept in registries
 * under the tab's id, where code outside the component tree can reach them. Explorer unmounts this
 * component when the tab is offloaded, so its state starts afresh when the tab is shown again.
 */
import { ReanimatedView, View } from 'app/design-system';
import appLabels from 'app/design-system/labels/appLabels';
import { DOUBLE_TAP_MS } from 'app/design-system/time/waiting';
import { device } from 'app/platform/device';
import type { WebViewHandle } from 'app/platform/webView/types';
import { useCallback, useEffect, useRef, useState } from 'react';
import type { HostInstance } from 'react-native';
import { FadeInDown, type SharedValue } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { BrowserTab } from '../../rules/tabs';
import { extractHostName, isPageAddress } from '../../rules/uris';
import { BrowserServices } from '../../state/BrowserServices';
import { tabHandleRegistry, viewShotOffset, viewShotRegistry } from '../../state/tabRegistries';
import { ExplorerWebView } from '../page/ExplorerWebView';
import { HideableView } from '../page/HideableView';
import { WebError } from '../page/WebError';
import { BackHandler } from './BackHandler';
import { useNavigateState } from './useTab';
import { useTabRecords } from './useTabRecords';

/** Values that the pages and the address bar share. */
export interface PageMotion {
  /** The scroll position of the page that was scrolled last, in points. */
  contentOffsetY: SharedValue<number>;
  /** How far the address bar is moved. */
  translateY: SharedValue<number>;
}

interface TabPageProps extends PageMotion {
  tab: BrowserTab;
  isActive: boolean;
}

/** Loads a tab's page when the tab is first shown, and keeps it loaded but hidden while another tab is shown. */
export function TabPage({ tab, isActive, contentOffsetY, translateY }: TabPageProps) {
  const { tabId } = tab;
  const [wasShown, setWasShown] = useState(isActive);
  // Setting the state while rendering makes React render again before it shows anything, so no
  // empty frame comes first. The flag is never set back, which is what keeps the page loaded
  // behind other tabs.
  if (isActive && !wasShown) setWasShown(true);
  // The second tap of a double tap that has opened the tab would hit its page.
  const [isTouchable, setTouchable] = useState(false);
  useEffect(() => {
    // `setTimeout` passes its third argument on, so this calls `setTouchable(true)`.
    const timer = setTimeout(setTouchable, DOUBLE_TAP_MS, true);
    return () => clearTimeout(timer);
  }, []);
  const { top } = useSafeAreaInsets();
  const page = useNavigateState(tabId);
  const { source, onNavigationStateChange, onLoadEnd, onMetadataLoaded } = useTabRecords(tab);

  // The view has `collapsable={false}`, because Android may otherwise flatten it away and leave
  // nothing to picture.
  const view = useRef<HostInstance>(null);
  // A tab that starts hidden has no view yet. `wasShown` is a dependency so that the view is
  // registered once it is rendered.
  useEffect(() => {
    if (!wasShown) return;
    viewShotRegistry.set(tabId, view);
    return () => void viewShotRegistry.delete(tabId);
  }, [wasShown, tabId]);
  // React calls this with the handle on mounting and with `null` on unmounting. A new function at
  // each render would make it do both each time, so the identity has to stay.
  const keepHandle = useCallback(
    (handle: WebViewHandle | null) => {
      if (handle) tabHandleRegistry.set(tabId, handle);
      else tabHandleRegistry.delete(tabId);
    },
    [tabId],
  );
  // Closes the tab when its page has nothing to go back to, and also while no state of the page is
  // stored yet.
  const goBack = () => {
    if (page?.canGoBack) tabHandleRegistry.get(tabId)?.goBack();
    else BrowserServices.close(tabId);
  };

  if (!wasShown) return null;
  return (
    <HideableView isHidden={!isActive} position="absolute" top={0} right={0} bottom={0} left={0}>
      <ReanimatedView
        flex={1}
        backgroundColor="background-default"
        entering={FadeInDown}
        style={{ paddingTop: top, pointerEvents: isTouchable ? 'auto' : 'none' }}
      >
        <View ref={view} flex={1} collapsable={false}>
          {isPageAddress(source) ? (
            <ExplorerWebView
              ref={keepHandle}
              uri={source}
              title={tab.title || extractHostName(source)}
              shownUrl={page?.url ?? source}
              showProgressBar
              onNavigationStateChange={onNavigationStateChange}
              onLoadEnd={url => {
                // The address bar returns to its place after a load, however far scrolling had
                // moved it.
                translateY.value = 0;
                onLoadEnd(url);
              }}
              onMetadataLoaded={onMetadataLoaded}
              onScroll={y => {
                // The first value is shared by all pages and holds the latest scroll. The second
                // is kept for each tab, and later helps to decide whether a new screenshot is
                // needed.
                contentOffsetY.value = y;
                viewShotOffset.set(tabId, y);
              }}
              onBlocked={() => BrowserServices.close(tabId)}
            />
          ) : (
            <WebError description={appLabels.webView.invalidUrl} />
          )}
        </View>
        {device.isAndroid && isActive && <BackHandler onBackPress={goBack} />}
      </ReanimatedView>
    </HideableView>
  );
}
