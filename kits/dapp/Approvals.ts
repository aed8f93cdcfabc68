import type { ActionQueue, ClientMetadata, Decision } from './ActionQueue';
import { type RequestOptions, toCaller } from './caller';
import { Lanes } from './Lanes';
import { requestExpired, userRejected } from './RpcError';
import { ActionType } from './vocabulary';

/** So many requests of one dApp may wait for the user. */
const SHEETS_AT_ONCE = 3;

/** So often a dApp may be refused in a row without a pause. */
const FREE_REFUSALS = 2;
const PAUSE_MS = 5000;

/** Fails once the dApp may no longer ask for it. */
type Right = () => unknown;

/** Asks the user, and keeps a dApp that asks too much from crowding out the others. */
export class Approvals<Metadata extends ClientMetadata> {
  readonly #queue: ActionQueue<Metadata>;
  readonly #lanes = new Lanes(SHEETS_AT_ONCE);
  /** How often each dApp has been refused in a row. */
  readonly #refusals = new Map<string, number>();
  readonly #pauses = new Map<string, { over: Promise<void>; requests: number }>();
  /** Of the requests that wait for the user, by their action. */
  readonly #rights = new Map<string, Right>();

  constructor(queue: ActionQueue<Metadata>) {
    this.#queue = queue;
  }

  /** Runs what needs the user. While a few of the dApp's requests are under way, the others wait. */
  async inTurn<Result>(
    options: RequestOptions<Metadata>,
    task: () => Promise<Result>,
  ): Promise<Result> {
    const caller = toCaller(options);
    const pause = this.#pauses.get(caller);
    if (pause) {
      pause.requests += 1;
      const place = pause.requests;
      await pause.over;
      // Whoever presses a button again because nothing happens wants one payment.
      if (place < pause.requests) throw userRejected();
    }
    return this.#lanes.run(caller, task);
  }

  /** Gives what the user answers, or fails when the user refuses or the right to ask is lost. */
  async ask(
    type: ActionType,
    payload: unknown,
    options: RequestOptions<Metadata>,
    right?: Right,
  ): Promise<unknown> {
    const caller = toCaller(options);
    const decision = await this.#decide(type, payload, options, right);
    if (decision.status === 'approved') {
      // Who reads that there is no such network has agreed to nothing.
      if (type === ActionType.ADD_CHAIN) this.#holdBack(caller);
      else this.#refusals.delete(caller);
      return decision.result;
    }
    // A page that loads itself anew all the time would bring up its sheet each time.
    if (options.signal?.aborted) this.#holdBack(caller);
    if (decision.reason) throw decision.reason;
    // Nobody should have to refuse a thousand requests one by one.
    this.#lanes.refuseWaiting(caller, userRejected());
    this.#holdBack(caller);
    throw userRejected();
  }

  /** For what the app decides by itself: a refusal there says nothing of other requests. */
  async order(
    type: ActionType,
    payload: unknown,
    options: RequestOptions<Metadata>,
  ): Promise<unknown> {
    const decision = await this.#lanes.run(toCaller(options), () =>
      this.#decide(type, payload, options),
    );
    if (decision.status === 'approved') return decision.result;
    throw userRejected();
  }

  /** Ends what the user would be asked in vain. To be called when dApps have lost something. */
  withdrawLost(): void {
    for (const [id, right] of this.#rights) {
      try {
        right();
      } catch (reason) {
        this.#queue.withdraw(id, reason as Error);
      }
    }
  }

  async #decide(
    type: ActionType,
    payload: unknown,
    { clientMetadata: metadata, expiresAt, signal }: RequestOptions<Metadata>,
    right?: Right,
  ): Promise<Decision> {
    if (signal?.aborted) throw requestExpired();
    const id = this.#queue.addAction({ type, payload, metadata }, expiresAt);
    if (right) this.#rights.set(id, right);
    const leave = () => this.#queue.withdraw(id, requestExpired());
    signal?.addEventListener('abort', leave);
    try {
      return await this.#queue.watch(id);
    } finally {
      signal?.removeEventListener('abort', leave);
      this.#rights.delete(id);
    }
  }

  /** Sheets that come back at once would keep the user from leaving the dApp. */
  #holdBack(caller: string): void {
    const refusals = (this.#refusals.get(caller) ?? 0) + 1;
    this.#refusals.set(caller, refusals);
    if (refusals <= FREE_REFUSALS || this.#pauses.has(caller)) return;
    const over = new Promise<void>(resolve => setTimeout(resolve, PAUSE_MS));
    this.#pauses.set(caller, { over, requests: 0 });
    void over.then(() => this.#pauses.delete(caller));
  }
}
