export interface Device {
  isAndroid: boolean;
  isIOS: boolean;
  /** "iOS", "Android" or the browser's system. */
  osName: string;
  osVersion: string;
  /** The app's id in the stores. */
  appId: string;
  /** The app's version, such as "1.0.0". */
  appVersion: string;
  buildNumber: string;
  /** Such as "Apple". */
  brand: string;
  model: string;
  name: string;
  /** Whether the screen reaches around a camera cut-out and has a home indicator (iPhones only). */
  hasNotch: boolean;
  /** Identifies this device to the servers. Stays the same between launches. */
  getUniqueId(): string;
}
