import { ACCOUNT_SERVICE_URL, WALLET_MANAGER_URL } from 'app/core/config/buildConfig';
import { withinTime } from 'kits/withinTime';
import { signerManager } from '../../signerManager';

const LIMIT_MS = 30_000;

async function post(url: string, body: object): Promise<void> {
  const answer = await withinTime(LIMIT_MS, signal =>
    fetch(url, {
      method: 'POST',
      headers: { Accept: 'application/json', 'Content-Type': 'application/json' },
      body: JSON.stringify(body),
      signal,
    }),
  );
  if (!answer.ok) throw new Error(`status code is ${answer.status}`);
}

/** Has the wallet's own key agree to a change of the account: a stolen sign-in alone changes nothing. */
async function change(path: string, address: string, accessToken: string): Promise<void> {
  const signer = await signerManager.getSignerForAddress(address);
  const signature = await signer?.signMessage(accessToken);
  if (!signature) throw new Error('No signer found');
  await post(`${ACCOUNT_SERVICE_URL}/v2/public/auth/kestrel/${path}`, {
    signature,
    message: accessToken,
  });
}

export const requestDeletion = (address: string, accessToken: string): Promise<void> =>
  change('request-delete', address, accessToken);

/** Takes a deletion back that is still under way. */
export const undeleteAccount = (address: string, accessToken: string): Promise<void> =>
  change('undelete', address, accessToken);

/** Ends a sign-in with all its tokens. */
export const revokeToken = (token: string): Promise<void> =>
  post(`${WALLET_MANAGER_URL}/wallet-manager/v2/public/account/revoke-token`, { token });
