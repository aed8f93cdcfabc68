/**
 * Images that the device takes of the screen: for the app switcher and, on Android, also screenshots and recordings.
 */
export interface ScreenPictures {
  /** Keeps the screen out of these images until the returned function is called. */
  prevent(): () => void;
}
