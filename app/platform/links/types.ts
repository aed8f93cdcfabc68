export interface Links {
  /** The link that started the app. */
  getInitialUrl(): Promise<string | undefined>;
  /** Calls `listener` with links that arrive while the app runs. Returns a function that unsubscribes it. */
  subscribe(listener: (url: string) => void): () => void;
  /** Rejects if no app on the device opens the link. */
  open(url: string): Promise<void>;
  /** Opens this app's page in the system's settings. */
  openSettings(): Promise<void>;
}
