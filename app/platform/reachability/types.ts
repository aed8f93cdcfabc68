/** Whether the internet can be reached. */
export interface Reachability {
  /** Nothing when the device can't tell. */
  getCurrent(): Promise<boolean | undefined>;
  /** Tells of every change. Returns what ends it. */
  subscribe(listener: (isReachable: boolean | undefined) => void): () => void;
}
