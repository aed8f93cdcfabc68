import { reachability } from 'app/platform/reachability';

/** A new connection needs a moment until it works. */
const SETTLING_MS = 1000;

/** Calls `listener` each time the internet is reachable again. Returns a function that unsubscribes it. */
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
