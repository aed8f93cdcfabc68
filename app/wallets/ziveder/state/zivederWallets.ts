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
import type { SignedIn } from '../rules/toAccountWalletState';
import { undeleteAccount } from './accountService';

// Plain thunks, because the actions of `createAsyncThunk` would contain the secrets that are passed here.

type Thunk<Result> = (dispatch: AppDispatch, getState: () => RootState) => Promise<Result>;

interface NewWallet {
  person: SignedIn;
  /** The recovery password. */
  masterPassword: string;
  /** The new PIN, if this is the first wallet. Wallets that are still on the device are wiped first. */
  pin?: string;
}

const toMpcWallet = ({ sub: userId, accessToken, refreshToken, email = '' }: SignedIn) =>
  createMpcWallet({ userId, accessToken, refreshToken, email });

function toAccount(wallet: MpcWallet): WalletAccount {
  const [account] = toWalletRecords(wallet.getState(), { wallets: [], accounts: [] }).accounts;
  if (!account) throw new Error('The wallet has no key');
  return account;
}

/** Stores a wallet that has its key, and adds it to the list. */
const keep =
  (wallet: MpcWallet, { status }: SignedIn, pin?: string): Thunk<void> =>
  async (dispatch, getState) => {
    const isDeletionOpen = status === 'deleting';
    dispatch(setDeletionOpen(isDeletionOpen));
    // Stored together with the wallet: the app may end before the Redux store is saved.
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

/**
 * Records whether the backup is missing, in the Redux store and in the wallet itself. The wallet's record survives the
 * loss of the Redux store, and on iPhones even a reinstall.
 */
export const markBackup =
  ({ isMissing }: { isMissing: boolean }): Thunk<void> =>
  async dispatch => {
    dispatch(setBackupShareFailed(isMissing));
    // If the wallet's record can't be changed, `checkSession` checks the backup again after the next unlock.
    await findMpcWallet()
      ?.updateState({ isBackupMissing: isMissing }, { persist: true })
      .catch(error => Log.error('markBackup', error));
  };

/** Opens the app with the Ziveder wallet's account as the current one. */
export const enterZivederWallet = () => (dispatch: AppDispatch) => {
  const account = toAccount(requireMpcWallet());
  dispatch(setIsUnlocked(true));
  void dispatch(changeAccount(account));
};

/** With this account and password, testers see what happens after a failed backup. */
const isBackupToFail = ({ email = '' }: SignedIn, masterPassword: string): boolean =>
  ENV !== 'production' &&
  email.includes(`@${MPC_TEST_DOMAIN}`) &&
  masterPassword === MPC_TEST_PASSWORD;

/**
 * Creates a wallet for a sign-in, and opens the app with it. After a `BackupFailedError` the wallet exists, and the
 * user chooses to retry or to go on without a backup. After any other error there is no wallet, unless its removal
 * failed or the app has locked itself meanwhile.
 */
export const createZivederWallet =
  ({ person, masterPassword, pin }: NewWallet): Thunk<void> =>
  async dispatch => {
    const wallet = toMpcWallet(person);
    await wallet.generateKey(masterPassword);
    // The backup counts as missing until it is confirmed: the app may end at any moment.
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
      // Another device has created the account's wallet first. A sign-in would never find this one, so it is removed:
      // coins sent to it would be lost with this device.
      const { walletId } = wallet.getState();
      if (pin === undefined) await dispatch(removeOneWallet({ walletId })).unwrap();
      else await dispatch(wipeWallets());
      dispatch(setBackupShareFailed(false));
      throw new ExplainedError(appLabels.dialog.mpcMadeElsewhere, { cause });
    }
    // If the service didn't respond, the backup still counts as missing, and the next `checkSession` checks again.
    if (isFound) await dispatch(markBackup({ isMissing: false }));
    dispatch(enterZivederWallet());
  };

/** Adds the wallet whose key share the recovery password has decrypted, and opens the app with it. */
export const importZivederWallet =
  ({ person, masterPassword, pin, keystore }: NewWallet & { keystore: string }): Thunk<void> =>
  async dispatch => {
    const wallet = toMpcWallet(person);
    await wallet.createFromShare(keystore, masterPassword);
    await wallet.updateState({ isBackupMissing: false });
    await dispatch(keep(wallet, person, pin));
    dispatch(setBackupShareFailed(false));
    dispatch(enterZivederWallet());
    // Not awaited: the next screen would open late and interrupt the user.
    undeleteAccount().catch(cause => {
      Log.error('importZivederWallet - undeleteAccount', cause);
      const { notRecovered } = appLabels.deleteAccount.deleting;
      showError(new ExplainedError(notRecovered, { cause }), 'warning');
    });
  };

/**
 * Marks the backup as made, if the Ziveder service names this wallet as the account's. If the service doesn't respond,
 * the backup still counts as missing.
 */
const confirmBackup = (): Thunk<void> => async dispatch => {
  try {
    if (await requireMpcWallet().syncUserInfo()) await dispatch(markBackup({ isMissing: false }));
  } catch (cause) {
    if (!(cause instanceof OtherWalletError)) throw cause;
    throw new ExplainedError(appLabels.dialog.mpcNotOfAccount, { cause });
  }
};

/** Checks whether a backup that counts as missing has reached the Ziveder service after all. */
export const lookForBackup = (): Thunk<void> => async dispatch => {
  const wallet = requireMpcWallet();
  // For the Ziveder service, `joinKey` counts as a signature. A wallet without a backup belongs to the account only
  // once it has signed. Until then, the next sign-in would create another wallet.
  await wallet.joinKey();
  if ((await wallet.getShareFromServer(true)) !== undefined) await dispatch(confirmBackup());
};

/**
 * Backs a wallet up with a new recovery password. This also creates new key shares, so that the user's other devices
 * ask for the new password.
 */
export const backUpZivederWallet =
  (masterPassword: string): Thunk<void> =>
  async (dispatch, getState) => {
    const wallet = requireMpcWallet();
    await wallet.changePassword(wallet.getState().masterPassword, masterPassword, 3);
    if (getState().auth.backupShareFailed) await dispatch(confirmBackup());
  };

/** Retries the backup of a new wallet, with the same password. */
export const retryBackup = (): Thunk<void> => async dispatch => {
  await requireMpcWallet().backupShareToServer();
  await dispatch(confirmBackup());
};

/** Stores the key share and the password that another device has renewed. */
export const renewShare =
  (keystore: string, masterPassword: string): Thunk<void> =>
  async (dispatch, getState) => {
    await requireMpcWallet().updateState({ keystore, masterPassword }, { persist: true });
    dispatch(markSession(undefined));
    if (getState().auth.backupShareFailed) await dispatch(confirmBackup());
  };

/** Sets what the owner has to do before the account can sign again, or clears it. */
export const markSession =
  (disabledReason: WalletAccount['disabledReason']) => (dispatch: AppDispatch) => {
    const accounts = findMpcWallet()?.getState().accounts ?? [];
    const changes = { disabledReason };
    dispatch(updateAccounts(accounts.map(({ address: id }) => ({ id, changes }))));
  };
