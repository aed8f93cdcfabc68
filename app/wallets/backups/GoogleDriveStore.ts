import { GOOGLE_API_URL } from 'app/core/config/buildConfig';
import { googleAccount } from 'app/platform/googleAccount';
import { SignInRequiredError } from 'app/platform/googleAccount/SignInError';
import { CloudError, type CloudFile, type CloudOptions, type CloudStore } from './CloudStore';
import { DriveClient, DriveError } from './DriveClient';

/** Gives access only to the app's own hidden files. */
const SCOPE = 'https://www.googleapis.com/auth/drive.appdata';

/**
 * The app's hidden folder in the user's Google Drive. Each call asks the user to choose an account, unless `isSilent`
 * is set.
 */
export class GoogleDriveStore implements CloudStore {
  /** Silent calls share one sign-in: Google's services refuse a second request while one is open. */
  #opening: Promise<DriveClient> | undefined;

  listFiles(options: CloudOptions = {}): Promise<CloudFile[]> {
    return this.#withClient(options, async client =>
      (await client.list()).map(({ id, name }) => ({ id, path: name })),
    );
  }

  readFile({ id = '' }: CloudFile, options: CloudOptions = {}): Promise<string> {
    return this.#withClient(options, client =>
      client.read(id).catch(cause => {
        // Drive may still list a file that has been deleted.
        const isGone = cause instanceof DriveError && cause.status === 404;
        throw isGone ? new CloudError('INVALID_DATA', { cause }) : cause;
      }),
    );
  }

  writeFile(name: string, text: string, options: CloudOptions = {}): Promise<CloudFile> {
    return this.#withClient(options, async client => {
      const file = await client.create(name, text).catch(cause => {
        throw isFull(cause) ? new CloudError('GOOGLE_DRIVE_FULL', { cause }) : cause;
      });
      return { id: file.id, path: file.name };
    });
  }

  deleteFile({ id = '' }: CloudFile, options: CloudOptions = {}): Promise<void> {
    return this.#withClient(options, client => client.remove(id));
  }

  getCloudInfo() {
    return googleAccount.getUser();
  }

  /** Retries once with a new token if Google rejects the current one. */
  async #withClient<Answer>(
    { isSilent = false }: CloudOptions,
    task: (client: DriveClient) => Promise<Answer>,
  ): Promise<Answer> {
    if (!isSilent) this.#opening = open(signInAnew);
    this.#opening ??= open(signInSilently);
    const opening = this.#opening;
    try {
      return await task(await opening);
    } catch (error) {
      if (this.#opening === opening) this.#opening = undefined;
      if (!(error instanceof DriveError) || error.status !== 401) throw error;
      this.#opening ??= open(renewToken);
      return task(await this.#opening);
    }
  }
}

const isFull = (error: unknown): boolean =>
  error instanceof DriveError &&
  error.status === 403 &&
  error.message.includes('storageQuotaExceeded');

async function open(signIn: () => Promise<void>): Promise<DriveClient> {
  googleAccount.configure({ scopes: [SCOPE] });
  await signIn();
  const token = await googleAccount.getAccessToken();
  if (!token) throw new CloudError('GOOGLE_NOT_AVAILABLE');
  return new DriveClient(GOOGLE_API_URL, token);
}

const isDriveAllowed = (): boolean => Boolean(googleAccount.getUser()?.scopes.includes(SCOPE));

async function signInSilently(): Promise<void> {
  if (!googleAccount.isSignedIn()) await googleAccount.signInSilently();
  // Without this permission, requesting a token would show a prompt for it.
  if (!isDriveAllowed()) throw new SignInRequiredError();
}

async function signInAnew(): Promise<void> {
  // If Google's services are missing, this shows the system's dialog about them.
  await googleAccount.requireServices();
  if (googleAccount.isSignedIn()) await forgetToken();
  await googleAccount.signOut();
  await googleAccount.signIn();
  // The sign-in also succeeds if the user leaves the box for Drive unticked.
  if (!isDriveAllowed()) throw new CloudError('GOOGLE_DRIVE_UNTICKED');
}

async function renewToken(): Promise<void> {
  await forgetToken();
  await signInSilently();
}

async function forgetToken(): Promise<void> {
  try {
    const token = await googleAccount.getAccessToken();
    if (token) await googleAccount.forgetAccessToken(token);
  } catch (error) {
    // This can be ignored: the sign-in that follows gets another token.
    Log.warn('forgetToken', error);
  }
}
