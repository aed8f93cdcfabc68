import type { GoogleUser } from 'app/platform/googleAccount/types';

export interface CloudFile {
  /** Google Drive's ID of the file. iCloud needs only the path. */
  id?: string;
  path: string;
}

export interface CloudOptions {
  /** Shows no sign-in, and fails where one would be needed. */
  isSilent?: boolean;
  /** Waits longer before the folder counts as empty: a new iPhone takes time to load the list of files from iCloud. */
  isPatient?: boolean;
}

/** The app's hidden folder in the user's own cloud. Each call signs in by itself. */
export interface CloudStore {
  listFiles(options?: CloudOptions): Promise<CloudFile[]>;
  readFile(file: CloudFile, options?: CloudOptions): Promise<string>;
  /** Always makes a new file. */
  writeFile(name: string, text: string, options?: CloudOptions): Promise<CloudFile>;
  deleteFile(file: CloudFile, options?: CloudOptions): Promise<void>;
  /** The account in use. `undefined` for iCloud, which doesn't name it. */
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

/** A failed backup or restore. `code` selects the text for the user. */
export class CloudError extends Error {
  readonly code: CloudErrorCode;

  constructor(code: CloudErrorCode, options?: ErrorOptions) {
    super(code, options);
    this.code = code;
  }
}

/** The backup is in another Google account than the one that the user has chosen. */
export class OtherAccountError extends Error {
  readonly account: string;

  constructor(account: string) {
    super('The backup lies in another account');
    this.account = account;
  }
}
