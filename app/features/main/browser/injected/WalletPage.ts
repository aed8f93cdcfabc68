/** The window of a page that is shown in the wallet. */
export type WalletPage = Window & {
  isInjected?: boolean;
  ethereum?: unknown;
  /** The page's channel to the app. */
  ReactNativeWebView?: { postMessage(text: string): void };
};
