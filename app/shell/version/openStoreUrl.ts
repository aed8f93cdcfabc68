import { APP_STORE_URL, PLAY_STORE_URL } from 'app/core/config/buildConfig';
import { safeOpenUrl } from 'app/core/links/safeOpenUrl';
import { device } from 'app/platform/device';

/** Opens the wallet's page in the device's app store. */
export const openStoreUrl = (): Promise<void> =>
  safeOpenUrl(device.isIOS ? APP_STORE_URL : PLAY_STORE_URL);
