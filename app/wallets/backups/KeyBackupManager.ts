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

  /** The backups of all wallets, or of one, the newest first. Damaged files are left out. */
  async listBackups(options?: BackupOptions): Promise<BackupData[]> {
    const { backups, failure } = await this.readBackups(options);
    // A cloud that doesn't answer isn't empty, one that holds damaged files only is.
    if (backups.length === 0 && failure) throw failure;
    return backups;
  }

  /** The same, with the reason why the cloud didn't give all of them. */
  async readBackups({ walletId, isSilent }: BackupOptions = {}): Promise<{
    backups: BackupData[];
    failure?: unknown;
  }> {
    if (walletId === '') throw new CloudError('UNABLE_TO_FIND_BAK');
    const files = (await this.#cloud.listFiles({ isSilent })).filter(
      file => isBackupFile(file) && (!walletId || file.path.includes(walletId)),
    );
    const backups: BackupData[] = [];
    let failure: unknown;
    for (const reading of await Promise.allSettled(files.map(file => this.#read(file)))) {
      if (reading.status === 'fulfilled') backups.push(reading.value);
      else if (!(reading.reason instanceof CloudError)) failure = reading.reason;
    }
    backups.sort((a, b) => (b.metadata.createdAt ?? 0) - (a.metadata.createdAt ?? 0));
    return { backups, failure };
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

  async #read(file: CloudFile): Promise<BackupData> {
    const text = await this.#cloud.readFile(file, { isSilent: true });
    return readBackup(text, file, this.#cloud.getCloudInfo());
  }
}
