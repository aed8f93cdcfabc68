import { requestExpired } from './RpcError';
import { ActionStatus, type ActionType } from './vocabulary';

/** The site or dApp that asks, as far as the wallet knows it. */
export interface ClientMetadata {
  name?: string;
  url?: string;
  icon?: string;
}

/** A request that waits for the user. */
export interface QueuedAction<Metadata extends ClientMetadata = ClientMetadata> {
  id: string;
  type: ActionType;
  status: ActionStatus;
  payload: unknown;
  metadata: Metadata;
}

/** Where the actions lie, so that screens can show the one at the head. */
export interface ActionStore<Metadata extends ClientMetadata = ClientMetadata> {
  getActions(): readonly QueuedAction<Metadata>[];
  addAction(action: QueuedAction<Metadata>): void;
  /** Both change the head only. */
  approveCurrent(keepInQueue: boolean): void;
  rejectCurrent(): void;
  /** Takes one out, wherever it stands. */
  removeAction(id: string): void;
  reset(): void;
}

/** A reason says why nobody could be asked any more. Without one the user has refused. */
export type Decision =
  { status: 'approved'; result: unknown } | { status: 'rejected'; reason?: Error };

/** A timer that should last longer ends at once. */
const LONGEST_TIMER_MS = 2 ** 31 - 1;

interface Approval {
  /** The action that was shown: a late answer never reaches the next one. */
  id?: string;
  result?: unknown;
  keepInQueue?: boolean;
}

/** The actions that the user is asked about, one after another. Each of them gets one answer. */
export class ActionQueue<Metadata extends ClientMetadata = ClientMetadata> {
  readonly #store: ActionStore<Metadata>;
  readonly #undecided = new Map<string, (decision: Decision) => void>();
  readonly #decisions = new Map<string, Promise<Decision>>();
  readonly #timers = new Map<string, ReturnType<typeof setTimeout>>();
  readonly #aside = new Set<string>();
  #count = 0;

  constructor(store: ActionStore<Metadata>) {
    this.#store = store;
  }

  /** One that has an end, in milliseconds since the epoch, leaves the queue then: nobody waits for its answer. */
  addAction(
    action: Pick<QueuedAction<Metadata>, 'type' | 'payload' | 'metadata'>,
    expiresAt?: number,
  ): string {
    this.#count += 1;
    const id = `action-${this.#count}`;
    const decision = new Promise<Decision>(resolve => this.#undecided.set(id, resolve));
    this.#decisions.set(id, decision);
    this.#store.addAction({ ...action, id, status: ActionStatus.PENDING });
    this.#rejectLost();
    if (expiresAt !== undefined) this.#endAt(id, expiresAt);
    return id;
  }

  /** What the user decides, told once. What nobody can decide any more counts as rejected. */
  async watch(id: string): Promise<Decision> {
    const decision = await (this.#decisions.get(id) ?? REJECTED);
    this.#decisions.delete(id);
    return decision;
  }

  /** Lets the others go on while this one is still worked on. It is answered by its id. */
  setAside(id: string): void {
    if (!this.#undecided.has(id)) return;
    this.#aside.add(id);
    this.#store.removeAction(id);
  }

  approveCurrent({ id, result, keepInQueue = false }: Approval = {}): void {
    if (id !== undefined && this.#aside.has(id)) {
      this.#settle(id, { status: 'approved', result });
      return;
    }
    const [current] = this.#store.getActions();
    if (!current || (id !== undefined && id !== current.id)) return;
    if (current.status !== ActionStatus.PENDING) return;
    this.#store.approveCurrent(keepInQueue);
    this.#settle(current.id, { status: 'approved', result });
  }

  rejectCurrent({ id }: Pick<Approval, 'id'> = {}): void {
    if (id !== undefined && this.#aside.has(id)) {
      this.#settle(id, REJECTED);
      return;
    }
    const [current] = this.#store.getActions();
    if (!current || (id !== undefined && id !== current.id)) return;
    this.#store.rejectCurrent();
    this.#settle(current.id, REJECTED);
  }

  /** Ends one that still waits, also while the user looks at it. */
  withdraw(id: string, reason: Error): void {
    if (!this.#undecided.has(id)) return;
    this.#store.removeAction(id);
    this.#settle(id, { status: 'rejected', reason });
  }

  /** Rejects all that wait. */
  reset(): void {
    this.#store.reset();
    this.#aside.clear();
    this.#rejectLost();
  }

  #endAt(id: string, expiresAt: number): void {
    const end = () => this.withdraw(id, requestExpired());
    const timeLeftMs = expiresAt - Date.now();
    // It may have waited for its turn, or for the unlock.
    if (timeLeftMs <= 0) end();
    else if (timeLeftMs <= LONGEST_TIMER_MS) this.#timers.set(id, setTimeout(end, timeLeftMs));
  }

  #settle(id: string, decision: Decision): void {
    this.#undecided.get(id)?.(decision);
    this.#undecided.delete(id);
    this.#aside.delete(id);
    clearTimeout(this.#timers.get(id));
    this.#timers.delete(id);
  }

  /** A full store drops its oldest actions. */
  #rejectLost(): void {
    const kept = new Set([...this.#aside, ...this.#store.getActions().map(({ id }) => id)]);
    for (const id of this.#undecided.keys()) if (!kept.has(id)) this.#settle(id, REJECTED);
  }
}

const REJECTED: Decision = { status: 'rejected' };
