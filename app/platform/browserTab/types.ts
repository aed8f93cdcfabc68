export interface BrowserTab {
  /** Shows a web page over the app, in the system's own browser. */
  open(url: string): Promise<void>;
}
