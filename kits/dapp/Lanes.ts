interface Lane {
  running: number;
  waiting: { start: () => void; refuse: (reason: Error) => void }[];
}

/** Lets a few tasks of each key be under way at once. The others wait for their turn. */
export class Lanes {
  readonly #limit: number;
  readonly #lanes = new Map<string, Lane>();

  constructor(limit: number) {
    this.#limit = limit;
  }

  async run<Result>(key: string, task: () => Promise<Result>): Promise<Result> {
    const lane = this.#lanes.get(key) ?? { running: 0, waiting: [] };
    this.#lanes.set(key, lane);
    if (lane.running < this.#limit) lane.running += 1;
    else await new Promise<void>((start, refuse) => lane.waiting.push({ start, refuse }));
    try {
      return await task();
    } finally {
      const next = lane.waiting.shift();
      // It takes over the place of the one that has ended.
      if (next) next.start();
      else lane.running -= 1;
      if (lane.running === 0) this.#lanes.delete(key);
    }
  }

  /** Fails all that haven't begun. */
  refuseWaiting(key: string, reason: Error): void {
    for (const { refuse } of this.#lanes.get(key)?.waiting.splice(0) ?? []) refuse(reason);
  }
}
