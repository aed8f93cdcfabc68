interface Event {
  at: number;
  run: () => void;
  isInApp: boolean;
}

/** A fake clock. Time passes only when a story says so, so every machine gets the same result. */
export class Clock {
  now = Date.UTC(2027, 0, 1);
  #coming: Event[] = [];
  #endedApps = 0;

  /** Runs even if the app has ended or the phone sleeps. */
  inWorld = (ms: number, run: () => void): Event => this.#plan(ms, run, false);

  /** A timer of the app. It waits while the phone sleeps, and is cancelled when the app ends. */
  inApp = (ms: number, run: () => void): Event => this.#plan(ms, run, true);

  /** Returns a function that schedules `run` in the app that runs now. After that app has ended, it does nothing. */
  toThisApp(run: () => void): (ms: number) => void {
    const endedBefore = this.#endedApps;
    return ms => {
      if (this.#endedApps === endedBefore) this.inApp(ms, run);
    };
  }

  cancel = (event?: Event): void => {
    this.#coming = this.#coming.filter(one => one !== event);
  };

  endApp(): void {
    this.#endedApps += 1;
    this.#coming = this.#coming.filter(({ isInApp }) => !isInApp);
  }

  async pass(ms: number, { isAsleep = false } = {}): Promise<void> {
    const end = this.now + ms;
    await settle();
    for (;;) {
      const next = this.#coming.find(({ isInApp }) => !(isInApp && isAsleep));
      if (!next || next.at > end) break;
      this.cancel(next);
      this.now = Math.max(this.now, next.at);
      next.run();
      await settle();
    }
    this.now = end;
  }

  #plan(ms: number, run: () => void, isInApp: boolean): Event {
    const event = { at: this.now + Math.max(ms, 0), run, isInApp };
    this.#coming.push(event);
    this.#coming.sort((a, b) => a.at - b.at);
    return event;
  }
}

/** Runs everything that doesn't wait for a timer. */
const settle = (): Promise<void> => new Promise(resolve => setImmediate(resolve));
