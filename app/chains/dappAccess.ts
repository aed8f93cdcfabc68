/** The part of the dApp engine that `chains` needs. */
interface RequestEngine {
  updateState(changes: {
    defaultChainId?: number;
    supportedChainIds?: number[];
    /** The hosts that may call each method. */
    whitelistRpcMethod?: Record<string, string[]>;
  }): void;
}

interface SessionsManager {
  getAllSessions(): { id: string; getChainIds(): number[] }[];
  updateSession(id: string, changes: { chainIds: number[] }): Promise<unknown>;
  deleteSession(id: string): Promise<unknown>;
  deleteAllSessions(): Promise<unknown>;
  /** Switches the connected dApps to this chain. */
  handleCurrentChainChanged(chainId: number): void;
}

interface DappAccess {
  engine: RequestEngine;
  sessionsManager: SessionsManager;
}

/** Used until `provideDapps` is called: no dApp is connected. */
const nobody: DappAccess = {
  engine: { updateState: () => {} },
  sessionsManager: {
    getAllSessions: () => [],
    updateSession: async () => {},
    deleteSession: async () => {},
    deleteAllSessions: async () => {},
    handleCurrentChainChanged: () => {},
  },
};

let current = nobody;

/** Called when the app starts. `connections` imports this folder, so it can't be imported here. */
export function provideDapps(real: DappAccess): void {
  current = real;
}

export const getDapps = (): DappAccess => current;
