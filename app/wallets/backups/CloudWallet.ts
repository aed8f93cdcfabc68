import { formatAddress } from 'app/chains/rules/formatAddress';
import { store } from 'app/core/store/access';
import { device } from 'app/platform/device';
import { SignInRequiredError } from 'app/platform/googleAccount/SignInError';
import { createQueue, requirePhrase, toFirstAddress } from 'kits/wallet';
import { toSpellings } from '../rules/typedPassword';
import { Encryptor } from '../secrets/Encryptor';
import { readPhrase } from '../secrets/readSecrets';
import { recordSyncActivity, removeSyncActivity } from '../state/walletSlice';
import { type ListedBackup, readFileName, writeBackup } from './BackupData';
import { CloudError, OtherAccountError } from './CloudStore';
import { GoogleDriveStore } from './GoogleDriveStore';
import { iCloudStore } from './ICloudStore';
import { KeyBackupManager } from './KeyBackupManager';

/**
 * Backups of recovery phrases in the user's own cloud, each under a password of its own. Whatever fails
 * rejects; a `CloudError` says what the user is told.
 */
export class CloudWallet {
  readonly #backups: KeyBackupManager;
  /** Two backups at a time would each ask for the cloud's account. */
  readonly #inTurn = createQueue();

  constructor(backups: KeyBackupManager) {
    this.#backups = backups;
  }

  /**
   * One for each wallet: its first backup, in the order of the latest ones. At the end stand the wallets
   * that the cloud only names just now. A restore asks for their files again.
   */
  async list(): Promise<ListedBackup[]> {
    const { backups, unread } = await this.#backups.readBackups({ isPatient: true });
    const byWallet = new Map<string, ListedBackup>();
    for (const backup of backups) byWallet.set(backup.id, backup);
    for (const backup of unread.map(readFileName)) {
      if (!byWallet.has(backup.id)) byWallet.set(backup.id, backup);
    }
    return [...byWallet.values()];
  }

  /** Asks without a sign-in. What can't be asked is as it was when this device last knew. */
  async isBackedUp(walletId: string): Promise<boolean> {
    try {
      const { backups, failure } = await this.#backups.readBackups({ walletId, isSilent: true });
      if (backups.length > 0) return true;
      if (failure) throw failure;
      if (this.#findOtherAccount(walletId)) return true;
      // An iPhone may not have heard yet what lies in iCloud.
      if (!device.isIOS) store.dispatch(removeSyncActivity(walletId));
      return false;
    } catch (error) {
      Log.warn('CloudWallet - isBackedUp', error);
      return Boolean(store.getState().wallet.cloudSyncActivities[walletId]?.data);
    }
  }

  /** Makes another backup. Those before it stay. */
  sync(walletId: string, password: string): Promise<void> {
    return this.#inTurn(async () => {
      // Before the sign-in, which may take long enough for the app to lock itself.
      const phrase = await readPhrase(walletId);
      if (!phrase) throw new CloudError('UNABLE_TO_RETRIEVE_SECRET_WORDS');
      const name = formatAddress(toFirstAddress(walletId));
      const text = await writeBackup({ id: walletId, name }, phrase, password);
      store.dispatch(recordSyncActivity(await this.#backups.addBackup(walletId, text)));
    });
  }

  /**
   * The phrase of the wallet's newest backup that the password opens. On Google Drive it is the account that
   * the list came from, unless its owner has signed out since.
   */
  async restore(walletId: string, password: string): Promise<string> {
    const { backups, failure } = await this.#backups
      .readBackups({ walletId, isSilent: true })
      .catch(error => {
        if (!(error instanceof SignInRequiredError)) throw error;
        return this.#backups.readBackups({ walletId });
      });
    for (const { encryptedData } of backups) {
      for (const form of toForms(password)) {
        // Another backup may have another password.
        const phrase = await openBackup(encryptedData, form).catch(() => undefined);
        if (phrase) return phrase;
      }
    }
    // It may open the one that the cloud didn't give.
    if (failure) throw failure;
    throw new CloudError(backups.length > 0 ? 'INCORRECT_PASSWORD' : 'UNABLE_TO_FIND_BAK');
  }

  /** Removes the newest backup. Earlier ones stay. */
  async remove(walletId: string): Promise<void> {
    const { backups, failure } = await this.#backups.readBackups({ walletId });
    // The newest may be one that the cloud didn't give.
    if (failure) throw failure;
    const [newest] = backups;
    const otherAccount = this.#findOtherAccount(walletId);
    if (!newest) {
      throw otherAccount
        ? new OtherAccountError(otherAccount)
        : new CloudError('UNABLE_TO_FIND_BAK');
    }
    await this.#backups.removeBackup(newest);
    if (!otherAccount) store.dispatch(removeSyncActivity(walletId));
  }

  /** Where this device has backed the wallet up, unless it is the Google account that was just asked. */
  #findOtherAccount(walletId: string): string | undefined {
    const { data } = store.getState().wallet.cloudSyncActivities[walletId] ?? {};
    const account = data?.metadata?.cloudInfo?.user.email;
    return account === this.#backups.getAccount() ? undefined : account;
  }
}

/** Keyboards write accented letters in one piece or in two: the backup may come from another one. */
const toForms = (password: string): string[] => [
  ...new Set(
    toSpellings(password).flatMap(text => [text, text.normalize('NFC'), text.normalize('NFD')]),
  ),
];

/** Now and then a wrong password gives a text too, but no phrase. */
const openBackup = async (encryptedData: string, password: string): Promise<string> =>
  requirePhrase(await new Encryptor({ password }).decrypt(encryptedData));

// Each phone's app is built without the package that serves the other cloud, so nothing of that runs.
export const cloudWallet = new CloudWallet(
  new KeyBackupManager(device.isIOS ? iCloudStore : new GoogleDriveStore()),
);
