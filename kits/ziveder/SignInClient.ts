import { sha256 } from '@noble/hashes/sha2.js';
import { utf8ToBytes } from '@noble/hashes/utils.js';
import type { SignIn, Tokens } from './answers';
import { askService, ServiceError } from './askService';

interface Settings {
  ssoClientId: string;
  /** Where the sign-in page leads back to. */
  redirectUri: string;
  baseSsoUrl: string;
  baseApiUrl: string;
}

export type SignInMode = 'login' | 'register';
export type SignInMethod = 'google' | 'apple' | 'magic_link' | 'facebook';

/** What a sign-in that was started needs to end. */
export interface StartedSignIn {
  state: string;
  verifier: string;
}

/** Keeps it, since a system may end the app while people look for the mail with the link. Never rejects. */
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
  /** The sign-in that was started last: only its own return link is taken. Null once it has ended. */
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

  /** The address of the page on which a new sign-in starts. */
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

  /** Whether a return link belongs to the sign-in that was started last. Any other is left alone. */
  async isOwnLink(link: string): Promise<boolean> {
    if (this.#started === undefined) {
      const kept = await this.#memory?.get();
      // Another one may have been started meanwhile.
      if (this.#started === undefined) this.#started = kept ?? null;
    }
    return this.#started?.state === readQuery(link).get('state');
  }

  /** Ends the sign-in that was started, with the link on which its page led back. */
  async parseResult(link: string): Promise<SignIn> {
    const isOwn = await this.isOwnLink(link);
    const started = this.#started;
    if (!started || !isOwn) {
      throw new Error('This link belongs to no sign-in that was started here');
    }
    this.#started = null;
    void this.#memory?.clear();
    const body = { code: readQuery(link).get('code'), codeVerifier: started.verifier };
    const answer = await askService(`${this.#account}/token`, { method: 'POST', body });
    const { readSignIn } = await import('./answers');
    return readSignIn(answer);
  }

  /** New tokens for old ones. Rejects with the text "EXPIRED_TOKEN" when only a new sign-in helps. */
  async refreshToken(refreshToken: string): Promise<Tokens> {
    const question = { method: 'POST', body: { refreshToken } };
    const answer = await askService(`${this.#account}/refresh-token`, question).catch(error => {
      throw error instanceof ServiceError && error.status === 401 ? 'EXPIRED_TOKEN' : error;
    });
    const { readTokens } = await import('./answers');
    return readTokens(answer);
  }

  get #account(): string {
    return `${this.#settings.baseApiUrl}/wallet-manager/v2/public/account`;
  }
}

const readQuery = (link: string): URLSearchParams => new URLSearchParams(link.split('?')[1]);

/** The digest of the verifier's text, as RFC 7636 has it. */
export const generateCodeChallenge = (verifier: string): string =>
  toBase64Url(sha256(utf8ToBytes(verifier)));

const toBase64Url = (bytes: Uint8Array): string =>
  btoa(String.fromCharCode(...bytes))
    .replaceAll('+', '-')
    .replaceAll('/', '_')
    .replaceAll('=', '');
