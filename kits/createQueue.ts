/** Runs tasks one after another in the order in which they were asked for. */
export function createQueue(): <Result>(task: () => Promise<Result>) => Promise<Result> {
  let last: Promise<unknown> = Promise.resolve();
  return task => {
    const result = last.then(task);
    // Without its value, which may be a secret.
    last = result.then(
      () => undefined,
      () => undefined,
    );
    return result;
  };
}
