import { useAppSelector } from 'app/core/store/hooks';
import { ReanimatedView, View } from 'app/design-system';
import { useForwardRef } from 'app/design-system/base/hooks';
import appLabels from 'app/design-system/labels/appLabels';
import { WebView } from 'app/platform/webView';
import type { PageMessage, WebViewHandle, WebViewProps } from 'app/platform/webView/types';
import { useEffect, useRef, useState } from 'react';
import { FadeIn, useSharedValue } from 'react-native-reanimated';
import { SCRIPTS } from '../../injected/pageScripts';
import { isRestrictedSite } from '../../rules/knownSites';
import { readPageMessage, WebCoreMessageType } from '../../rules/pageMessages';
import { BrowserServices } from '../../state/BrowserServices';
import { RestrictedDAppWarning } from '../notices/RestrictedDAppWarning';
import type { PageRequest } from './answerPage';
import { HideableView } from './HideableView';
import { ProgressBar } from './ProgressBar';
import { usePageLinks } from './usePageLinks';
import { WebError } from './WebError';
import { WebLoading } from './WebLoading';

/** A page often changes its title and its icon right after it has loaded. */
const METADATA_DELAY_MS = 500;
const WARNING_FADE_MS = 280;

const renderLoading = () => <WebLoading />;

export interface WebCoreProps
  extends Pick<
    WebViewProps,
    | 'ref'
    | 'uri'
    | 'title'
    | 'startScript'
    | 'onLoadStart'
    | 'onLoadProgress'
    | 'onLoadEnd'
    | 'onNavigationStateChange'
    | 'onScroll'
  > {
  showProgressBar?: boolean;
  /** Called when the page sends a request to the wallet. */
  onRequest?: (url: string, request: PageRequest) => void;
  /** Called when the page has posted its name and icon, even if they aren't stored. */
  onMetadataLoaded?: (url: string, metadata: { name: string; icon?: string }) => void;
}

/**
 * The web view that tabs and the little browser share. It covers restricted sites, and stores the names and icons of
 * pages.
 */
export function WebCore({
  ref,
  showProgressBar = false,
  onLoadProgress,
  onNavigationStateChange,
  onRequest,
  onMetadataLoaded,
  ...props
}: WebCoreProps) {
  const view = useForwardRef<WebViewHandle>(ref);
  const restrictedHosts = useAppSelector(state => state.app.restrictedDApps);
  const [shownUrl, setShownUrl] = useState(props.uri);
  const isRestricted = isRestrictedSite(shownUrl, restrictedHosts);
  const progress = useSharedValue(0);
  const metadataTimer = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(metadataTimer.current), []);

  const { shouldLoad, hearPage } = usePageLinks(view);
  const handleMessage = (message: PageMessage) => {
    if (isRestricted || isRestrictedSite(message.url, restrictedHosts)) return;
    if (hearPage(message)) return;
    const { url } = message;
    const told = readPageMessage(message);
    if (told?.type === WebCoreMessageType.JsonRpcRequest) {
      onRequest?.(url, told.payload);
    } else if (told) {
      const { name, icon } = told.payload;
      // Not the URL in the message: that is only the page's claim.
      BrowserServices.addOrUpdateMetadata({ id: url, url, name, logoUrl: icon });
      onMetadataLoaded?.(url, { name, icon });
    }
  };

  return (
    <View flex={1}>
      <HideableView isHidden={isRestricted} flex={1}>
        <WebView
          ref={view}
          {...props}
          isBrowserPage
          shouldLoad={shouldLoad}
          renderLoading={renderLoading}
          renderError={failure => <WebError {...failure} onReload={() => view.current?.reload()} />}
          onLoadProgress={loaded => {
            progress.value = loaded;
            onLoadProgress?.(loaded);
          }}
          onNavigationStateChange={state => {
            // The restricted page is still there until the next page has loaded, and stays if that load fails.
            const isGone =
              !state.loading && !isRestrictedSite(state.previousUrl ?? '', restrictedHosts);
            if (!isRestricted || isGone) setShownUrl(state.url);
            onNavigationStateChange?.(
              isRestrictedSite(state.url, restrictedHosts)
                ? { ...state, title: appLabels.restrictedDApps.pageTitle, loading: false }
                : state,
            );
            clearTimeout(metadataTimer.current);
            metadataTimer.current = setTimeout(
              () => view.current?.injectJavaScript(SCRIPTS.FetchMetadata),
              METADATA_DELAY_MS,
            );
          }}
          onMessage={handleMessage}
        />
        {showProgressBar && <ProgressBar progress={progress} />}
      </HideableView>
      {isRestricted && (
        <ReanimatedView
          position="absolute"
          top={0}
          right={0}
          bottom={0}
          left={0}
          backgroundColor="background-default"
          entering={FadeIn.duration(WARNING_FADE_MS)}
        >
          <RestrictedDAppWarning />
        </ReanimatedView>
      )}
    </View>
  );
}
