import { APP_STORE_URL, PLAY_STORE_URL } from 'app/core/config/buildConfig';
import appLabels from 'app/design-system/labels/appLabels';
import { useSorrel } from 'app/design-system/theme/useSorrel';
import { requestInteractions, whenIdle } from 'app/design-system/time/waiting';
import { browserTab } from 'app/platform/browserTab';
import type { PageLook } from 'app/platform/browserTab/types';
import { device } from 'app/platform/device';
import { links } from 'app/platform/links';
import { isValidHttpUrl } from 'app/platform/webView/isValidHttpUrl';
import { useEffect } from 'react';
import { INTERNAL_DEEPLINK_PREFIX } from './linkPrefixes';

// These functions never reject. If nothing on the device can open a link, they log the error.

/**
 * Opens a URL with the system, maybe in another app. It doesn't ask first whether any app can open the URL: phones say
 * no for every URL scheme that this app hasn't declared.
 */
export async function safeOpenUrl(url: string): Promise<void> {
  try {
    await links.open(url);
  } catch (error) {
    Log.error('safeOpenUrl', error);
  }
}

/**
 * Opens one of the wallet's own deep links through the system, as if another app had sent it. So it waits while the
 * wallet is locked.
 */
export const openInternalLink = (path: string, prefix = INTERNAL_DEEPLINK_PREFIX): Promise<void> =>
  safeOpenUrl(`${prefix}${path}`);

/** Shows a web page in a new tab of the wallet's browser, or in `LittleBrowser` if the account has no Browser tab. */
export async function openInAppBrowser(url: string): Promise<void> {
  await new Promise<void>(resolve => requestInteractions(resolve, 0));
  await openInternalLink(`in_app_browser?url=${encodeURIComponent(url)}`);
}

/** Opens a link that a server has sent: web pages in the wallet's browser, all other links with the system. */
export async function safeHandleURL(url: string): Promise<void> {
  if (!URL.canParse(url)) {
    Log.error('handleURL error', url);
    return;
  }
  await (isValidHttpUrl(url) ? openInAppBrowser(url) : safeOpenUrl(url));
}

/**
 * Shows a web page over the app, in the browser that the system provides for this: Custom Tabs on Android,
 * `SFSafariViewController` on iPhones.
 */
export async function openNativeInAppBrowser(url: string, look?: PageLook): Promise<void> {
  try {
    await browserTab.open(url, look);
  } catch (error) {
    // Every iPhone has such a browser. There, an error means that a page is already open in it.
    if (!device.isIOS) Toast.arise({ content: appLabels.webView.notSupported, intent: 'danger' });
    Log.error('openNativeInAppBrowser', error);
  }
}

/**
 * Like `openNativeInAppBrowser`, but for the pages on which users buy crypto: with the page's title, a close button and
 * the theme's colours.
 */
export function useOpenInAppBrowser(): (url: string) => Promise<void> {
  const { colors } = useSorrel();
  return url =>
    openNativeInAppBrowser(url, {
      showTitle: true,
      dismissButtonStyle: 'close',
      // On iPhones, the title and the close button would disappear together with the bars.
      enableBarCollapsing: device.isAndroid,
      toolbarColor: colors['background-default'],
      secondaryToolbarColor: colors['background-default'],
      controlsColor: colors['icon-default'],
    });
}

/** Prepares the system's in-app browser, so that pages open in it faster. */
export function useWarmBrowserTab(): void {
  useEffect(() => {
    whenIdle()
      .then(() => browserTab.warmUp())
      .catch(error => Log.error('Warm up in-app browser error', error));
  }, []);
}

/** Opens the wallet's page in the device's app store. */
export const openStoreUrl = (): Promise<void> =>
  safeOpenUrl(device.isIOS ? APP_STORE_URL : PLAY_STORE_URL);
