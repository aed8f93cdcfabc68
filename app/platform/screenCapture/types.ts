export interface ScreenCapture {
  /**
   * Hides the screen in the app switcher and, on Android, in screenshots and recordings. Returns a function that ends
   * this.
   */
  prevent(): () => void;
}
