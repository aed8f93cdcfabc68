import { useScreenDimensions } from 'app/core/app/useAppDimensions';
import type { LittleBrowserRequest } from 'app/core/links/LittleBrowser';
import { navigationRef } from 'app/core/navigation/rootNavigate';
import { ReanimatedView, View } from 'app/design-system';
import { Announced } from 'app/design-system/base/Announced';
import { useLatestHandler } from 'app/design-system/base/hooks';
import appLabels from 'app/design-system/labels/appLabels';
import { addOpenLayer, LITTLE_BROWSER, useIsCovered } from 'app/design-system/sheet/openLayers';
import { device } from 'app/platform/device';
import { useModality } from 'app/platform/modality';
import type { PageState, WebViewHandle } from 'app/platform/webView/types';
import { memo, useEffect, useEffectEvent, useRef, useState } from 'react';
import { type HostInstance, StyleSheet, type ViewStyle } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { type FollowedPage, followPage, toNamedPage } from '../../rules/followPage';
import { isPageAddress } from '../../rules/uris';
import { Browser } from '../../state/Browser';
import { ExplorerWebView } from '../page/ExplorerWebView';
import { WebCore } from '../page/WebCore';
import { MenuContextOverlay } from '../spotlight/MenuContextOverlay';
import { useSetSpotlightContextMenu } from '../spotlight/useSpotlightMenu';
import { LittleBrowserBottomBar } from './LittleBrowserBottomBar';
import { LittleBrowserTopBar } from './LittleBrowserTopBar';
import { useSheetMotion } from './useSheetMotion';

const LEAST_INSET = 32;
/** In a browser, the Tab key would still reach a page that is only transparent. */
const OUT_OF_REACH = { visibility: 'hidden' } as ViewStyle;

const NO_PAGE: FollowedPage = {
  url: '',
  title: '',
  loading: false,
  canGoBack: false,
  canGoForward: false,
  isDisplayed: false,
};

/** A sheet with a web page, which slides up over any screen. */
export const LittleBrowserSheet = memo(function LittleBrowserSheet({
  request,
}: {
  request: LittleBrowserRequest;
}) {
  const { initialUri, minimizeable = false, sessionRequired = false } = request;
  const insets = useSafeAreaInsets();
  const topInset = Math.max(insets.top, LEAST_INSET);
  const height = useScreenDimensions().height - topInset;
  const view = useRef<WebViewHandle>(null);
  const [page, setPage] = useState(NO_PAGE);
  const { isMinimized, isPageHidden, isShielded, maximize, minimize, close, styles } =
    useSheetMotion(topInset, height);
  const lastAsked = useRef('');
  const show = useEffectEvent(() => {
    // The web view loads `initialUri` only when it changes. If the user has left that URL, a new request for it has to
    // be loaded here.
    if (lastAsked.current === initialUri && page.url !== initialUri) view.current?.load(initialUri);
    lastAsked.current = initialUri;
    maximize();
  });
  // Opens a minimised sheet again, also when a link beside it leads to the same URL.
  // biome-ignore lint/correctness/useExhaustiveDependencies: Each request counts, even for the same page.
  useEffect(() => show(), [request]);
  const layer = useRef<HostInstance>(null);
  const leave = useLatestHandler(() => {
    if (device.isAndroid && page.canGoBack) view.current?.goBack();
    else close();
  });
  useModality(layer, leave, !isPageHidden);
  // Closes the page menu together with the sheet. The Browser tab shares the menu's state, and would show its own menu
  // open.
  const showMenu = useSetSpotlightContextMenu();
  useEffect(() => () => showMenu(false), [showMenu]);
  useEffect(() => (isPageHidden ? undefined : addOpenLayer(LITTLE_BROWSER)), [isPageHidden]);
  const isCovered = useIsCovered(LITTLE_BROWSER);
  useNextScreen(() => {
    if (isPageHidden) return;
    if (minimizeable) minimize();
    else close();
  });

  const web = {
    ref: view,
    uri: initialUri,
    title: page.title || appLabels.littleBrowser.name,
    showProgressBar: true,
    onNavigationStateChange: (told: PageState) => setPage(last => followPage(last, told)),
    onLoadEnd(url: string) {
      if (isPageAddress(url)) Browser.addToHistory({ id: url, url });
    },
    onMetadataLoaded(url: string, { name, icon }: { name: string; icon?: string }) {
      setPage(last => (last.url === url ? { ...last, ...toNamedPage(name) } : last));
      Browser.updateHistory({
        id: url,
        url,
        name,
        logoUrl: icon,
        latestVisitTime: Date.now(),
      });
    },
  };
  return (
    <View
      ref={layer}
      role="dialog"
      aria-modal={!isPageHidden}
      // Keeps screen readers inside, like `ModalLayer`. iPhones need `accessibilityViewIsModal`, since there is no
      // `WindowLayer` here.
      accessibilityViewIsModal={!isPageHidden}
      importantForAccessibility={isCovered ? 'no-hide-descendants' : 'auto'}
      collapsable={false}
      aria-label={appLabels.littleBrowser.name}
      tabIndex={-1}
      style={layout.layer}
    >
      <Announced content={!isPageHidden && appLabels.littleBrowser.name} />
      <ReanimatedView
        position="absolute"
        top={0}
        left={0}
        right={0}
        height={topInset}
        backgroundColor="background-default"
        style={styles.band}
      />
      <ReanimatedView
        position="absolute"
        top={topInset}
        left={0}
        right={0}
        height={height}
        backgroundColor="background-default"
        borderTopWidth={1}
        borderColor={isMinimized ? 'border-default' : 'background-default'}
        style={styles.sheet}
      >
        <ReanimatedView style={styles.header}>
          <LittleBrowserTopBar
            page={page}
            isMinimized={isMinimized}
            sessionRequired={sessionRequired}
            onClose={close}
            onMaximize={maximize}
          />
        </ReanimatedView>
        <ReanimatedView
          flex={1}
          aria-hidden={isPageHidden}
          style={[styles.content, isPageHidden && OUT_OF_REACH]}
        >
          <View flex={1}>
            {sessionRequired ? (
              <ExplorerWebView {...web} shownUrl={page.url || initialUri} onBlocked={close} />
            ) : (
              <WebCore {...web} />
            )}
            <MenuContextOverlay />
          </View>
          <LittleBrowserBottomBar
            page={page}
            view={view}
            onMinimize={minimizeable ? minimize : undefined}
            onClose={close}
          />
          <View height={Math.max(insets.bottom, LEAST_INSET)} />
        </ReanimatedView>
      </ReanimatedView>
      {isShielded && <View collapsable={false} style={layout.shield} />}
    </View>
  );
});

const layout = StyleSheet.create({
  /** Lets touches through to the screen around a minimised sheet. */
  layer: {
    ...StyleSheet.absoluteFill,
    pointerEvents: 'box-none',
    outlineStyle: 'solid',
    outlineWidth: 0,
  },
  /** Without `userSelect`, a double click in a browser would select the text below. */
  shield: { ...StyleSheet.absoluteFill, userSelect: 'none' },
});

/** Calls `onNext` when another screen is shown, such as one that the page has opened. The sheet would cover it. */
function useNextScreen(onNext: () => void) {
  const tell = useEffectEvent(onNext);
  useEffect(() => {
    const getScreen = () => navigationRef.getCurrentRoute()?.key;
    let last = getScreen();
    return navigationRef.addListener('state', () => {
      const next = getScreen();
      if (next !== last) tell();
      last = next;
    });
  }, []);
}
