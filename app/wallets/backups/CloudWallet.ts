import { formatAddress } from 'app/chains/rules/formatAddress';
import { store } from 'app/core/store/access';
import { device } from 'app/platform/device';
import { SignInRequiredError } from 'app/platform/googleAccount/SignInError';
import { createQueue } from 'kits/createQueue';
import { requirePhrase, toFirstAddress } from 'kits/wallet';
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
 * Backs up recovery phrases to the user's own iCloud or Google Drive. Each backup is encrypted with its own password.
 * `toBackupMessage` has the texts for failures.
 */
export class CloudWallet {
  readonly #backups: KeyBackupManager;
  /** One at a time: two backups at once would both ask the user to choose a cloud account. */
  readonly #inTurn = createQueue();

  constructor(backups: KeyBackupManager) {
    this.#backups = backups;
  }

  /**
   * Returns one backup for each wallet: its oldest. The wallets are sorted by their newest backup, the latest first.
   * Wallets whose files can't be read just now come last, with only their name. `restore` reads all files again.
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

  /** Checks the cloud without a sign-in prompt. If that fails, it returns what this device last knew. */
  async isBackedUp(walletId: string): Promise<boolean> {
    try {
      const { backups, failure } = await this.#backups.readBackups({ walletId, isSilent: true });
      if (backups.length > 0) return true;
      if (failure) throw failure;
      if (this.#findOtherAccount(walletId)) return true;
      // On iPhones, this device's record of the backup stays: the list of files in iCloud may still be incomplete.
      if (!device.isIOS) store.dispatch(removeSyncActivity(walletId));
      return false;
    } catch (error) {
      Log.warn('CloudWallet - isBackedUp', error);
      return Boolean(store.getState().wallet.cloudSyncActivities[walletId]?.data);
    }
  }

  /** Adds a backup. Earlier ones stay. */
  sync(walletId: string, password: string): Promise<void> {
    return this.#inTurn(async () => {
      // Read the phrase before the user signs in to the cloud. Signing in may take so long that the app locks itself.
      const phrase = await readPhrase(walletId);
      if (!phrase) throw new CloudError('UNABLE_TO_RETRIEVE_SECRET_WORDS');
      const name = formatAddress(toFirstAddress(walletId));
      const text = await writeBackup({ id: walletId, name }, phrase, password);
      store.dispatch(recordSyncActivity(await this.#backups.addBackup(walletId, text)));
    });
  }

  /**
   * Returns the phrase of the newest backup of the wallet that the password opens. On Google Drive it reads the account
   * that is signed in, and asks for an account only if there is none.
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
        // If the password doesn't open this backup, it may open the next one: each has its own password.
        const phrase = await openBackup(encryptedData, form).catch(() => undefined);
        if (phrase) return phrase;
      }
    }
    // The password may belong to a backup that couldn't be read.
    if (failure) throw failure;
    throw new CloudError(backups.length > 0 ? 'INCORRECT_PASSWORD' : 'UNABLE_TO_FIND_BAK');
  }

  /** Removes the newest backup. Earlier ones stay. */
  async remove(walletId: string): Promise<void> {
    const { backups, failure } = await this.#backups.readBackups({ walletId });
    // Remove nothing if a file couldn't be read: it may be the newest backup.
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

  /** The Google account that has this device's last backup of the wallet. `undefined` if that is the account in use. */
  #findOtherAccount(walletId: string): string | undefined {
    const { data } = store.getState().wallet.cloudSyncActivities[walletId] ?? {};
    const account = data?.metadata?.cloudInfo?.user.email;
    return account === this.#backups.getAccount() ? undefined : account;
  }
}

/**
 * All texts that the password may have been stored as. Keyboards write "é" as one character or as two, and the backup
 * may come from another keyboard.
 */
const toForms = (password: string): string[] => [
  ...new Set(
    toSpellings(password).flatMap(text => [text, text.normalize('NFC'), text.normalize('NFD')]),
  ),
];

/** Also rejects if the result isn't a valid phrase: a wrong password sometimes decrypts to some text. */
const openBackup = async (encryptedData: string, password: string): Promise<string> =>
  requirePhrase(await new Encryptor({ password }).decrypt(encryptedData));

// The build for each phone lacks the package for the other cloud, so only its own store may be used.
export const cloudWallet = new CloudWallet(
  new KeyBackupManager(device.isIOS ? iCloudStore : new GoogleDriveStore()),
);
