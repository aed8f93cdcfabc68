import { SSO_CLIENT_ID, SSO_URL, WALLET_MANAGER_URL } from 'app/core/config/buildConfig';
import { DEEPLINK_SOCIAL_LOGIN } from 'app/core/links/linkPrefixes';
import { random } from 'app/platform/random';
import { SignInClient } from 'kits/ziveder';
import { createSignInMemory, type SignInPurpose } from './startedSignIn';

/**
 * The client accepts only the link that ends its own sign-in. With a `purpose`, the sign-in is stored, so that the
 * client accepts its link even if the system has ended the app in the meantime.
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
