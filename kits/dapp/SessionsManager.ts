import { createQueue } from '../createQueue';
import { isSameHost, Session, type SessionRecord } from './Session';
import { SessionType } from './vocabulary';

export const SessionManagerEvents = {
  ADD_SESSION: 'addSession',
  UPDATE_SESSION: 'updateSession',
  DELETE_SESSION: 'deleteSession',
  DELETE_ALL: 'deleteAll',
} as const;

export interface SessionChange {
  sessionId: string;
  /** Only the changed lists, each of them complete. */
  updatePayload: Partial<Pick<SessionRecord, 'accounts' | 'chainIds'>>;
}

interface SessionEvents {
  addSession: (session: Session) => void;
  updateSession: (change: SessionChange) => void;
  deleteSession: (session: Session) => void;
  deleteAll: () => void;
}
type EventName = keyof SessionEvents;

/** Stores the sessions between launches. */
interface SessionStorage {
  get(key: string): Promise<string | undefined>;
  set(key: string, value: string): Promise<void>;
}

interface Setup {
  storage: SessionStorage;
  /** Returns the valid records of the stored text and skips the others. */
  parse: (stored: string) => SessionRecord[];
  now?: () => number;
}

const ENTRY = 'dappSessions';

/** The dApps that are connected. Reads are synchronous once `init` has ended. */
export class SessionsManager {
  readonly #setup: Setup;
  readonly #listeners = new Map<EventName, Set<(value: never) => void>>();
  /** Changes with each emitted event. */
  version = 0;
  #sessions = new Map<string, Session>();
  #loading: Promise<void> | undefined;
  readonly #write = createQueue();

  constructor(setup: Setup) {
    this.#setup = setup;
  }

  get #now(): number {
    return (this.#setup.now ?? Date.now)();
  }

  /** Loads the stored sessions. After a failure, the next call tries again. */
  init(): Promise<void> {
    this.#loading ??= this.#load().catch(error => {
      this.#loading = undefined;
      throw error;
    });
    return this.#loading;
  }

  async #load(): Promise<void> {
    const stored = await this.#setup.storage.get(ENTRY);
    if (stored === undefined) return;
    for (const record of this.#parse(stored)) {
      const isOver = record.expiry !== undefined && record.expiry * 1000 < this.#now;
      if (!isOver && !this.#sessions.has(record.id)) {
        this.#sessions.set(record.id, new Session(record));
      }
    }
  }

  /** Returns no records for damaged text: an error would keep dApps from ever connecting again. */
  #parse(stored: string): SessionRecord[] {
    try {
      return this.#setup.parse(stored);
    } catch {
      return [];
    }
  }

  /** Rejects if the stored sessions can't be loaded: they must not be overwritten. */
  async #store(): Promise<void> {
    await this.init();
    return this.#write(() =>
      this.#setup.storage.set(ENTRY, JSON.stringify([...this.#sessions.values()])),
    );
  }

  /** If the write fails, the change stays in memory, and the next change stores it, too. */
  #tryToStore = (): Promise<void> => this.#store().catch(() => undefined);

  getSession = (id: string): Session | undefined => this.#sessions.get(id);

  getAllSessions({ sort }: { sort?: { createdAt: 'asc' | 'desc' } } = {}): Session[] {
    const sessions = [...this.#sessions.values()];
    if (!sort) return sessions;
    const sign = sort.createdAt === 'desc' ? -1 : 1;
    return sessions.sort((a, b) => sign * (a.createdAt - b.createdAt));
  }

  /** Pages' sessions come before those of WalletConnect peers, because callers take the first one for a page. */
  getSessionsByHostname = (host: string): Session[] =>
    this.getAllSessions()
      .filter(session => isSameHost(session.getHostname(), host))
      .sort((a, b) => Number(isOfPage(b)) - Number(isOfPage(a)));

  async addSession(record: Omit<SessionRecord, 'createdAt'>): Promise<Session> {
    const session = new Session({ ...record, createdAt: this.#now, lastActiveTime: this.#now });
    this.#sessions.set(session.id, session);
    this.#emit('addSession', session);
    await this.#tryToStore();
    return session;
  }

  async updateSession(id: string, changes: SessionChange['updatePayload']): Promise<void> {
    const session = this.#sessions.get(id);
    if (!session) return;
    this.#sessions.set(id, session.update(changes));
    this.#emit('updateSession', { sessionId: id, updatePayload: changes });
    await this.#tryToStore();
  }

  /** Makes an account the active one, and adds it if the session lacks it. */
  async updateSessionActiveAccount(id: string, address: string): Promise<void> {
    const active = address.toLowerCase();
    const others = this.#sessions.get(id)?.accounts.filter(account => account !== active) ?? [];
    await this.updateSession(id, { accounts: [active, ...others] });
  }

  /** A dApp that loses all its accounts stays connected, with an empty list. */
  async removeAccountsInSession(id: string, addresses: string[]): Promise<void> {
    const removed = new Set(addresses.map(address => address.toLowerCase()));
    const before = this.#sessions.get(id)?.accounts ?? [];
    const accounts = before.filter(account => !removed.has(account));
    if (accounts.length < before.length) await this.updateSession(id, { accounts });
  }

  /** Stores the new expiry of a session that its dApp has extended. Emits no event. */
  async extendSession(id: string, expiry: number): Promise<void> {
    const session = this.#sessions.get(id);
    if (!session || session.expiry === expiry) return;
    this.#sessions.set(id, session.update({ expiry }));
    await this.#tryToStore();
  }

  /** Updates `lastActiveTime` without an event. */
  touch(id: string): void {
    const session = this.#sessions.get(id);
    if (!session) return;
    this.#sessions.set(id, session.update({ lastActiveTime: this.#now }));
    void this.#tryToStore();
  }

  /** Disconnects the dApp at once. Rejects if a restart would restore the session. */
  async deleteSession(id: string): Promise<void> {
    const session = this.#sessions.get(id);
    if (!session) return;
    this.#sessions.delete(id);
    this.#emit('deleteSession', session);
    await this.#store();
  }

  /** Also deletes stored sessions that can't be read. */
  async deleteAllSessions(): Promise<void> {
    await this.init().catch(() => {
      this.#loading = Promise.resolve();
    });
    this.#sessions = new Map();
    this.#emit('deleteAll', undefined);
    await this.#store();
  }

  /** Makes the wallet's new chain the active one of all sessions. */
  async handleCurrentChainChanged(chainId: number): Promise<void> {
    const others = this.getAllSessions().filter(({ chainIds }) => chainIds[0] !== chainId);
    await Promise.all(
      others.map(({ id, chainIds }) =>
        this.updateSession(id, {
          chainIds: [chainId, ...chainIds.filter(known => known !== chainId)],
        }),
      ),
    );
  }

  on<Name extends EventName>(event: Name, listener: SessionEvents[Name]): void {
    const known = this.#listeners.get(event) ?? new Set();
    this.#listeners.set(event, known.add(listener));
  }

  off<Name extends EventName>(event: Name, listener: SessionEvents[Name]): void {
    this.#listeners.get(event)?.delete(listener);
  }

  #emit<Name extends EventName>(event: Name, value: Parameters<SessionEvents[Name]>[0]): void {
    this.version += 1;
    for (const listener of [...(this.#listeners.get(event) ?? [])]) listener(value as never);
  }
}

const isOfPage = ({ type }: Session): boolean => type === SessionType.INJECTED;
