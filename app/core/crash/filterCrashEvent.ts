type CrashEvent = { level?: string };
type CrashHint = { originalException?: unknown };

/** What React Native's and Expo's `fetch` say: phones have the second one. */
const FAILED_REQUEST = /Network request failed|^fetch failed: /;

/**
 * Decides on a crash report before it leaves the device: fatal ones always go, of the rest only
 * errors that aren't a failed request. A failure in here must not lose a report.
 */
export function filterCrashEvent<Event extends CrashEvent>(
  event: Event,
  hint: CrashHint,
): Event | null {
  if (event.level === 'fatal') return event;
  try {
    const message = messageOf(hint.originalException);
    const isReported = event.level === 'error' && !FAILED_REQUEST.test(message);
    return isReported ? event : null;
  } catch {
    return event;
  }
}

function messageOf(cause: unknown): string {
  const isObject = typeof cause === 'object' && cause !== null;
  return (isObject ? (cause as Error).message : cause) as string;
}
