export interface KeyboardListeners {
  /** With its height. */
  onShown: (height: number) => void;
  onHidden?: () => void;
}
