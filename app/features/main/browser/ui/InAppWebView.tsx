/*
 * Shows the page at the route's `uri`, or leaves the screen again if that isn't a valid HTTP URL.
 * `usePageLinks` supplies the callbacks that decide what the view loads and that receive the
 * page's messages. It shares the `view` ref with the error view, whose button reloads the page
 * through it.
 */
import { type RouteProp, useRoute } from '@react-navigation/native';
import { DOCUMENT_VIEWER_URL } from 'app/core/config/buildConfig';
import type { RootParams } from 'app/core/navigation/routes';
import { useNavigation } from 'app/core/navigation/useNavigation';
import { ScreenBox, View } from 'app/design-system';
import { HeaderBar } from 'app/design-system/header/HeaderBar';
import appLabels from 'app/design-system/labels/appLabels';
import { device } from 'app/platform/device';
import { WebView } from 'app/platform/webView';
import { isValidHttpUrl } from 'app/platform/webView/isValidHttpUrl';
import type { WebViewHandle } from 'app/platform/webView/types';
import { useEffect, useRef } from 'react';
import { toPageSource } from '../rules/toPageSource';
import { usePageLinks } from './page/usePageLinks';
import { WebError } from './page/WebError';
import { WebLoading } from './page/WebLoading';

/**
 * Defined outside the component, so the web view gets the same function on every render.
 */
const renderLoading = () => <WebLoading />;

/** One web page under a header, without tabs, an address bar or access to the wallet. */
export function InAppWebView() {
  const { uri, title } = useRoute<RouteProp<RootParams, 'WebView'>>().params;
  const navigation = useNavigation();
  const view = useRef<WebViewHandle>(null);
  const { shouldLoad, hearPage } = usePageLinks(view);
  // Used twice: it keeps the web view from being mounted with a rejected address, and it triggers
  // the effect that leaves the screen.
  const isValid = isValidHttpUrl(uri);

  // Showing a toast and navigating are side effects, so they wait until after the render. Until
  // the screen closes, a rejected address shows just the header.
  useEffect(() => {
    if (isValid) return;
    Toast.arise({ content: appLabels.webView.invalidUrl });
    navigation.goBack();
  }, [isValid, navigation]);

  return (
    <ScreenBox px="0" edges={['bottom']}>
      <HeaderBar title={title} isVisibleOnTop isShowHeaderLine />
      {isValid && (
        <View flex={1}>
          <WebView
            ref={view}
            uri={toPageSource(uri, {
              isAndroid: device.isAndroid,
              documentViewerUrl: DOCUMENT_VIEWER_URL,
            })}
            title={title}
            shouldLoad={shouldLoad}
            onMessage={hearPage}
            renderLoading={renderLoading}
            renderError={failure => (
              <WebError {...failure} onReload={() => view.current?.reload()} />
            )}
          />
        </View>
      )}
    </ScreenBox>
  );
}
