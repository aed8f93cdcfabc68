import { type ExpiredSessionType, setExpiredSessionType } from 'app/core/app/appSlice';
import type { AppDispatch, RootState } from 'app/shell/store/store';
import { type MpcWallet, WalletType } from 'kits/wallet';
import type { Tokens } from 'kits/ziveder';
import { setBackupShareFailed } from '../../state/authSlice';
import { selectAllWallets } from '../../state/selectWallets';
import { findMpcWallet } from '../mpcWallets';
import { endsSoon, toExpiredBackup } from '../rules/expiredSession';
import { createSignInClient } from '../signInClient';
import { keepAccount } from './accountService';
import { lookForBackup, markSession } from './zivederWallets';

/** Says that the owner has to sign in again, or to type the recovery password. */
export const reportExpired = (type: ExpiredSessionType) => (dispatch: AppDispatch) => {
  dispatch(markSession(type));
  dispatch(setExpiredSessionType(type));
};

const keepTokens = (wallet: MpcWallet, { accessToken, refreshToken }: Tokens) => {
  const { auth } = wallet.getState();
  return wallet.updateState({ auth: { ...auth, accessToken, refreshToken } }, { persist: true });
};

const takeDeletionBack = () =>
  keepAccount().catch(error => Log.error('zivederSession - keepAccount', error));

/** Goes on with a wallet whose owner has signed in once more. */
export const resumeSession =
  (wallet: MpcWallet, tokens: Tokens) => async (dispatch: AppDispatch) => {
    await keepTokens(wallet, tokens);
    dispatch(markSession(undefined));
    // Nobody could ask for it while the sign-in was over.
    void takeDeletionBack();
  };

/** Renews a sign-in that ends soon. Answers whether it still stands. */
async function renewSignIn(wallet: MpcWallet): Promise<boolean> {
  const { auth } = wallet.getState();
  if (!endsSoon(auth.accessToken)) return true;
  let tokens: Tokens;
  try {
    tokens = await createSignInClient().refreshToken(auth.refreshToken);
  } catch (error) {
    // Whatever else went wrong may be right the next time.
    return error !== 'EXPIRED_TOKEN';
  }
  await keepTokens(wallet, tokens);
  return true;
}

/** Finds out at the start whether the wallet could sign, before somebody needs it to. */
export const checkSession =
  () =>
  async (dispatch: AppDispatch, getState: () => RootState): Promise<void> => {
    const wallet = findMpcWallet();
    if (!wallet) {
      // The app may have ended while a wallet was being made: there is none to back up.
      const isListed = selectAllWallets(getState()).some(({ type }) => type === WalletType.MPC);
      if (!isListed) dispatch(setBackupShareFailed(false));
      return;
    }
    if (!(await renewSignIn(wallet))) {
      dispatch(reportExpired('token'));
      return;
    }
    await takeDeletionBack();
    if (getState().auth.backupShareFailed) {
      await dispatch(lookForBackup()).catch(error => Log.error('lookForBackup', error));
      return;
    }
    try {
      const share = await wallet.getShareFromServer(true);
      dispatch(markSession(undefined));
      // Nobody could type a password for a backup that isn't there: it has to be made.
      if (share === undefined) dispatch(setBackupShareFailed(true));
    } catch (error) {
      const type = toExpiredBackup(error);
      if (type) dispatch(reportExpired(type));
    }
  };
