import { credentials } from 'app/platform/credentials';

/** Whether the device has a sensor that is ready to use. */
export const isBiometricSupported = async (): Promise<boolean> =>
  (await credentials.getBiometryType()) !== undefined;
