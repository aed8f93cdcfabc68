/*
 * Runs whole sign-ins while the test plays the system's browser. `openSignIn` puts provider
 * settings into the store, starts the sign-in and reads the address that the app opened; its
 * `answer` then sends a redirect link to the app's listeners. The result shows how the redirect
 * was judged and, if it carried a code, how the token exchange went.
 */
import { links } from 'app/platform/links';
import { openTestStore } from 'app/shell/store/testing/openTestStore';
import { OAuth2Platform, OAuth2ResultType } from 'kits/dapp';
import { provideSandbox } from '../../../../../../sandbox/startSandboxForApp.ts';
import { setTwitterConfig } from './externalAuthConfigSlice';
import { triggerOAuth2 } from './triggerOAuth2';

provideSandbox();

/** Starts a sign-in. `answer` plays the system, which passes a link back to the app. */
async function openSignIn() {
  const { store } = await openTestStore();
  const settings = {
    authorize_url: 'https://x.example/a?b=c',
    client_id: 'kestrel',
    scopes: ['d', 'e'],
  };
  // Must come before the sign-in starts, which would otherwise find no settings and fail without
  // opening a page.
  store.dispatch(setTwitterConfig(settings));
  const listeners = new Set<(url: string) => void>();
  jest.spyOn(links, 'subscribe').mockImplementation(listener => {
    listeners.add(listener);
    return () => void listeners.delete(listener);
  });
  const open = jest.spyOn(links, 'open').mockResolvedValue(undefined);
  const outcome = triggerOAuth2(OAuth2Platform.X);
  await Promise.resolve();
  // The last call counts, because a test may start two sign-ins on the same spy.
  const page = new URL(open.mock.calls.at(-1)?.[0] ?? '');
  const answer = (said: Record<string, string>) => {
    // The page's own `state` is sent back by default. As `said` is spread after it, a test can
    // replace it with a foreign one.
    const query = new URLSearchParams({ state: page.searchParams.get('state') ?? '', ...said });
    // Loops over a copy, since a listener that accepts the link unsubscribes during the loop.
    for (const listener of [...listeners]) listener(`ravuvedazavar://?${query}`);
  };
  return { outcome, page, answer, listeners };
}

test("the provider's code is exchanged for a token", async () => {
  const { outcome, page, answer, listeners } = await openSignIn();
  // `b` comes first because the query of the provider's address is kept and the app's parameters
  // are appended to it.
  expect([...page.searchParams.keys()]).toEqual([
    'b',
    'client_id',
    'redirect_uri',
    'scope',
    'response_type',
    'state',
    'code_challenge',
    'code_challenge_method',
  ]);
  expect(page.searchParams.get('scope')).toBe('d e');
  // The exchange in these tests accepts a code that equals the challenge, which proves that the
  // matching verifier was sent. The code `other` fails below for this reason.
  answer({ code: page.searchParams.get('code_challenge') ?? '' });
  expect(await outcome).toEqual({ type: OAuth2ResultType.SUCCESS, accessToken: 'twitter-token' });
  expect(listeners.size).toBe(0);
});

test.each([
  ['the user refuses', { error: 'access_denied' }, OAuth2ResultType.CANCELED],
  [
    'the code belongs to another sign-in',
    { state: 'foreign', code: 'code' },
    OAuth2ResultType.ERROR,
  ],
  [
    'the refusal belongs to another sign-in',
    { state: 'foreign', error: 'access_denied' },
    OAuth2ResultType.ERROR,
  ],
  ['the provider fails', { error: 'server_error' }, OAuth2ResultType.ERROR],
  ['there is no code', {}, OAuth2ResultType.ERROR],
  ['the code is not for this verifier', { code: 'other' }, OAuth2ResultType.ERROR],
])('returns no token if %s', async (_why, said, type) => {
  const { outcome, answer } = await openSignIn();
  answer(said);
  expect(await outcome).toMatchObject({ type });
});

test('a new sign-in cancels the one that is in progress', async () => {
  const { outcome } = await openSignIn();
  const next = await openSignIn();
  // Awaited only now, since the first sign-in gets no redirect and is settled by the start of the
  // second.
  expect(await outcome).toEqual({ type: OAuth2ResultType.CANCELED });
  next.answer({ error: 'access_denied' });
  expect(await next.outcome).toEqual({ type: OAuth2ResultType.CANCELED });
});
