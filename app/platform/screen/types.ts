export interface Size {
  width: number;
  height: number;
}

export interface ScreenSizes {
  /** The part of the screen that the app fills. */
  window: Size;
  screen: Size;
}

export interface Screen {
  getSizes(): ScreenSizes;
  /** Calls `listener` on every change of either size. Returns a function that unsubscribes it. */
  subscribe(listener: (sizes: ScreenSizes) => void): () => void;
}
