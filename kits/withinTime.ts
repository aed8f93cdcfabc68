/**
 * Runs a task, and aborts its signal after the time limit. Without one, phones wait forever for a lost response. They
 * lack `AbortSignal.timeout`.
 */
export async function withinTime<Result>(
  limitMs: number,
  task: (signal: AbortSignal) => Promise<Result>,
): Promise<Result> {
  const limit = new AbortController();
  const timer = setTimeout(() => limit.abort(), limitMs);
  try {
    return await task(limit.signal);
  } finally {
    clearTimeout(timer);
  }
}
