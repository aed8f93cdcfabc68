import { requestExpired } from './RpcError';
import { ActionStatus, type ActionType } from './vocabulary';

/** The site or dApp that sent a request, as far as the wallet knows it. */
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

/** Stores the queued actions. Screens show the first one. */
export interface ActionStore<Metadata extends ClientMetadata = ClientMetadata> {
  getActions(): readonly QueuedAction<Metadata>[];
  addAction(action: QueuedAction<Metadata>): void;
  /** This and `rejectCurrent` change only the first action. */
  approveCurrent(keepInQueue: boolean): void;
  rejectCurrent(): void;
  /** Removes an action at any position. */
  removeAction(id: string): void;
  reset(): void;
}

/**
 * `reason` says why the request ended before the user decided. Without it, the user refused, a full queue dropped the
 * action, or the wallet was reset.
 */
export type Decision =
  { status: 'approved'; result: unknown } | { status: 'rejected'; reason?: Error };

/** `setTimeout` fires at once if its delay is longer than this. */
const LONGEST_TIMER_MS = 2 ** 31 - 1;

interface Approval {
  /** The action that the user saw. It keeps a late answer from deciding the next action. */
  id?: string;
  result?: unknown;
  keepInQueue?: boolean;
}

/** The actions that the user decides, one after another. Each gets exactly one decision. */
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

  /**
   * Returns the action's id. At `expiresAt`, in milliseconds since the epoch, the dApp stops waiting and the action is
   * withdrawn.
   */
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

  /**
   * Resolves with the decision on an action. An action that the queue dropped counts as rejected. Call this once per
   * action.
   */
  async watch(id: string): Promise<Decision> {
    const decision = await (this.#decisions.get(id) ?? REJECTED);
    this.#decisions.delete(id);
    return decision;
  }

  /**
   * Takes a pending action out of the queue, so that the next one is shown. It can still be approved or rejected by its
   * `id`.
   */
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

  /** Rejects a pending action, even while the user looks at it. */
  withdraw(id: string, reason: Error): void {
    if (!this.#undecided.has(id)) return;
    this.#store.removeAction(id);
    this.#settle(id, { status: 'rejected', reason });
  }

  /** Rejects all pending actions. */
  reset(): void {
    this.#store.reset();
    this.#aside.clear();
    this.#rejectLost();
  }

  #endAt(id: string, expiresAt: number): void {
    const end = () => this.withdraw(id, requestExpired());
    const timeLeftMs = expiresAt - Date.now();
    // The request may have expired while it waited for its turn or for the unlock.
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

  /** Rejects the actions that the store has dropped. A full store drops the oldest ones. */
  #rejectLost(): void {
    const kept = new Set([...this.#aside, ...this.#store.getActions().map(({ id }) => id)]);
    for (const id of this.#undecided.keys()) if (!kept.has(id)) this.#settle(id, REJECTED);
  }
}

const REJECTED: Decision = { status: 'rejected' };
