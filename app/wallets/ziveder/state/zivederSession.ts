import { type ExpiredSessionType, setExpiredSessionType } from 'app/core/app/appSlice';
import { waitForState } from 'app/core/store/waitForState';
import type { AppDispatch, RootState } from 'app/shell/store/store';
import { createQueue, type MpcWallet, WalletType } from 'kits/wallet';
import type { Tokens } from 'kits/ziveder';
import { setBackupShareFailed, setDeletionOpen } from '../../state/authSlice';
import { selectAllWallets } from '../../state/selectWallets';
import { walletModule } from '../../walletModule';
import { findMpcWallet, requireMpcWallet } from '../mpcWallets';
import { endsSoon, hasEnded, toExpiredBackup } from '../rules/expiredSession';
import { createSignInClient } from '../signInClient';
import { keepAccount } from './accountService';
import { lookForBackup, markBackup, markSession } from './zivederWallets';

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
    // Nobody could ask for any of it while the sign-in was over.
    dispatch(checkSession()).catch(error => Log.error('resumeSession', error));
  };

/** For an owner who keeps the wallet, though another device has had its account deleted. */
export const recoverAccount = () => (dispatch: AppDispatch) => {
  dispatch(setDeletionOpen(true));
  void takeDeletionBack();
};

/** A token renews a sign-in once: who comes second has to find the next one. */
const inTurn = createQueue();

/** Renews a sign-in that ends soon. Answers whether it still stands. */
async function renewSignIn(): Promise<boolean> {
  const { auth } = requireMpcWallet().getState();
  if (!endsSoon(auth.accessToken)) return true;
  let tokens: Tokens;
  try {
    tokens = await createSignInClient().refreshToken(auth.refreshToken);
  } catch (error) {
    // Whatever else went wrong may be right the next time. An answer that got lost has spent the token, too.
    return error !== 'EXPIRED_TOKEN' || !hasEnded(auth.accessToken);
  }
  // The old ones are worth nothing any more.
  await waitForState(() => !walletModule.isLocked);
  const wallet = findMpcWallet();
  if (wallet?.getState().auth.userId === auth.userId) await keepTokens(wallet, tokens);
  return true;
}

/** Finds out at the start whether the wallet could sign, before somebody needs it to. */
export const checkSession =
  () =>
  async (dispatch: AppDispatch, getState: () => RootState): Promise<void> => {
    if (!findMpcWallet()) {
      // The app may have ended while a wallet was being made: there is none to back up.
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
      // Nobody could type a password for a backup that isn't there: it has to be made.
      if (share === undefined) await dispatch(markBackup({ isMissing: true }));
    } catch (error) {
      const type = toExpiredBackup(error);
      if (type) dispatch(reportExpired(type));
    }
  };
