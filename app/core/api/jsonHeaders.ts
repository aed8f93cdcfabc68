/**
 * Changes the given headers in place and replaces any `Accept` and `Content-Type` already set.
 */
export function setJsonHeaders(headers: Headers): void {
  headers.set('Accept', 'application/json');
  headers.set('Content-Type', 'application/json');
}
