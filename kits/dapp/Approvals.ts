import type { ActionQueue, ClientMetadata, Decision } from './ActionQueue';
import { type RequestOptions, toCallerId } from './caller';
import { Lanes } from './Lanes';
import { requestExpired, userRejected } from './RpcError';
import { ActionType } from './vocabulary';

/** The most requests that a dApp can have in the queue. The others wait outside. */
const SHEETS_AT_ONCE = 3;

/** After more refusals in a row, the dApp's next requests are delayed by `PAUSE_MS`. */
const FREE_REFUSALS = 2;
const PAUSE_MS = 5000;

/** Throws once the dApp has lost the permission that its request needs. */
type Right = () => unknown;

/** Asks the user to approve requests, and limits dApps that send too many. */
export class Approvals<Metadata extends ClientMetadata> {
  readonly #queue: ActionQueue<Metadata>;
  readonly #lanes = new Lanes(SHEETS_AT_ONCE);
  /** How often each dApp has been refused in a row. */
  readonly #refusals = new Map<string, number>();
  readonly #pauses = new Map<string, { over: Promise<void>; requests: number }>();
  /** The permission checks of the queued requests, by action id. */
  readonly #rights = new Map<string, Right>();

  constructor(queue: ActionQueue<Metadata>) {
    this.#queue = queue;
  }

  /** Runs a task that needs the user. Only `SHEETS_AT_ONCE` tasks of a dApp run at once, the others wait. */
  async inTurn<Result>(
    options: RequestOptions<Metadata>,
    task: () => Promise<Result>,
  ): Promise<Result> {
    const caller = toCallerId(options);
    const pause = this.#pauses.get(caller);
    if (pause) {
      pause.requests += 1;
      const place = pause.requests;
      await pause.over;
      // Users who press a button again because nothing happens want one payment: only the last request goes on.
      if (place < pause.requests) throw userRejected();
    }
    return this.#lanes.run(caller, task);
  }

  /** Returns the result of the user's approval. Rejects if the user refuses or the request is withdrawn. */
  async ask(
    type: ActionType,
    payload: unknown,
    options: RequestOptions<Metadata>,
    right?: Right,
  ): Promise<unknown> {
    const caller = toCallerId(options);
    const decision = await this.#decide(type, payload, options, right);
    if (decision.status === 'approved') {
      // This sheet only says that the wallet can't add the network. Closing it counts as a refusal.
      if (type === ActionType.ADD_CHAIN) this.#holdBack(caller);
      else this.#refusals.delete(caller);
      return decision.result;
    }
    // Leaving the page counts as a refusal. Otherwise, a page that reloads itself again and again could show its sheet
    // each time.
    if (options.signal?.aborted) this.#holdBack(caller);
    if (decision.reason) throw decision.reason;
    // One refusal also ends the dApp's waiting requests: refusing a thousand one by one would take too long.
    this.#lanes.refuseWaiting(caller, userRejected());
    this.#holdBack(caller);
    throw userRejected();
  }

  /** For actions that the app decides without the user. A refusal has no effect on the dApp's other requests. */
  async order(
    type: ActionType,
    payload: unknown,
    options: RequestOptions<Metadata>,
  ): Promise<unknown> {
    const decision = await this.#lanes.run(toCallerId(options), () =>
      this.#decide(type, payload, options),
    );
    if (decision.status === 'approved') return decision.result;
    throw userRejected();
  }

  /** Withdraws the queued requests whose dApp has lost its permission. Call this after sessions change. */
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

  /**
   * Counts a refusal. After too many, the dApp has to pause: sheets that come back at once would keep the user from
   * leaving it.
   */
  #holdBack(caller: string): void {
    const refusals = (this.#refusals.get(caller) ?? 0) + 1;
    this.#refusals.set(caller, refusals);
    if (refusals <= FREE_REFUSALS || this.#pauses.has(caller)) return;
    const over = new Promise<void>(resolve => setTimeout(resolve, PAUSE_MS));
    this.#pauses.set(caller, { over, requests: 0 });
    void over.then(() => this.#pauses.delete(caller));
  }
}
