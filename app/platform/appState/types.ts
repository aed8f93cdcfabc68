/** "inactive" is iOS's state in passing: a call comes in, or the app switcher is open. */
export type AppStateStatus = 'active' | 'inactive' | 'background';

export interface AppState {
  getCurrent(): AppStateStatus;
  /** Tells of every change. Returns what ends it. */
  subscribe(listener: (status: AppStateStatus) => void): () => void;
  /** Tells when a dialog of the system or of a web page has gone that lay over the app. Only Android says so. */
  onUncovered(listener: () => void): () => void;
}
