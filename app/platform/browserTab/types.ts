export interface BrowserTab {
  /** Starts that browser behind the scenes, where the system can, so that it opens at once later. */
  warmUp(): Promise<void>;
  /** Shows a web page over the app, in the system's own browser. */
  open(url: string): Promise<void>;
}
