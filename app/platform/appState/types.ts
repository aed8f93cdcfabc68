/** "inactive" is iOS's state in passing: a call comes in, or the app switcher is open. */
export type AppStateStatus = 'active' | 'inactive' | 'background';

export interface AppState {
  getCurrent(): AppStateStatus;
  /** Tells of every change. Returns what ends it. */
  subscribe(listener: (status: AppStateStatus) => void): () => void;
}
