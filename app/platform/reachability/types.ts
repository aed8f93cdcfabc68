export interface Reachability {
  /** `undefined` if the device can't tell. */
  getCurrent(): Promise<boolean | undefined>;
  /** Calls `listener` on every change. Returns a function that unsubscribes it. */
  subscribe(listener: (isReachable: boolean | undefined) => void): () => void;
}
