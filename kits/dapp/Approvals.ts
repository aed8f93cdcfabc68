import type { ActionQueue, ClientMetadata, Decision } from './ActionQueue';
import { type RequestOptions, toCaller } from './caller';
import { Lanes } from './Lanes';
import { requestExpired, userRejected } from './RpcError';
import { ActionType } from './vocabulary';

/** So many requests of one dApp may wait for the user. */
const SHEETS_AT_ONCE = 3;

/** So often a dApp may be refused in a row before it has to pause. */
const FREE_REFUSALS = 3;
const FIRST_PAUSE_MS = 5000;
const LONGEST_PAUSE_MS = 60_000;

/** Fails once the dApp may no longer ask for it. */
type Right = () => unknown;

/** Asks the user, and keeps a dApp that asks too much from crowding out the others. */
export class Approvals<Metadata extends ClientMetadata> {
  readonly #queue: ActionQueue<Metadata>;
  readonly #lanes = new Lanes(SHEETS_AT_ONCE);
  readonly #refused = new Map<string, { times: number; pause: Promise<void> }>();
  /** Of the requests that wait for the user, by their action. */
  readonly #rights = new Map<string, Right>();

  constructor(queue: ActionQueue<Metadata>) {
    this.#queue = queue;
  }

  /** Runs what needs the user. While a few of the dApp's requests are under way, the others wait. */
  inTurn<Result>(options: RequestOptions<Metadata>, task: () => Promise<Result>): Promise<Result> {
    const caller = toCaller(options);
    return this.#lanes.run(caller, async () => {
      await this.#refused.get(caller)?.pause;
      return task();
    });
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
      else this.#refused.delete(caller);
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

  /** The same for what the app decides by itself: a refusal there says nothing of other requests. */
  async order(
    type: ActionType,
    payload: unknown,
    options: RequestOptions<Metadata>,
  ): Promise<unknown> {
    const decision = await this.#decide(type, payload, options);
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
    const times = (this.#refused.get(caller)?.times ?? 0) + 1;
    const pauseMs =
      times < FREE_REFUSALS
        ? 0
        : Math.min(FIRST_PAUSE_MS * 2 ** (times - FREE_REFUSALS), LONGEST_PAUSE_MS);
    const pause = new Promise<void>(resolve => setTimeout(resolve, pauseMs));
    this.#refused.set(caller, { times, pause });
  }
}
