export interface KeyboardListeners {
  /** Called with the keyboard's height. */
  onShown: (height: number) => void;
  onHidden?: () => void;
}
