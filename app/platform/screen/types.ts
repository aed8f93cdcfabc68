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
  /** Tells of every change of either size. Returns what ends it. */
  subscribe(listener: (sizes: ScreenSizes) => void): () => void;
}
