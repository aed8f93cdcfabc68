import { type ExpiredSessionType, setExpiredSessionType } from 'app/core/app/appSlice';
import { waitForState } from 'app/core/store/waitForState';
import type { AppDispatch, RootState } from 'app/shell/store/store';
import { createQueue } from 'kits/createQueue';
import { type MpcWallet, WalletType } from 'kits/wallet';
import type { Tokens } from 'kits/ziveder';
import { setBackupShareFailed, setDeletionOpen } from '../../state/authSlice';
import { selectAllWallets } from '../../state/selectWallets';
import { walletModule } from '../../walletModule';
import { findMpcWallet, requireMpcWallet } from '../mpcWallets';
import { endsSoon, hasEnded, toExpiredBackup } from '../rules/expiredSession';
import { createSignInClient } from '../signInClient';
import { undeleteAccount } from './accountService';
import { lookForBackup, markBackup, markSession } from './zivederWallets';

/** Marks the account as unable to sign, and asks the user to sign in again or to type the recovery password. */
export const reportExpired = (type: ExpiredSessionType) => (dispatch: AppDispatch) => {
  dispatch(markSession(type));
  dispatch(setExpiredSessionType(type));
};

const keepTokens = (wallet: MpcWallet, { accessToken, refreshToken }: Tokens) => {
  const { auth } = wallet.getState();
  return wallet.updateState({ auth: { ...auth, accessToken, refreshToken } }, { persist: true });
};

const takeDeletionBack = () =>
  undeleteAccount().catch(error => Log.error('zivederSession - undeleteAccount', error));

/** Stores the new tokens after the owner has signed in again, and repeats the checks. */
export const resumeSession =
  (wallet: MpcWallet, tokens: Tokens) => async (dispatch: AppDispatch) => {
    await keepTokens(wallet, tokens);
    dispatch(markSession(undefined));
    // These checks weren't possible while the sign-in had expired.
    dispatch(checkSession()).catch(error => Log.error('resumeSession', error));
  };

/**
 * Cancels the deletion of the account, which another device has requested, because the user wants to keep the wallet.
 */
export const recoverAccount = () => (dispatch: AppDispatch) => {
  dispatch(setDeletionOpen(true));
  void takeDeletionBack();
};

/** One at a time: a refresh token works only once, so a second renewal needs the new one. */
const inTurn = createQueue();

/** Renews a sign-in that expires soon. Resolves with `false` if the owner has to sign in again. */
async function renewSignIn(): Promise<boolean> {
  const { auth } = requireMpcWallet().getState();
  if (!endsSoon(auth.accessToken)) return true;
  let tokens: Tokens;
  try {
    tokens = await createSignInClient().refreshToken(auth.refreshToken);
  } catch (error) {
    // After "EXPIRED_TOKEN", the refresh token is useless. If it was used up by a request whose response got lost, the
    // access token may still be valid. Then the owner needn't sign in yet. Any other error may be temporary.
    return error !== 'EXPIRED_TOKEN' || !hasEnded(auth.accessToken);
  }
  // The old refresh token is used up, so the new tokens must be stored. If the app has locked itself meanwhile, this
  // waits for the unlock.
  await waitForState(() => !walletModule.isLocked);
  const wallet = findMpcWallet();
  if (wallet?.getState().auth.userId === auth.userId) await keepTokens(wallet, tokens);
  return true;
}

/** Checks at the start whether the Ziveder wallet can sign, before the user needs it. */
export const checkSession =
  () =>
  async (dispatch: AppDispatch, getState: () => RootState): Promise<void> => {
    if (!findMpcWallet()) {
      // If the app ended while it created a wallet, there is nothing to back up.
      const isListed = selectAllWallets(getState()).some(({ type }) => type === WalletType.MPC);
      if (!isListed) dispatch(setBackupShareFailed(false));
      return;
    }
    if (!(await inTurn(renewSignIn))) {
      dispatch(reportExpired('token'));
      return;
    }
    await takeDeletionBack();
    if (getState().auth.backupShareFailed) {
      await dispatch(lookForBackup()).catch(error => Log.error('lookForBackup', error));
      return;
    }
    try {
      const share = await requireMpcWallet().getShareFromServer(true);
      dispatch(markSession(undefined));
      // Without a backup, there is no password to ask for: the user has to make a new backup.
      if (share === undefined) await dispatch(markBackup({ isMissing: true }));
    } catch (error) {
      const type = toExpiredBackup(error);
      if (type) dispatch(reportExpired(type));
    }
  };
