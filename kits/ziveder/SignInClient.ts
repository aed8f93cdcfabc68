import { sha256 } from '@noble/hashes/sha2.js';
import { utf8ToBytes } from '@noble/hashes/utils.js';
import type { SignIn, Tokens } from './answers';
import { fetchFromService, ServiceError } from './fetchFromService';

interface Settings {
  ssoClientId: string;
  /** The URL with which the sign-in page returns to the app. */
  redirectUri: string;
  baseSsoUrl: string;
  baseApiUrl: string;
}

export type SignInMode = 'login' | 'register';
export type SignInMethod = 'google' | 'apple' | 'magic_link' | 'facebook';

/** The secrets of a started sign-in, which are needed to complete it. */
export interface StartedSignIn {
  state: string;
  verifier: string;
}

/**
 * Stores the started sign-in, because the system may end the app while the user looks for the email with the link.
 * Never rejects.
 */
export interface SignInMemory {
  get(): Promise<StartedSignIn | undefined>;
  set(started: StartedSignIn): Promise<void>;
  clear(): Promise<void>;
}

/** Signs people in on a page of the service (OAuth 2 with PKCE). */
export class SignInClient {
  readonly #settings: Settings;
  readonly #randomBytes: (length: number) => Uint8Array;
  readonly #memory: SignInMemory | undefined;
  /**
   * The sign-in that was started last. Only its return link is accepted. `null` once it has ended, `undefined` until it
   * is read from `memory`.
   */
  #started: StartedSignIn | null | undefined;

  constructor(
    settings: Settings,
    randomBytes: (length: number) => Uint8Array,
    memory?: SignInMemory,
  ) {
    this.#settings = settings;
    this.#randomBytes = randomBytes;
    this.#memory = memory;
  }

  /** Starts a new sign-in and returns the URL of its page. */
  getUrl(mode: SignInMode, methods: readonly SignInMethod[]): string {
    const draw = () => toBase64Url(this.#randomBytes(32));
    const started = { state: draw(), verifier: draw() };
    this.#started = started;
    void this.#memory?.set(started);
    const query = new URLSearchParams({
      client_id: this.#settings.ssoClientId,
      redirect_uri: this.#settings.redirectUri,
      response_type: 'code',
      state: started.state,
      code_challenge: generateCodeChallenge(started.verifier),
      code_challenge_method: 'S256',
      mode,
      methods: methods.join(' '),
    });
    return `${this.#settings.baseSsoUrl}/authorize?${query}`;
  }

  /** Whether a return link belongs to the sign-in that was started last. */
  async isOwnLink(link: string): Promise<boolean> {
    if (this.#started === undefined) {
      const kept = await this.#memory?.get();
      // A new sign-in may have been started meanwhile.
      if (this.#started === undefined) this.#started = kept ?? null;
    }
    return this.#started?.state === readQuery(link).get('state');
  }

  /** Completes the started sign-in. `link` is the URL with which the sign-in page has returned to the app. */
  async parseResult(link: string): Promise<SignIn> {
    const isOwn = await this.isOwnLink(link);
    const started = this.#started;
    if (!started || !isOwn) {
      throw new Error('This link belongs to no sign-in that was started here');
    }
    this.#started = null;
    void this.#memory?.clear();
    const body = { code: readQuery(link).get('code'), codeVerifier: started.verifier };
    const question = { method: 'POST', body, isRepeatable: true };
    const answer = await fetchFromService(`${this.#account}/token`, question);
    const { readSignIn } = await import('./answers');
    return readSignIn(answer);
  }

  /** Fetches new tokens. Rejects with the text "EXPIRED_TOKEN" if the user has to sign in again. */
  async refreshToken(refreshToken: string): Promise<Tokens> {
    const question = { method: 'POST', body: { refreshToken } };
    const answer = await fetchFromService(`${this.#account}/refresh-token`, question).catch(
      error => {
        throw error instanceof ServiceError && error.status === 401 ? 'EXPIRED_TOKEN' : error;
      },
    );
    const { readTokens } = await import('./answers');
    return readTokens(answer);
  }

  get #account(): string {
    return `${this.#settings.baseApiUrl}/wallet-manager/v2/public/account`;
  }
}

const readQuery = (link: string): URLSearchParams => new URLSearchParams(link.split('?')[1]);

/** The S256 code challenge of a verifier (RFC 7636). */
export const generateCodeChallenge = (verifier: string): string =>
  toBase64Url(sha256(utf8ToBytes(verifier)));

const toBase64Url = (bytes: Uint8Array): string =>
  btoa(String.fromCharCode(...bytes))
    .replaceAll('+', '-')
    .replaceAll('/', '_')
    .replaceAll('=', '');
