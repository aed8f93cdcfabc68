import { bytesToHex } from '@noble/hashes/utils.js';
import { INTERNAL_DEEPLINK_PREFIX } from 'app/core/links/linkPrefixes';
import { store } from 'app/core/store/access';
import { commonLabel } from 'app/design-system/labels/appLabels';
import { appState } from 'app/platform/appState';
import { links } from 'app/platform/links';
import { random } from 'app/platform/random';
import { randomUUID } from 'app/platform/random/randomUUID';
import { OAuth2Platform, OAuth2ResultType } from 'kits/dapp';
import { generateCodeChallenge } from 'kits/ziveder';
import { externalAuthApi } from './externalAuthApi';

const REDIRECT_URI = INTERNAL_DEEPLINK_PREFIX;
const AT_MOST_MS = 300_000;
/** The link that brings the app back may come a little after the app itself. */
const LINK_DELAY_MS = 1000;

type OAuth2Result =
  | { type: typeof OAuth2ResultType.SUCCESS; accessToken: string }
  | { type: typeof OAuth2ResultType.ERROR; error: unknown }
  | { type: typeof OAuth2ResultType.CANCELED };

const CANCELED: OAuth2Result = { type: OAuth2ResultType.CANCELED };
const failWith = (error: unknown): OAuth2Result => ({ type: OAuth2ResultType.ERROR, error });
const FAILED = failWith(commonLabel.errorMessage);

/** Cancels the sign-in that still waits for its redirect. Only one runs at a time. */
let giveUp = () => {};

/** Signs the user in at a provider, in the system's browser, and returns the provider's access token. */
export async function triggerOAuth2(platform: string): Promise<OAuth2Result> {
  giveUp();
  const { twitter, discord } = store.getState().externalAuthConfig;
  const settings = { [OAuth2Platform.X]: twitter, [OAuth2Platform.DISCORD]: discord }[platform];
  if (!settings) return FAILED;
  try {
    const codeVerifier = bytesToHex(random.getBytes(32));
    const state = randomUUID();
    const page = new URL(settings.authorize_url);
    const parameters = {
      client_id: settings.client_id,
      redirect_uri: REDIRECT_URI,
      scope: settings.scopes.join(' '),
      response_type: 'code',
      state,
      code_challenge: generateCodeChallenge(codeVerifier),
      code_challenge_method: 'S256',
    };
    for (const [name, value] of Object.entries(parameters)) page.searchParams.append(name, value);
    const redirect = waitForRedirect();
    await links.open(page.href).catch(error => {
      redirect.end();
      throw error;
    });
    const answer = await redirect.answer;
    if (!answer) return CANCELED;
    // The response may belong to another sign-in.
    if (answer.get('state') !== state) return FAILED;
    if (answer.get('error') === 'access_denied') return CANCELED;
    const code = answer.get('code');
    if (answer.get('error') || !code) return FAILED;
    return await exchange(platform, code, codeVerifier);
  } catch (error) {
    Log.error('triggerOAuth2 error', error);
    return FAILED;
  }
}

/**
 * Waits for the link that leads back to the app, and resolves with its parameters. `undefined` if the user returns
 * without one, or after five minutes.
 */
function waitForRedirect() {
  let resolve = (_said?: URLSearchParams) => {};
  const answer = new Promise<URLSearchParams | undefined>(settle => {
    resolve = settle;
  });
  let wasAway = appState.getCurrent() === 'background';
  const timers = [setTimeout(() => end(), AT_MOST_MS)];
  const stops = [
    links.subscribe(url => {
      const said = url.startsWith(REDIRECT_URI) && URL.parse(url)?.searchParams;
      if (said && (said.has('state') || said.has('error'))) end(said);
    }),
    appState.subscribe(status => {
      if (status === 'background') wasAway = true;
      if (status === 'active' && wasAway) timers.push(setTimeout(() => end(), LINK_DELAY_MS));
    }),
  ];
  const end = (said?: URLSearchParams) => {
    for (const stop of stops) stop();
    timers.forEach(clearTimeout);
    resolve(said);
  };
  giveUp = end;
  return { answer, end };
}

async function exchange(
  platform: string,
  code: string,
  code_verifier: string,
): Promise<OAuth2Result> {
  const { exchangeDiscordToken, exchangeTwitterToken } = externalAuthApi.endpoints;
  const endpoint =
    platform === OAuth2Platform.DISCORD ? exchangeDiscordToken : exchangeTwitterToken;
  const body = {
    grant_type: 'authorization_code',
    redirect_uri: REDIRECT_URI,
    code,
    code_verifier,
  } as const;
  // With tracking, the store would keep the token.
  const { data, error } = await store.dispatch(endpoint.initiate(body, { track: false }));
  const accessToken = data?.token?.access_token;
  if (accessToken) return { type: OAuth2ResultType.SUCCESS, accessToken };
  return error ? failWith(error) : FAILED;
}
