import { reachability } from 'app/platform/reachability';

/** A new connection takes a moment until it carries. */
const SETTLING_MS = 1000;

/** Calls each time the internet can be reached again. Returns what ends it. */
export function whenBackOnline(listener: () => void): () => void {
  let timer: ReturnType<typeof setTimeout> | undefined;
  const stop = reachability.subscribe(isReachable => {
    clearTimeout(timer);
    if (isReachable !== false) timer = setTimeout(listener, SETTLING_MS);
  });
  return () => {
    clearTimeout(timer);
    stop();
  };
}
