/** What networks and wallets need of the engine that serves dApp requests. */
interface RequestEngine {
  updateState(changes: {
    defaultChainId?: number;
    supportedChainIds?: number[];
    /** The hosts that may call each method. */
    whitelistRpcMethod?: Record<string, string[]>;
  }): void;
}

interface SessionsManager {
  /** Loads the stored sessions. */
  init(): Promise<unknown>;
  getAllSessions(): { id: string; type: string; accounts: string[]; getChainIds(): number[] }[];
  updateSession(id: string, changes: { chainIds: number[] }): Promise<unknown>;
  deleteSession(id: string): Promise<unknown>;
  deleteAllSessions(): Promise<unknown>;
  removeAccountsInSession(id: string, addresses: string[]): Promise<unknown>;
  /** Lets the connected dApps follow the wallet. */
  handleCurrentChainChanged(chainId: number): void;
}

interface DappAccess {
  engine: RequestEngine;
  sessionsManager: SessionsManager;
}

/** Before the dApp connections are there, nobody is connected. */
const nobody: DappAccess = {
  engine: { updateState: () => {} },
  sessionsManager: {
    init: async () => {},
    getAllSessions: () => [],
    updateSession: async () => {},
    deleteSession: async () => {},
    deleteAllSessions: async () => {},
    removeAccountsInSession: async () => {},
    handleCurrentChainChanged: () => {},
  },
};

let current = nobody;

/** Called by the dApp connections, which know the networks and so can't be imported by them. */
export function provideDapps(real: DappAccess): void {
  current = real;
}

export const getDapps = (): DappAccess => current;
