import { type RouteProp, useRoute } from '@react-navigation/native';
import { DOCUMENT_VIEWER_URL } from 'app/core/config/buildConfig';
import type { RootParams } from 'app/core/navigation/routes';
import { useNavigation } from 'app/core/navigation/useNavigation';
import { ScreenBox, View } from 'app/design-system';
import { HeaderBar } from 'app/design-system/header/HeaderBar';
import appLabels from 'app/design-system/labels/appLabels';
import { CircleIndicator } from 'app/design-system/shimmer/CircleIndicator';
import { device } from 'app/platform/device';
import { WebView } from 'app/platform/webView';
import { isValidHttpUrl } from 'app/platform/webView/isValidHttpUrl';
import { useEffect, useState } from 'react';
import { toPageSource } from '../rules/toPageSource';
import { webviewOnShouldStartLoadWithRequest } from './webviewOnShouldStartLoadWithRequest';

const filterLoad = (url: string) => webviewOnShouldStartLoadWithRequest({ url });

/** One web page under a header, without tabs, an address bar or a wallet. */
export function InAppWebView() {
  const { uri, title } = useRoute<RouteProp<RootParams, 'WebView'>>().params;
  const navigation = useNavigation();
  const [isLoaded, setLoaded] = useState(false);
  const isValid = isValidHttpUrl(uri);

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
            uri={toPageSource(uri, {
              isAndroid: device.isAndroid,
              documentViewerUrl: DOCUMENT_VIEWER_URL,
            })}
            title={title}
            shouldLoad={filterLoad}
            onLoadEnd={() => setLoaded(true)}
          />
          {!isLoaded && (
            <View
              position="absolute"
              top={0}
              right={0}
              bottom={0}
              left={0}
              alignItems="center"
              justifyContent="center"
            >
              <CircleIndicator size={25} />
            </View>
          )}
        </View>
      )}
    </ScreenBox>
  );
}
