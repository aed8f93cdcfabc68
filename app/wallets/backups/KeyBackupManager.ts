import { type BackupData, createFileName, isBackupFile, readBackup } from './BackupData';
import { CloudError, type CloudFile, type CloudOptions, type CloudStore } from './CloudStore';

interface BackupOptions extends CloudOptions {
  walletId?: string;
}

/** Reads and writes the backup files in the user's cloud. There is no cache: each call reads the cloud. */
export class KeyBackupManager {
  readonly #cloud: CloudStore;

  constructor(cloud: CloudStore) {
    this.#cloud = cloud;
  }

  /**
   * Returns the backups of all wallets, or of one, newest first. Damaged files are left out. `unread` has the files
   * that are listed but can't be read just now, and `failure` says why.
   */
  async readBackups({ walletId, ...options }: BackupOptions = {}): Promise<{
    backups: BackupData[];
    unread: CloudFile[];
    failure?: unknown;
  }> {
    if (walletId === '') throw new CloudError('UNABLE_TO_FIND_BAK');
    const files = (await this.#cloud.listFiles(options)).filter(
      file => isBackupFile(file) && (!walletId || file.path.includes(walletId)),
    );
    const backups: BackupData[] = [];
    const unread: CloudFile[] = [];
    let failure: unknown;
    const read = async (file: CloudFile) => {
      try {
        backups.push(await this.#read(file));
      } catch (error) {
        if (error instanceof CloudError && error.code === 'INVALID_DATA') return;
        unread.push(file);
        failure = error;
      }
    };
    await Promise.all(files.map(read));
    backups.sort((a, b) => (b.metadata.createdAt ?? 0) - (a.metadata.createdAt ?? 0));
    return { backups, unread, failure };
  }

  /** Never overwrites earlier backups: the newest isn't always the one that the user's password opens. */
  async addBackup(walletId: string, text: string): Promise<BackupData> {
    const file = await this.#cloud.writeFile(createFileName(walletId), text);
    return readBackup(text, file, this.#cloud.getCloudInfo());
  }

  removeBackup({ file }: BackupData): Promise<void> {
    // No sign-in: there was one when the backup was found.
    return this.#cloud.deleteFile(file, { isSilent: true });
  }

  /** The e-mail address of the Google account in use. `undefined` for iCloud. */
  getAccount(): string | undefined {
    return this.#cloud.getCloudInfo()?.user.email;
  }

  async #read(file: CloudFile): Promise<BackupData> {
    const text = await this.#cloud.readFile(file, { isSilent: true });
    return readBackup(text, file, this.#cloud.getCloudInfo());
  }
}
