/**
 * Returns the promise's result. After the limit, it returns `undefined`, or what `onLate` returns or throws, and the
 * work goes on. To abort the work, use `withinTime`.
 */
export async function waitAtMost<Result, Late = undefined>(
  limitMs: number,
  promise: Promise<Result>,
  onLate?: () => Late,
): Promise<Result | Late> {
  let timer: ReturnType<typeof setTimeout> | undefined;
  const late = new Promise<void>(resolve => {
    timer = setTimeout(resolve, limitMs);
  }).then(onLate);
  try {
    return await Promise.race([promise, late]);
  } finally {
    clearTimeout(timer);
  }
}
