import { isPage, type RequestOptions } from './caller';
import { requestExpired, unauthorized } from './RpcError';
import { readHost, type Session } from './Session';
import type { SessionsManager } from './SessionsManager';
import { SessionType } from './vocabulary';

/** Finds what the user has granted to whoever asks. */
export class Access {
  readonly #sessions: SessionsManager;

  constructor(sessions: SessionsManager) {
    this.#sessions = sessions;
  }

  /** A page never acts by the session of a peer that has its host, nor the reverse. */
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
   * To be asked again once the user has agreed: the session may have ended meanwhile. A dApp that waits no
   * more may have asked for the same again, so it gets neither a signature nor a payment.
   */
  requireAccountStill(address: string, options: RequestOptions): void {
    if (options.expiresAt !== undefined && options.expiresAt < Date.now()) throw requestExpired();
    this.#sessions.touch(this.requireAccount(address, options).id);
  }
}
