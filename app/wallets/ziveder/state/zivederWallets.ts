import { setIsUnlocked } from 'app/core/app/appSlice';
import { ENV, MPC_TEST_DOMAIN, MPC_TEST_PASSWORD } from 'app/core/config/buildConfig';
import { zivederWalletAdded } from 'app/core/store/walletEvents';
import { ExplainedError, showError } from 'app/core/toast/toasts';
import appLabels from 'app/design-system/labels/appLabels';
import type { AppDispatch, RootState } from 'app/shell/store/store';
import { BackupFailedError, type MpcWallet, OtherWalletError } from 'kits/wallet';
import { toWalletRecords } from '../../rules/toRecords';
import { endPhraseReminder } from '../../state/addWallets';
import { changeAccount, setBackupShareFailed, setDeletionOpen } from '../../state/authSlice';
import { removeOneWallet, wipeWallets } from '../../state/removeWallets';
import { selectRecords } from '../../state/selectWallets';
import { updateAccounts } from '../../state/walletSlice';
import { walletModule } from '../../walletModule';
import type { WalletAccount } from '../../walletRecords';
import { createMpcWallet, findMpcWallet, requireMpcWallet } from '../mpcWallets';
import type { SignedIn } from '../rules/judgeSignIn';
import { keepAccount } from './accountService';

// No thunks with actions of their own: what these take must not travel in one.

type Thunk<Result> = (dispatch: AppDispatch, getState: () => RootState) => Promise<Result>;

interface NewWallet {
  person: SignedIn;
  /** The recovery password. */
  masterPassword: string;
  /** The PIN of a fresh install: whatever the device still holds is wiped first. */
  pin?: string;
}

const toMpcWallet = ({ sub: userId, accessToken, refreshToken, email = '' }: SignedIn) =>
  createMpcWallet({ userId, accessToken, refreshToken, email });

function toAccount(wallet: MpcWallet): WalletAccount {
  const [account] = toWalletRecords(wallet.getState(), { wallets: [], accounts: [] }).accounts;
  if (!account) throw new Error('The wallet has no key');
  return account;
}

/** Puts a wallet that has its key on the device and into the list. */
const keep =
  (wallet: MpcWallet, { status }: SignedIn, pin?: string): Thunk<void> =>
  async (dispatch, getState) => {
    const isDeletionOpen = status === 'deleting';
    dispatch(setDeletionOpen(isDeletionOpen));
    // It is stored together with the wallet: the app may end before the store is written.
    await wallet.updateState({ isDeletionOpen });
    if (pin !== undefined) {
      await dispatch(wipeWallets());
      await walletModule.unlock(pin);
    }
    await walletModule.addWallet(wallet);
    const records = selectRecords(getState());
    const { wallet: record } = toWalletRecords(wallet.getState(), records);
    dispatch(zivederWalletAdded({ wallet: record, accounts: [toAccount(wallet)] }));
    dispatch(endPhraseReminder());
  };

/** Says so in the wallet's own record, too: that outlives the store, on iPhones even the app. */
export const markBackup =
  ({ isMissing }: { isMissing: boolean }): Thunk<void> =>
  async dispatch => {
    dispatch(setBackupShareFailed(isMissing));
    // A mark that stays has the next check ask once more.
    await findMpcWallet()
      ?.updateState({ isBackupMissing: isMissing }, { persist: true })
      .catch(error => Log.error('markBackup', error));
  };

/** Opens the app on the Ziveder wallet's account. */
export const enterZivederWallet = () => (dispatch: AppDispatch) => {
  const account = toAccount(requireMpcWallet());
  dispatch(setIsUnlocked(true));
  void dispatch(changeAccount(account));
};

/** Testers see by such an account what comes after a failed backup. */
const isBackupToFail = ({ email = '' }: SignedIn, masterPassword: string): boolean =>
  ENV !== 'production' &&
  email.includes(`@${MPC_TEST_DOMAIN}`) &&
  masterPassword === MPC_TEST_PASSWORD;

/**
 * Makes a wallet for whoever has signed in, and opens the app on it. After a `BackupFailedError` the wallet
 * is there, but waits for its owner's decision; after any other error there is none.
 */
