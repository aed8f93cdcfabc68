export interface PreviousApp {
  /** Shows the app from which the user came here. Where the system alone can do that, nothing happens. */
  show(): Promise<void>;
}
