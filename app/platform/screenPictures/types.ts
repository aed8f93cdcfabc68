/** What the device makes of the screen: screenshots, recordings and its list of open apps. */
export interface ScreenPictures {
  /** Keeps what is shown out of them until the given function is called. */
  prevent(): () => void;
}
