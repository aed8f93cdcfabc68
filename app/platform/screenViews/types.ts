/** Analytics of the screens that users open. */
export interface ScreenViews {
  /** Whether the user allows screen views to be recorded. Where the system requires a prompt, it is shown once. */
  requestPermission(): Promise<boolean>;
  setEnabled(isEnabled: boolean): void;
  record(screenName: string): void;
}
