/** "inactive" is a temporary state of iOS, such as during an incoming call or in the app switcher. */
export type AppStateStatus = 'active' | 'inactive' | 'background';

export interface AppState {
  getCurrent(): AppStateStatus;
  /** Calls `listener` on every change. Returns a function that unsubscribes it. */
  subscribe(listener: (status: AppStateStatus) => void): () => void;
}
