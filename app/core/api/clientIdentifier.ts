import { device } from 'app/platform/device';

/** Tells the server which app asks. The feature flags are enciphered for it. */
export const CLIENT_IDENTIFIER = `VevezeRazodo/${device.osName.toLowerCase()}/${device.appVersion}`;
