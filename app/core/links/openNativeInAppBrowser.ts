import { browserTab } from 'app/platform/browserTab';

/** Shows a web page in the system's own browser, over the app. Never rejects. */
export async function openNativeInAppBrowser(url: string): Promise<void> {
  try {
    await browserTab.open(url);
  } catch (error) {
    Log.error('openNativeInAppBrowser', error);
  }
}
