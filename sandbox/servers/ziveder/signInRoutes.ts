/*
 * Signs users in by an authorization code with a PKCE challenge. `/authorize` shows a form,
 * `/approve` stores a grant and hands its code to the wallet through the return link, and `/token`
 * exchanges the code for tokens if the caller knows the verifier behind the challenge.
 * `signInPages` and `tokenRoutes` must therefore get the same `Grants` map. Later,
 * `/refresh-token` continues a sign-in under the same ID, until `/revoke-token` ends it.
 */
import { createHash, randomBytes, randomUUID } from 'node:crypto';
import { z } from 'zod';
import { html, json, Refusal, readAs } from '../../http/answers.ts';
import type { Routes } from '../../http/routes.ts';
import { escapeMarkup, toDocument } from '../pages.ts';
import type { World } from '../World.ts';
import { type Accounts, findAddress } from './Accounts.ts';
import { issueToken } from './tokens.ts';

const CLIENT_ID = 'kestrel-sandbox';
const RETURN_LINK = 'ravuvedazavar://web3auth';
const CODE_LIFETIME_MS = 60_000;

/**
 * A challenge is a SHA-256 hash in base64url: 32 bytes make 43 characters without padding.
 */
const $question = z.object({
  client_id: z.literal(CLIENT_ID),
  // The wallet's own link only: otherwise a malicious sign-in link could send the code elsewhere.
  redirect_uri: z.literal(RETURN_LINK),
  response_type: z.literal('code'),
  state: z.string().min(16),
  code_challenge: z.string().length(43),
  code_challenge_method: z.literal('S256'),
});
const $approval = $question.extend({ email: z.email() });
const $exchange = z.object({ code: z.string(), codeVerifier: z.string().min(43).max(128) });
const $renewal = z.object({ refreshToken: z.string() });
const $revocation = z.object({ token: z.string() });

interface Grant {
  email: string;
  challenge: string;
  /**
   * In milliseconds, on the clock of `Date.now()`.
   */
  endsAt: number;
}

/** By code. Each code waits to be exchanged for tokens. */
export type Grants = Map<string, Grant>;

/** The sign-in page. It accepts any e-mail address without a check. */
export function signInPages(grants: Grants): Routes {
  return {
    'GET /authorize': ({ query }) => {
      // Called only for its check, which refuses a bad request before the form appears. The form
      // then carries the query's own fields on to `/approve`, which checks them again.
      readQuery($question, query);
      const fields = [...query].map(
        ([name, value]) =>
          `<input type="hidden" name="${escapeMarkup(name)}" value="${escapeMarkup(value)}">`,
      );
      const refusal = toReturnLink({ error: 'access_denied', state: query.get('state') ?? '' });
      return drawPage(`<form action="approve">
  ${fields.join('\n  ')}
  <label>E-mail<input name="email" type="email" required></label>
  <button>Continue</button>
</form>
<p><a href="${escapeMarkup(refusal)}">Cancel</a>`);
    },
    'GET /approve': ({ query }) => {
      const { email, state, code_challenge: challenge } = readQuery($approval, query);
      const code = randomBytes(32).toString('base64url');
      // The minute starts at the approval, not when the form opens. The challenge is kept for
      // `/token` to compare.
      grants.set(code, { email, challenge, endsAt: Date.now() + CODE_LIFETIME_MS });
      const link = escapeMarkup(toReturnLink({ code, state }));
      return drawPage(`<p><a id="return" href="${link}">Back to the wallet</a>`);
    },
  };
}

/** Exchanges codes and refresh tokens for new tokens, and revokes sign-ins. */
export function tokenRoutes(world: World, accounts: Accounts, grants: Grants): Routes {
  /** By refresh token. Each can be used only once. */
  const renewals = new Map<string, { email: string; signIn: string }>();
  // `signIn` becomes the `jti` of the access token and stays with the refresh token, so one
  // revocation ends both. If the accounts were cleared in the meantime, `open` creates an empty
  // one for this e-mail.
  const issue = (email: string, signIn: string) => {
    const refreshToken = randomBytes(32).toString('base64url');
    renewals.set(refreshToken, { email, signIn });
    const { sub } = accounts.open(email);
    const lifetime = world.settings.signInLifetimeS;
    return { accessToken: issueToken({ sub, email, jti: signIn }, lifetime), refreshToken };
  };

  return {
    'POST /token': request => {
      const { code, codeVerifier } = readAs($exchange, request);
      const grant = grants.get(code);
      // A code is valid for one attempt, right or wrong.
      grants.delete(code);
      // Repeats what the wallet did to make its challenge, so a code alone, without the verifier,
      // is worth nothing.
      const challenge = createHash('sha256').update(codeVerifier).digest('base64url');
      if (!grant || grant.endsAt < Date.now() || grant.challenge !== challenge) {
        throw new Refusal(400, 'This sign-in is over');
      }
      const account = accounts.open(grant.email);
      const { sub, email, status } = account;
      // Each exchange starts a sign-in with its own ID, so revoking it leaves the account's other
      // sign-ins valid.
      const tokens = issue(email, randomUUID());
      const address = findAddress(account);
      // Without an address, `wallet` is undefined, and spreading it below adds no fields.
      const wallet = address && { address, walletType: 'mpc' };
      const person = { sub, email, name: email, status };
      return json({ ...tokens, idToken: tokens.accessToken, ...person, ...wallet });
    },
    'POST /refresh-token': request => {
      const { refreshToken } = readAs($renewal, request);
      const renewal = renewals.get(refreshToken);
      // Deleted before the check, so a second use of the same refresh token gets the 401 as well.
      // The reply brings its successor.
      renewals.delete(refreshToken);
      if (!renewal || accounts.isRevoked(renewal.signIn)) throw new Refusal(401, 'EXPIRED_TOKEN');
      return json(issue(renewal.email, renewal.signIn));
    },
    'POST /revoke-token': request => {
      // Expects an access token that is still valid: `readToken` refuses an expired one, or a
      // refresh token, with 401.
      accounts.revoke(readAs($revocation, request).token);
      return json({});
    },
  };
}

const toReturnLink = (result: Record<string, string>): string =>
  `${RETURN_LINK}?${new URLSearchParams(result)}`;

/**
 * If a name occurs twice, the last value counts. So the e-mail typed into the form, its last
 * field, wins over one already in the query.
 */
function readQuery<T>(schema: z.ZodType<T>, query: URLSearchParams): T {
  const read = schema.safeParse(Object.fromEntries(query));
  if (!read.success) throw new Refusal(400, z.prettifyError(read.error));
  return read.data;
}

/**
 * The script follows the `return` link by itself, if the page has one. It must add the click
 * listener first: in a frame, that listener turns the click into a message to the parent.
 */
const drawPage = (content: string) =>
  html(
    toDocument(
      'Sign in',
      '<link rel="icon" href="data:,">',
      `<style>
  body { font: 16px/1.5 system-ui; margin: 32px 20px; }
  input, button { box-sizing: border-box; width: 100%; min-height: 44px; margin: 4px 0 16px; font: inherit; }
</style>
<h1>Kestrel Account</h1>
${content}
<script>
  // The browser's build of the wallet shows this page in a frame, which can't open the wallet's links.
  if (parent !== window) {
    document.addEventListener('click', event => {
      const link = event.target.closest('a')?.href;
      if (!link) return;
      event.preventDefault();
      parent.postMessage({ link }, '*');
    });
  }
  document.getElementById('return')?.click();
</script>`,
    ),
  );
