/** Settles like the first promise to settle, or resolves with nothing after the time-out. */
export async function timeOutAsync<Result>(
  promises: Promise<Result>[],
  onTimeOut?: () => void,
  { timeOut = 10_000 } = {},
): Promise<Result | undefined> {
  let timer: ReturnType<typeof setTimeout> | undefined;
  const late = new Promise<undefined>(resolve => {
    timer = setTimeout(() => {
      onTimeOut?.();
      resolve(undefined);
    }, timeOut);
  });
  try {
    return await Promise.race([...promises, late]);
  } finally {
    clearTimeout(timer);
  }
}
