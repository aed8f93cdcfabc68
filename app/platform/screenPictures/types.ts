/** What the device makes of the screen: its list of open apps and, on Android, screenshots and recordings. */
export interface ScreenPictures {
  /** Keeps what is shown out of them until the given function is called. */
  prevent(): () => void;
}
