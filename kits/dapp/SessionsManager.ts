import { createQueue } from '../wallet/createQueue';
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
  /** Only what has changed, each list whole. */
  updatePayload: Partial<Pick<SessionRecord, 'accounts' | 'chainIds'>>;
}

interface SessionEvents {
  addSession: (session: Session) => void;
  updateSession: (change: SessionChange) => void;
  deleteSession: (session: Session) => void;
  deleteAll: () => void;
}
type EventName = keyof SessionEvents;

/** Keeps the sessions' texts between launches. */
interface SessionStorage {
  get(key: string): Promise<string | undefined>;
  set(key: string, value: string): Promise<void>;
}

interface Setup {
  storage: SessionStorage;
  /** Gives the records that are in order, whatever is stored. */
  parse: (stored: string) => SessionRecord[];
  now?: () => number;
}

const ENTRY = 'dappSessions';

/** The dApps that are connected. Reads are synchronous once `init` has ended. */
export class SessionsManager {
  readonly #setup: Setup;
  readonly #listeners = new Map<EventName, Set<(value: never) => void>>();
  /** Another number after each change that is told. */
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

  /** Loads what earlier launches have left. A failure isn't kept: the next call tries again. */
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

  /** A damaged text mustn't keep dApps from connecting ever again. */
  #parse(stored: string): SessionRecord[] {
    try {
      return this.#setup.parse(stored);
    } catch {
      return [];
    }
  }

  /** Nothing is written over what couldn't be read. */
  async #store(): Promise<void> {
    await this.init();
    return this.#write(() =>
      this.#setup.storage.set(ENTRY, JSON.stringify([...this.#sessions.values()])),
    );
  }

  /** What can't be stored now holds until the app ends, or is stored with the next change. */
  #tryToStore = (): Promise<void> => this.#store().catch(() => undefined);

  getSession = (id: string): Session | undefined => this.#sessions.get(id);

  getAllSessions({ sort }: { sort?: { createdAt: 'asc' | 'desc' } } = {}): Session[] {
    const sessions = [...this.#sessions.values()];
    if (!sort) return sessions;
    const sign = sort.createdAt === 'desc' ? -1 : 1;
    return sessions.sort((a, b) => sign * (a.createdAt - b.createdAt));
  }

  /** Those of pages come first: a page has no part in those of peers. */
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

  /** The account comes first from now on, and is added when the dApp didn't know it. */
  async updateSessionActiveAccount(id: string, address: string): Promise<void> {
    const active = address.toLowerCase();
    const others = this.#sessions.get(id)?.accounts.filter(account => account !== active) ?? [];
    await this.updateSession(id, { accounts: [active, ...others] });
  }

  /** A dApp that is left without an account stays connected, and sees none. */
  async removeAccountsInSession(id: string, addresses: string[]): Promise<void> {
    const removed = new Set(addresses.map(address => address.toLowerCase()));
    const before = this.#sessions.get(id)?.accounts ?? [];
    const accounts = before.filter(account => !removed.has(account));
    if (accounts.length < before.length) await this.updateSession(id, { accounts });
  }

  /** The dApp has prolonged it. Of that nobody else needs to hear. */
  async extendSession(id: string, expiry: number): Promise<void> {
    const session = this.#sessions.get(id);
    if (!session || session.expiry === expiry) return;
    this.#sessions.set(id, session.update({ expiry }));
    await this.#tryToStore();
  }

  /** Remembers that the dApp was served, without telling anybody. */
  touch(id: string): void {
    const session = this.#sessions.get(id);
    if (!session) return;
    this.#sessions.set(id, session.update({ lastActiveTime: this.#now }));
    void this.#tryToStore();
  }

  /** The dApp is cut off at once. Fails when a restart would bring it back. */
  async deleteSession(id: string): Promise<void> {
    const session = this.#sessions.get(id);
    if (!session) return;
    this.#sessions.delete(id);
    this.#emit('deleteSession', session);
    await this.#store();
  }

  /** What can't be read goes as well. */
  async deleteAllSessions(): Promise<void> {
    await this.init().catch(() => {
      this.#loading = Promise.resolve();
    });
    this.#sessions = new Map();
    this.#emit('deleteAll', undefined);
    await this.#store();
  }

  /** The wallet works on that chain alone: the dApps follow it. */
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
