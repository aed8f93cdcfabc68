import type { GoogleUser } from 'app/platform/googleAccount/types';

export interface CloudFile {
  /** Google Drive's name for the file. In iCloud its path is enough. */
  id?: string;
  path: string;
}

export interface CloudOptions {
  /** Shows no sign-in, and fails where one would be needed. */
  isSilent?: boolean;
  /** Gives a new iPhone time to learn what lies in iCloud, before that counts as empty. */
  isPatient?: boolean;
}

/** The place in the user's own cloud that only this app sees. Each call signs in by itself. */
export interface CloudStore {
  listFiles(options?: CloudOptions): Promise<CloudFile[]>;
  readFile(file: CloudFile, options?: CloudOptions): Promise<string>;
  /** Always makes a new file. */
  writeFile(name: string, text: string, options?: CloudOptions): Promise<CloudFile>;
  deleteFile(file: CloudFile, options?: CloudOptions): Promise<void>;
  /** Nothing where the cloud doesn't tell. */
  getCloudInfo(): GoogleUser | undefined;
}

type CloudErrorCode =
  | 'ICLOUD_NOT_AVAILABLE'
  | 'GOOGLE_NOT_AVAILABLE'
  | 'GOOGLE_DRIVE_UNTICKED'
  | 'GOOGLE_DRIVE_FULL'
  | 'INVALID_DATA'
  | 'UNABLE_TO_FIND_BAK'
  | 'UNABLE_TO_RETRIEVE_SECRET_WORDS'
  | 'INCORRECT_PASSWORD';

/** What went wrong with a backup. The code says what the user is told. */
export class CloudError extends Error {
  readonly code: CloudErrorCode;

  constructor(code: CloudErrorCode, options?: ErrorOptions) {
    super(code, options);
    this.code = code;
  }
}

/** The user has chosen another account than the one that the backup lies in. */
export class OtherAccountError extends Error {
  readonly account: string;

  constructor(account: string) {
    super('The backup lies in another account');
    this.account = account;
  }
}
