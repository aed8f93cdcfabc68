import { ACCOUNT_SERVICE_URL, WALLET_MANAGER_URL } from 'app/core/config/buildConfig';
import { store } from 'app/core/store/access';
import { createQueue } from 'kits/wallet';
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

/** The wallet's own record outlives the store, on iPhones even the app. */
const recordDeletion = async (isDeletionOpen: boolean): Promise<void> =>
  requireMpcWallet().updateState({ isDeletionOpen }, { persist: true });

/** A deletion that is taken back while it is asked for would count as open no more. */
const inTurn = createQueue();

function requireAccount(): { address: string; accessToken: string } {
  const { accounts = [], auth } = findMpcWallet()?.getState() ?? {};
  const [account] = accounts;
  if (!account || !auth) throw new Error('Wallet not existed');
  return { address: account.address, accessToken: auth.accessToken };
}

/**
 * Has the service delete the Ziveder wallet's account, and then `removeWallet` remove the wallet. The service
 * may have heard of it also when this rejects: as long as the wallet stays, `keepAccount` has something to do.
 */
export const deleteAccount = (removeWallet: () => Promise<void>): Promise<void> =>
  inTurn(async () => {
    const { address, accessToken } = requireAccount();
    await recordDeletion(true);
    store.dispatch(setDeletionOpen(true));
    await change('request-delete', address, accessToken);
    await removeWallet();
    // Not before: nobody could take the deletion back without it.
    void revokeToken(accessToken).catch(error => Log.error('Revoke error:', error));
  });

/** Takes back a deletion that may be under way. Whatever isn't a "yes" of the service leaves it open. */
export const keepAccount = (): Promise<void> =>
  inTurn(async () => {
    if (!store.getState().auth.isDeletionOpen) return;
    const { address, accessToken } = requireAccount();
    const logFailure = (error: unknown) => Log.error('keepAccount - recordDeletion', error);
    // One that another device has asked for stands only in the store so far.
    await recordDeletion(true).catch(logFailure);
    await change('undelete', address, accessToken);
    store.dispatch(setDeletionOpen(false));
    // A mark that stays has this asked once more.
    await recordDeletion(false).catch(logFailure);
  });

/** Ends a sign-in with all its tokens. */
const revokeToken = (token: string): Promise<void> =>
  post(`${WALLET_MANAGER_URL}/wallet-manager/v2/public/account/revoke-token`, { token });
