type CrashEvent = { level?: string };
type CrashHint = { originalException?: unknown };

/** The messages of failed requests, of React Native's and of Expo's `fetch`. Phones use the second one. */
const FAILED_REQUEST = /Network request failed|^fetch failed: /;

/**
 * Decides whether a crash report leaves the device. Fatal ones always do. Of the others, only errors are sent, and no
 * failed requests. An exception in here must not lose a report.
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
