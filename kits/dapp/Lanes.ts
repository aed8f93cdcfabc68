interface Lane {
  running: number;
  waiting: { start: () => void; refuse: (reason: Error) => void }[];
}

/** Limits how many tasks with the same key run at once. The others wait for their turn. */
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
      // The next task takes over the place of this one, so `running` stays the same.
      if (next) next.start();
      else lane.running -= 1;
      if (lane.running === 0) this.#lanes.delete(key);
    }
  }

  /** Rejects all tasks that haven't started. */
  refuseWaiting(key: string, reason: Error): void {
    for (const { refuse } of this.#lanes.get(key)?.waiting.splice(0) ?? []) refuse(reason);
  }
}