export const createZivederWallet =
  ({ person, masterPassword, pin }: NewWallet): Thunk<void> =>
  async dispatch => {
    const wallet = toMpcWallet(person);
    await wallet.generateKey(masterPassword);
    // Until the opposite is known: the app may end at any moment.
    await wallet.updateState({ isBackupMissing: true });
    dispatch(setBackupShareFailed(true));
    try {
      await dispatch(keep(wallet, person, pin));
    } catch (error) {
      dispatch(setBackupShareFailed(false));
      throw error;
    }
    if (isBackupToFail(person, masterPassword)) throw new BackupFailedError();
    await wallet.backupShareToServerWithRetry(3);
    let isFound: boolean;
    try {
      isFound = await wallet.syncUserInfo();
    } catch (cause) {
      // Another device was faster. Coins sent to this wallet would be out of reach of the next one.
      const { walletId } = wallet.getState();
      if (pin === undefined) await dispatch(removeOneWallet({ walletId })).unwrap();
      else await dispatch(wipeWallets());
      dispatch(setBackupShareFailed(false));
      throw new ExplainedError(appLabels.dialog.mpcMadeElsewhere, { cause });
    }
    // The next check asks again: later devices may find another wallet.
    if (isFound) await dispatch(markBackup({ isMissing: false }));
    dispatch(enterZivederWallet());
  };

/** Brings in the wallet whose half the recovery password has opened, and opens the app on it. */
export const importZivederWallet =
  ({ person, masterPassword, pin, keystore }: NewWallet & { keystore: string }): Thunk<void> =>
  async dispatch => {
    const wallet = toMpcWallet(person);
    await wallet.createFromShare(keystore, masterPassword);
    await wallet.updateState({ isBackupMissing: false });
    await dispatch(keep(wallet, person, pin));
    dispatch(setBackupShareFailed(false));
    dispatch(enterZivederWallet());
    // Nobody waits for it: the next screen would come over what its owner does by then.
    keepAccount().catch(cause => {
      Log.error('importZivederWallet - keepAccount', cause);
      const { notRecovered } = appLabels.deleteAccount.deleting;
      showError(new ExplainedError(notRecovered, { cause }), 'warning');
    });
  };

/** A backup counts once the service has said that the account's wallet is this one. Silence changes nothing. */
const confirmBackup = (): Thunk<void> => async dispatch => {
  try {
    if (await requireMpcWallet().syncUserInfo()) await dispatch(markBackup({ isMissing: false }));
  } catch (cause) {
    if (!(cause instanceof OtherWalletError)) throw cause;
    throw new ExplainedError(appLabels.dialog.mpcNotOfAccount, { cause });
  }
};

/** Looks whether the backup that is missing had arrived before the app ended. */
export const lookForBackup = (): Thunk<void> => async dispatch => {
  const wallet = requireMpcWallet();
  // Until a key has signed, the account's next sign-in would make another one.
  await wallet.joinKey();
  if ((await wallet.getShareFromServer(true)) !== undefined) await dispatch(confirmBackup());
};

/**
 * Backs a wallet up under a new recovery password. An earlier backup may be there after all, and other devices
 * with it: with new halves they learn that their password is out of date.
 */
export const backUpZivederWallet =
  (masterPassword: string): Thunk<void> =>
  async (dispatch, getState) => {
    const wallet = requireMpcWallet();
    await wallet.changePassword(wallet.getState().masterPassword, masterPassword, 3);
    if (getState().auth.backupShareFailed) await dispatch(confirmBackup());
  };

/** Tries the backup of a new wallet once more, under the password that it has. */
export const retryBackup = (): Thunk<void> => async dispatch => {
  await requireMpcWallet().backupShareToServer();
  await dispatch(confirmBackup());
};

/** Gives the wallet the half that another device has had made, with its new password. */
export const renewShare =
  (keystore: string, masterPassword: string): Thunk<void> =>
  async (dispatch, getState) => {
    await requireMpcWallet().updateState({ keystore, masterPassword }, { persist: true });
    dispatch(markSession(undefined));
    if (getState().auth.backupShareFailed) await dispatch(confirmBackup());
  };

/** Marks the account by what its owner has to do before it signs again, or takes the mark away. */
export const markSession =
  (disabledReason: WalletAccount['disabledReason']) => (dispatch: AppDispatch) => {
    const accounts = findMpcWallet()?.getState().accounts ?? [];
    const changes = { disabledReason };
    dispatch(updateAccounts(accounts.map(({ address: id }) => ({ id, changes }))));
  };
