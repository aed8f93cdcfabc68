/** What the wallet's networks need of the engine that serves dApp requests. */
interface RequestEngine {
  updateState(changes: { defaultChainId?: number; supportedChainIds?: number[] }): void;
}

interface SessionsManager {
  getAllSessions(): { id: string; getChainIds(): number[] }[];
  deleteSession(id: string): Promise<unknown>;
  deleteAllSessions(): Promise<unknown>;
  /** Lets the connected dApps follow the wallet. */
  handleCurrentChainChanged(chainId: number): void;
}

interface DappAccess {
  engine: RequestEngine;
  sessionsManager: SessionsManager;
}

/** Before the dApp connections are there, nobody is connected. */
let current: DappAccess = {
  engine: { updateState: () => {} },
  sessionsManager: {
    getAllSessions: () => [],
    deleteSession: async () => {},
    deleteAllSessions: async () => {},
    handleCurrentChainChanged: () => {},
  },
};

/** Called by the dApp connections, which know the networks and so can't be imported by them. */
export function provideDapps(real: DappAccess): void {
  current = real;
}

export const getDapps = (): DappAccess => current;
