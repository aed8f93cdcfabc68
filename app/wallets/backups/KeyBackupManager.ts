import { type BackupData, createFileName, isBackupFile, readBackup } from './BackupData';
import { CloudError, type CloudFile, type CloudOptions, type CloudStore } from './CloudStore';

interface BackupOptions extends CloudOptions {
  walletId?: string;
}

/** The backup files in the user's cloud. Nothing is remembered: each call asks the cloud. */
export class KeyBackupManager {
  readonly #cloud: CloudStore;

  constructor(cloud: CloudStore) {
    this.#cloud = cloud;
  }

  /**
   * The backups of all wallets, or of one, the newest first. Damaged files are left out. What the cloud
   * lists but doesn't give just now is `unread`, and the failure says why.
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

  /** Never touches the files that are there: the newest isn't always the one that opens. */
  async addBackup(walletId: string, text: string): Promise<BackupData> {
    const file = await this.#cloud.writeFile(createFileName(walletId), text);
    return readBackup(text, file, this.#cloud.getCloudInfo());
  }

  removeBackup({ file }: BackupData): Promise<void> {
    // Whoever has found it has signed in.
    return this.#cloud.deleteFile(file, { isSilent: true });
  }

  /** The Google account that was asked last. */
  getAccount(): string | undefined {
    return this.#cloud.getCloudInfo()?.user.email;
  }

  async #read(file: CloudFile): Promise<BackupData> {
    const text = await this.#cloud.readFile(file, { isSilent: true });
    return readBackup(text, file, this.#cloud.getCloudInfo());
  }
}
