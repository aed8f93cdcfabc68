import { isPage, type RequestOptions } from './caller';
import { requestExpired, unauthorized } from './RpcError';
import { readHost, type Session } from './Session';
import type { SessionsManager } from './SessionsManager';
import { SessionType } from './vocabulary';

/** Finds the session that a request belongs to, and checks what it allows. */
export class Access {
  readonly #sessions: SessionsManager;

  constructor(sessions: SessionsManager) {
    this.#sessions = sessions;
  }

  /**
   * Returns the session of the dApp that sent the request. A page never gets the session of a WalletConnect peer with
   * the same host, and a peer never gets that of a page.
   */
  findSession(options: RequestOptions): Session | undefined {
    const { clientMetadata, wcSessionTopic = '' } = options;
    const [session] = isPage(options)
      ? this.#sessions.getSessionsByHostname(readHost(clientMetadata.url))
      : [this.#sessions.getSession(wcSessionTopic)];
    const type = isPage(options) ? SessionType.INJECTED : SessionType.WALLET_CONNECT;
    return session?.type === type ? session : undefined;
  }

  requireAccount(address: string, options: RequestOptions): Session {
    const session = this.findSession(options);
    if (!session?.mayUse(address)) throw unauthorized();
    return session;
  }

  /**
   * Call this after the user has agreed: the session may have ended meanwhile. It also rejects an expired request,
   * whose dApp may have asked again: otherwise the user could pay twice.
   */
  requireAccountStill(address: string, options: RequestOptions): void {
    if (options.expiresAt !== undefined && options.expiresAt < Date.now()) throw requestExpired();
    this.#sessions.touch(this.requireAccount(address, options).id);
  }
}
