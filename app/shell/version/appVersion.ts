import { device } from 'app/platform/device';

/** How the server names the app's platforms. */
export const VersionStatusPlatform = { IOS: 'mobile_ios', ANDROID: 'mobile_android' } as const;
export type VersionStatusPlatform =
  (typeof VersionStatusPlatform)[keyof typeof VersionStatusPlatform];

/** The app's version with a leading "v". */
export function getSemverVersion(version = device.appVersion): string {
  return version.startsWith('v') ? version : `v${version}`;
}

export const getVersionPlatform = (): VersionStatusPlatform =>
  device.isIOS ? VersionStatusPlatform.IOS : VersionStatusPlatform.ANDROID;
