/**
 * Lets a task take so long and no longer: then its signal is aborted. Phones lack `AbortSignal.timeout`, and
 * wait for a lost answer for ever.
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
