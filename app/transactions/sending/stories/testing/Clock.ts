interface Event {
  at: number;
  run: () => void;
  isInApp: boolean;
}

/** Time that passes only when a story says so: nothing here is early or late on any machine. */
export class Clock {
  now = Date.UTC(2027, 0, 1);
  #coming: Event[] = [];
  #endedApps = 0;

  /** Happens whatever becomes of the phone. */
  inWorld = (ms: number, run: () => void): Event => this.#plan(ms, run, false);

  /** A timer of the app: it waits while the phone sleeps, and goes when the app ends. */
  inApp = (ms: number, run: () => void): Event => this.#plan(ms, run, true);

  /** The way back to the app that runs now, for what goes on outside: no later one hears of it. */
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

/** Lets everything go on that waits for no time. */
const settle = (): Promise<void> => new Promise(resolve => setImmediate(resolve));
