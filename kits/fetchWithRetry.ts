import { timeSince } from './timeSince';

/** A closed connection fails sooner than this. After a later failure, a second try would only prolong the wait. */
export const RETRY_LIMIT_MS = 5000;

/**
 * Like `fetch`, but sends the request once more if it fails without a response within 5 seconds. When the user returns
 * to the app, an iPhone may use a connection that is already closed. iOS itself repeats only GET requests.
 *
 * The first request may have arrived nevertheless, so use this only for requests that may arrive twice.
 */
export async function fetchWithRetry(url: string, request: RequestInit): Promise<Response> {
  const start = Date.now();
  try {
    return await fetch(url, request);
  } catch (error) {
    if (timeSince(start) >= RETRY_LIMIT_MS) throw error;
    return fetch(url, request);
  }
}
