/** Lets a few tasks of each key be under way at once. The others wait for their turn. */
export function createLanes(limit: number) {
  const lanes = new Map<string, { running: number; waiting: (() => void)[] }>();

  return async <Result>(key: string, task: () => Promise<Result>): Promise<Result> => {
    const lane = lanes.get(key) ?? { running: 0, waiting: [] };
    lanes.set(key, lane);
    if (lane.running < limit) lane.running += 1;
    else await new Promise<void>(resolve => lane.waiting.push(resolve));
    try {
      return await task();
    } finally {
      const next = lane.waiting.shift();
      if (next) next();
      else lane.running -= 1;
      if (lane.running === 0) lanes.delete(key);
    }
  };
}
