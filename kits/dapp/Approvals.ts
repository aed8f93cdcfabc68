import type { ActionQueue, ClientMetadata } from './ActionQueue';
import { type RequestOptions, toCaller } from './caller';
import { Lanes } from './Lanes';
import { userRejected } from './RpcError';
import type { ActionType } from './vocabulary';

/** So many requests of one dApp may wait for the user. */
const SHEETS_AT_ONCE = 3;

/** Asks the user, and keeps a dApp that asks too much from crowding out the others. */
export class Approvals<Metadata extends ClientMetadata> {
  readonly #queue: ActionQueue<Metadata>;
  readonly #lanes = new Lanes(SHEETS_AT_ONCE);

  constructor(queue: ActionQueue<Metadata>) {
    this.#queue = queue;
  }

  /** Runs what needs the user. While a few of the dApp's requests are under way, the others wait. */
  inTurn<Result>(options: RequestOptions<Metadata>, task: () => Promise<Result>): Promise<Result> {
    return this.#lanes.run(toCaller(options), task);
  }

  /** Gives what the user answers, or fails when the user refuses. */
  async ask(
    type: ActionType,
    payload: unknown,
    options: RequestOptions<Metadata>,
  ): Promise<unknown> {
    const id = this.#queue.addAction({ type, payload, metadata: options.clientMetadata });
    const decision = await this.#queue.watch(id);
    if (decision.status === 'approved') return decision.result;
    // Nobody should have to refuse a thousand requests one by one.
    this.#lanes.refuseWaiting(toCaller(options), userRejected());
    throw userRejected();
  }
}
