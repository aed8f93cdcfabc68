import { type BackupData, createFileName, isBackupFile, readBackup } from './BackupData';
import { CloudError, type CloudFile, type CloudOptions, type CloudStore } from './CloudStore';

/** The backup files in the user's cloud. Nothing is remembered: each call asks the cloud. */
export class KeyBackupManager {
  readonly #cloud: CloudStore;

  constructor(cloud: CloudStore) {
    this.#cloud = cloud;
  }

  /** The backups of all wallets, or of one, the newest first. Damaged files are left out. */
  async listBackups(options: CloudOptions & { walletId?: string } = {}): Promise<BackupData[]> {
    const { walletId, isSilent } = options;
    if (walletId === '') throw new CloudError('UNABLE_TO_FIND_BAK');
    const files = (await this.#cloud.listFiles({ isSilent })).filter(
      file => isBackupFile(file) && (!walletId || file.path.includes(walletId)),
    );
    const readings = await Promise.allSettled(files.map(file => this.#read(file)));
    const backups = readings.flatMap(reading =>
      reading.status === 'fulfilled' ? [reading.value] : [],
    );
    const failures = readings.flatMap(reading =>
      reading.status === 'rejected' ? [reading.reason] : [],
    );
    // A cloud that doesn't answer isn't empty, one that holds damaged files only is.
    const unread = failures.find(reason => !(reason instanceof CloudError));
    if (backups.length === 0 && unread) throw unread;
    return backups.sort((a, b) => (b.metadata.createdAt ?? 0) - (a.metadata.createdAt ?? 0));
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
