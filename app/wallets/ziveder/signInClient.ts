import { SSO_CLIENT_ID, SSO_URL, WALLET_MANAGER_URL } from 'app/core/config/buildConfig';
import { DEEPLINK_SOCIAL_LOGIN } from 'app/core/links/linkPrefixes';
import { random } from 'app/platform/random';
import { SignInClient } from 'kits/ziveder';
import { createSignInMemory, type SignInPurpose } from './startedSignIn';

/**
 * A sign-in ends with a link that returns to the app. The client accepts only the link of the sign-in that it started
 * last. With a `purpose`, that sign-in is stored, so that its link works even if the system has ended the app in the
 * meantime.
 */
export const createSignInClient = (purpose?: SignInPurpose): SignInClient =>
  new SignInClient(
    {
      ssoClientId: SSO_CLIENT_ID,
      redirectUri: DEEPLINK_SOCIAL_LOGIN,
      baseSsoUrl: SSO_URL,
      baseApiUrl: WALLET_MANAGER_URL,
    },
    random.getBytes,
    purpose && createSignInMemory(purpose),
  );
