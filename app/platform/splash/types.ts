export interface SplashHideOptions {
  fade?: boolean;
  /** In milliseconds; a fade takes at least 220. */
  duration?: number;
}

export interface Splash {
  /** Keeps the splash screen until `hide`. Call this while the app's script loads: later is too late. */
  preventAutoHide(): void;
  /** Resolves once the splash is gone. */
  hide(options?: SplashHideOptions): Promise<void>;
}
