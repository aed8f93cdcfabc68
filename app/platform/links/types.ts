export interface Links {
  /** The link that started the app. */
  getInitialUrl(): Promise<string | undefined>;
  /** Tells of links that arrive while the app runs. Returns what ends it. */
  subscribe(listener: (url: string) => void): () => void;
  /** Rejects when nothing on the device opens the link. */
  open(url: string): Promise<void>;
  /** Opens this app's page in the system's settings. */
  openSettings(): Promise<void>;
}
