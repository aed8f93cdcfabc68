/** The platform's own count of the screens that people see. */
export interface ScreenViews {
  /** Whether the person lets themselves be counted. iPhones ask, once; elsewhere it needs no asking. */
  requestPermission(): Promise<boolean>;
  setEnabled(isEnabled: boolean): void;
  record(screenName: string): void;
}
