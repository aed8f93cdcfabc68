import {
  ACCESS_CONTROL,
  ACCESSIBLE,
  type BIOMETRY_TYPE,
  getGenericPassword,
  getSupportedBiometryType,
  resetGenericPassword,
  SECURITY_LEVEL,
  setGenericPassword,
} from 'react-native-keychain';
import type { BiometryType, CredentialOptions, Credentials } from './types';

const biometryTypes: Record<`${BIOMETRY_TYPE}`, BiometryType> = {
  TouchID: 'TouchID',
  FaceID: 'FaceID',
  OpticID: 'FaceID',
  Fingerprint: 'Fingerprint',
  Face: 'Face',
  Iris: 'Face',
};

const toGuard = ({ prompt }: CredentialOptions = {}) =>
  prompt && {
    accessControl: ACCESS_CONTROL.BIOMETRY_ANY_OR_DEVICE_PASSCODE,
    authenticationPrompt: prompt,
  };

export const credentials: Credentials = {
  async get(service, options) {
    const found = await getGenericPassword({ service, ...toGuard(options) });
    return found ? { account: found.username, text: found.password } : undefined;
  },
  async set(service, { account, text }, options) {
    const saved = await setGenericPassword(account, text, {
      service,
      accessible: ACCESSIBLE.WHEN_UNLOCKED_THIS_DEVICE_ONLY,
      securityLevel: SECURITY_LEVEL.SECURE_SOFTWARE,
      ...toGuard(options),
    });
    if (!saved) throw new Error(`The credential "${service}" could not be saved`);
  },
  async remove(service) {
    await resetGenericPassword({ service });
  },
  async getBiometryType() {
    const type = await getSupportedBiometryType();
    return type ? biometryTypes[type] : undefined;
  },
};
