import { ACCOUNT_SERVICE_URL, WALLET_MANAGER_URL } from 'app/core/config/buildConfig';
import { store } from 'app/core/store/access';
import { createQueue } from 'kits/createQueue';
import { withinTime } from 'kits/withinTime';
import { signerManager } from '../../signerManager';
import { setDeletionOpen } from '../../state/authSlice';
import { findMpcWallet, requireMpcWallet } from '../mpcWallets';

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

/** Requests a change of the account, signed with the wallet's own key. So a stolen sign-in alone changes nothing. */
async function change(path: string, address: string, accessToken: string): Promise<void> {
  const signer = await signerManager.getSignerForAddress(address);
  const signature = await signer?.signMessage(accessToken);
  if (!signature) throw new Error('No signer found');
  await post(`${ACCOUNT_SERVICE_URL}/v2/public/auth/kestrel/${path}`, {
    signature,
    message: accessToken,
  });
}

/**
 * Records in the wallet itself whether the service may be deleting its account. This record survives the loss of the
 * Redux store, and on iPhones even a reinstall.
 */
const recordDeletion = async (isDeletionOpen: boolean): Promise<void> =>
  requireMpcWallet().updateState({ isDeletionOpen }, { persist: true });

/** One at a time: otherwise, `undeleteAccount` would clear the record of a deletion that is still being requested. */
const inTurn = createQueue();

function requireAccount(): { address: string; accessToken: string } {
  const { accounts = [], auth } = findMpcWallet()?.getState() ?? {};
  const [account] = accounts;
  if (!account || !auth) throw new Error('There is no Ziveder wallet');
  return { address: account.address, accessToken: auth.accessToken };
}

/**
 * Requests the deletion of the Ziveder wallet's account, then calls `removeWallet`. If this rejects, the service may
 * have received the request all the same. `undeleteAccount` can cancel the deletion as long as the wallet is on this
 * device.
 */
export const deleteAccount = (removeWallet: () => Promise<void>): Promise<void> =>
  inTurn(async () => {
    const { address, accessToken } = requireAccount();
    await recordDeletion(true);
    store.dispatch(setDeletionOpen(true));
    await change('request-delete', address, accessToken);
    await removeWallet();
    // Revoked last: without the token, the deletion couldn't be cancelled.
    void revokeToken(accessToken).catch(error => Log.error('Revoke error:', error));
  });

/** Cancels a deletion that may be in progress. `isDeletionOpen` stays true until the service has confirmed this. */
export const undeleteAccount = (): Promise<void> =>
  inTurn(async () => {
    if (!store.getState().auth.isDeletionOpen) return;
    const { address, accessToken } = requireAccount();
    const logFailure = (error: unknown) => Log.error('undeleteAccount - recordDeletion', error);
    // If another device has requested the deletion, only the Redux store says so until now.
    await recordDeletion(true).catch(logFailure);
    await change('undelete', address, accessToken);
    store.dispatch(setDeletionOpen(false));
    // If this fails, the record says that the deletion is still open, and `checkSession` cancels it again after the
    // next unlock.
    await recordDeletion(false).catch(logFailure);
  });

/** Ends a sign-in with all its tokens. */
const revokeToken = (token: string): Promise<void> =>
  post(`${WALLET_MANAGER_URL}/wallet-manager/v2/public/account/revoke-token`, { token });
