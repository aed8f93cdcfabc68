export interface PreviousApp {
  /** Returns to the app from which the user came. Does nothing where only the system can do that. */
  show(): Promise<void>;
}
