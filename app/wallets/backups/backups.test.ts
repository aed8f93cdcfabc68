/** @jest-environment node */
import { store } from 'app/core/store/access';
import { storage } from 'app/platform/browser/storage';
import { cloudDocuments } from 'app/platform/cloudDocuments';
import { device } from 'app/platform/device';
import { googleAccount } from 'app/platform/googleAccount';
import { SignInCancelledError } from 'app/platform/googleAccount/SignInError';
import { openTestStore } from 'app/shell/store/testing/openTestStore';
import { provideSandbox } from '../../../sandbox/startSandboxForApp.ts';
import { Encryptor } from '../secrets/Encryptor';
import { walletModule } from '../walletModule';
import { createFileName } from './BackupData';
import type { CloudStore } from './CloudStore';
import { CloudWallet } from './CloudWallet';
import { GoogleDriveStore } from './GoogleDriveStore';
import { iCloudStore } from './ICloudStore';
import { KeyBackupManager } from './KeyBackupManager';

const PHRASE = 'test test test test test test test test test test test junk';
/**
 * The phrase's first address in lower case, then the type of secret. Backups are found by looking
 * for this whole text in the file name.
 */
const ID = '0xf39fd6e51aad88f6f4ce6ab8827279cfffb92266-seed_phrase';
/** Earlier versions made the ID from any account of the phrase. This is the 151st. */
const LATE_ID = '0x280b23f871e8679970cec204bc67d19840cefed0-seed_phrase';
const PASSWORD = 'Heron over 9 hills';
const FILES = '/google/drive/v3/files';

const sandbox = provideSandbox();
/** Stands for the user who chooses an account. */
const signIn = jest.spyOn(googleAccount, 'signIn');

beforeAll(openTestStore);
beforeEach(async () => {
  for (const key of storage.keys()) storage.removeItem(key);
  const chooseAccount = async () => storage.setItem('google:account', 'ann@example.com');
  await chooseAccount();
  // The reset also clears the call count and one-time answers left by the test before: some tests
  // expect exactly one sign-in.
  signIn.mockReset().mockImplementation(chooseAccount);
  await walletModule.clear();
  await walletModule.unlock('123456');
  await walletModule.addSeedWallet(PHRASE);
});

const open = (cloud: CloudStore) => new CloudWallet(new KeyBackupManager(cloud));
/**
 * Looks at this device's own record, not at the cloud. `isBackedUp` falls back on it when the
 * cloud can't be read.
 */
const isKnown = () => Boolean(store.getState().wallet.cloudSyncActivities[ID]?.data);

/** A backup as another device or an earlier version may have left it. */
async function putBackup(
  cloud: CloudStore,
  phrase: string,
  password: string,
  createdAt: number,
  id = ID,
) {
  // Bypasses `sync`, so the device gets no record of this backup, `createdAt` can be chosen to set
  // the order, and the phrase may be invalid. The text has no `id`: the wallet's ID is only in the
  // file name.
  const encryptedData = await new Encryptor({ password }).encrypt(phrase);
  const metadata = { name: 'Old one', updatedAt: createdAt, createdAt, type: 'seed_phrase' };
  const text = JSON.stringify({ encryptedData, metadata });
  await cloud.writeFile(createFileName(id), text, { isSilent: true });
}

describe.each([
  ['Google Drive', () => new GoogleDriveStore()],
  ['iCloud', () => iCloudStore],
])('in %s', (_name, openStore) => {
  test('a new device restores the phrase with its password', async () => {
    await open(openStore()).sync(ID, PASSWORD);
    expect(isKnown()).toBe(true);
    await walletModule.clear();

    const wallet = open(openStore());
    const [backup] = await wallet.list();
    expect(backup).toMatchObject({ id: ID, metadata: { name: '0xf39F•••b92266' } });
    await expect(wallet.restore(ID, 'another password')).rejects.toThrow('INCORRECT_PASSWORD');
    await expect(wallet.restore(ID, PASSWORD)).resolves.toBe(PHRASE);
  });

  test('the backup file has the format that all versions read, and contains no account name', async () => {
    const cloud = openStore();
    await open(cloud).sync(ID, PASSWORD);
    const [file] = await cloud.listFiles({ isSilent: true });
    if (!file) throw new Error('There is no file');
    // The slash is optional because paths from iCloud begin with one and names from Drive don't.
    expect(file.path).toMatch(new RegExp(`^/?backup_key_${ID}_[0-9a-f]{32}\\.txt$`));
    const text = await cloud.readFile(file, { isSilent: true });
    // The encrypted part is JSON inside a JSON string, hence the escaped quotes. The braces right
    // after `type` leave no room for a `cloudInfo` at the end of the metadata.
    expect(text).toMatch(
      /^{"id":"0x\w{40}-seed_phrase","encryptedData":"{\\"cipher\\":.+\\"iv\\":.+\\"salt\\":.+}","metadata":{"name":".+","updatedAt":\d+,"createdAt":\d+,"type":"seed_phrase"}}$/,
    );
  });

  test('restores the newest backup that the password opens, and ignores other files', async () => {
    const cloud = openStore();
    await putBackup(cloud, PHRASE, 'first password', 1);
    await putBackup(cloud, `${PHRASE} junk`, PASSWORD, 2);
    await putBackup(cloud, PHRASE, PASSWORD, 3);
    // This text breaks off in the middle. Such a file is skipped without a `failure`, which would
    // otherwise block `remove` below.
    await cloud.writeFile(createFileName(ID), '{"id":"half a fi', { isSilent: true });
    await cloud.writeFile('shopping.txt', 'Milk', { isSilent: true });

    const wallet = open(cloud);
    const metadata = { name: '0xf39F•••b92266', createdAt: 1 };
    // The backups arrive in the order 3, 2, 1. Each replaces the one before it in the map, so the
    // oldest, 1, is listed.
    expect(await wallet.list()).toMatchObject([{ id: ID, metadata }]);
    // Backups 3 and 2 have another password, so the search goes on to 1. With `PASSWORD` it ends
    // at 3.
    await expect(wallet.restore(ID, 'first password')).resolves.toBe(PHRASE);
    await expect(wallet.restore(ID, PASSWORD)).resolves.toBe(PHRASE);

    // Each removal takes one file, and the last one leaves none to remove.
    for (const isLeft of [true, true, false]) {
      await wallet.remove(ID);
      expect(await wallet.isBackedUp(ID)).toBe(isLeft);
    }
    await expect(wallet.remove(ID)).rejects.toThrow('UNABLE_TO_FIND_BAK');
    // An empty ID would otherwise select the files of all wallets, and the newest of them would be
    // removed.
    await expect(wallet.remove('')).rejects.toThrow('UNABLE_TO_FIND_BAK');
  });
});

test('restores a wallet whose ID has the address of a late account', async () => {
  await putBackup(iCloudStore, PHRASE, PASSWORD, 1, LATE_ID);
  await expect(open(iCloudStore).restore(LATE_ID, PASSWORD)).resolves.toBe(PHRASE);
});

test('a password opens its backup whether accents are one character or two', async () => {
  const typed = 'Mật khẩu của tôi';
  await putBackup(iCloudStore, PHRASE, typed.normalize('NFD'), 1);
  await expect(open(iCloudStore).restore(ID, typed.normalize('NFC'))).resolves.toBe(PHRASE);
  await putBackup(iCloudStore, PHRASE, `${typed} 2`.normalize('NFC'), 2);
  await expect(open(iCloudStore).restore(ID, `${typed} 2`.normalize('NFD'))).resolves.toBe(PHRASE);
});

test('all pages of a full Drive are read, with one sign-in', async () => {
  const cloud = new GoogleDriveStore();
  await cloud.listFiles();
  // One file more than a page of 100 holds, so that the list needs a second request.
  for (let count = 0; count < 101; count++) {
    await cloud.writeFile(`${count}.txt`, '', { isSilent: true });
  }
  expect(await cloud.listFiles({ isSilent: true })).toHaveLength(101);
  expect(signIn).toHaveBeenCalledTimes(1);
});

test('a token that Google rejects is renewed without a sign-in', async () => {
  const wallet = open(new GoogleDriveStore());
  await wallet.sync(ID, PASSWORD);
  const forgotten = jest.spyOn(googleAccount, 'forgetAccessToken');
  // The list request fails once. The store then forgets the token, gets another and repeats the
  // task; a second 401 would reach the caller.
  await sandbox.addFault(FILES, { status: 401, times: 1 });
  await expect(wallet.restore(ID, PASSWORD)).resolves.toBe(PHRASE);
  expect(forgotten).toHaveBeenCalledWith('sandbox:ann@example.com');
  expect(signIn).toHaveBeenCalledTimes(1);
});

test('a cloud that does not respond does not count as empty', async () => {
  const wallet = open(new GoogleDriveStore());
  await wallet.sync(ID, PASSWORD);
  await sandbox.addFault(FILES, { status: 503 });
  await expect(wallet.list()).rejects.toMatchObject({ status: 503 });
  // The silent check fails too, so the answer comes from the record that `sync` left on this
  // device.
  expect(await wallet.isBackedUp(ID)).toBe(true);
  // Now the cloud lists its files, but doesn't deliver them.
  await sandbox.clearFaults();
  await sandbox.addFault(`${FILES}/`, { status: 503 });
  expect(await wallet.list()).toMatchObject([{ id: ID }]);
  expect(await wallet.isBackedUp(ID)).toBe(true);
});

test('a wallet is listed even if its backup cannot be read', async () => {
  const cloud = new GoogleDriveStore();
  await cloud.listFiles();
  await putBackup(cloud, PHRASE, PASSWORD, 2);
  await putBackup(cloud, PHRASE, PASSWORD, 1, LATE_ID);
  const [file] = await cloud.listFiles({ isSilent: true });
  await sandbox.addFault(`${FILES}/${file?.id}`, { status: 500 });
  const wallet = open(cloud);
  // The backup of `ID` is newer, 2 against 1, but comes last: its time is in the file that can't
  // be read.
  expect(await wallet.list()).toMatchObject([
    { id: LATE_ID, metadata: { createdAt: 1 } },
    { id: ID, metadata: { name: '0xf39F•••b92266' } },
  ]);
  await expect(wallet.restore(ID, PASSWORD)).rejects.toMatchObject({ status: 500 });
  await sandbox.clearFaults();
  await expect(wallet.restore(ID, PASSWORD)).resolves.toBe(PHRASE);
});

test('while a backup cannot be read, no password is called wrong and no other backup is removed', async () => {
  const cloud = new GoogleDriveStore();
  const wallet = open(cloud);
  await wallet.sync(ID, 'first password');
  await wallet.sync(ID, PASSWORD);
  const [, latest] = await cloud.listFiles({ isSilent: true });
  await sandbox.addFault(`${FILES}/${latest?.id}`, { status: 503 });
  // The readable backup doesn't open with this password, but the unread one might, so its error is
  // thrown and not `INCORRECT_PASSWORD`.
  await expect(wallet.restore(ID, PASSWORD)).rejects.toMatchObject({ status: 503 });
  await expect(wallet.restore(ID, 'first password')).resolves.toBe(PHRASE);
  expect(await wallet.list()).toMatchObject([{ metadata: { createdAt: expect.any(Number) } }]);
  await expect(wallet.remove(ID)).rejects.toMatchObject({ status: 503 });
  expect(await cloud.listFiles({ isSilent: true })).toHaveLength(2);
  // A deleted backup that Drive still lists doesn't prevent a removal.
  await sandbox.clearFaults();
  // A 404 counts as a damaged file, so it sets no `failure` and `remove` takes the older backup.
  await sandbox.addFault(`${FILES}/${latest?.id}`, { status: 404 });
  await wallet.remove(ID);
});

test('an iPhone that cannot download a backup still lists its wallet, and gives up after a minute', async () => {
  await putBackup(iCloudStore, PHRASE, PASSWORD, 1);
  // The clock must be replaced before the calls start, or their limit would run in real time.
  jest.useFakeTimers();
  const read = jest.spyOn(cloudDocuments, 'read').mockReturnValue(new Promise(() => undefined));
  const wallet = open(iCloudStore);
  // `allSettled` handles the rejection before the clock moves. Both calls wait at the same time,
  // so one minute is enough for both.
  const answers = Promise.allSettled([wallet.list(), wallet.restore(ID, PASSWORD)]);
  await jest.advanceTimersByTimeAsync(60_000);
  jest.useRealTimers();
  read.mockRestore();
  expect(await answers).toMatchObject([{ value: [{ id: ID }] }, { status: 'rejected' }]);
});

test('signing out of iCloud during a read does not make it count as empty', async () => {
  await putBackup(iCloudStore, PHRASE, PASSWORD, 1);
  const isAvailable = jest.spyOn(cloudDocuments, 'isAvailable');
  // The first answer is for the list and the second for the read. The spy is set up after
  // `putBackup`, which asks as well. The error is a `CloudError` but not `INVALID_DATA`, so the
  // file counts as unread.
  isAvailable.mockResolvedValueOnce(true).mockResolvedValueOnce(false);
  expect(await open(iCloudStore).list()).toMatchObject([{ id: ID }]);
});

test.each([
  ['an iPhone, whose list may be out of date, still remembers', true],
  ['any other device forgets', false],
])('%s a backup that the cloud no longer lists', async (_device, isIOS) => {
  const system = jest.replaceProperty(device, 'isIOS', isIOS);
  const list = jest.spyOn(cloudDocuments, 'list');
  const wallet = open(iCloudStore);
  await wallet.sync(ID, PASSWORD);
  list.mockResolvedValueOnce([]);
  expect(await wallet.isBackedUp(ID)).toBe(false);
  expect(isKnown()).toBe(isIOS);
  // Only `list` waits until iCloud's list of files is complete.
  await wallet.list();
  // Two calls are expected: `isBackedUp` lists without waiting, `list` with it. `sync` only
  // writes.
  expect(list.mock.calls.map(([, options]) => options?.isPatient)).toEqual([undefined, true]);
  system.restore();
  list.mockRestore();
});

test('a backup in one Google account stays known while another account is chosen', async () => {
  const wallet = open(new GoogleDriveStore());
  await wallet.sync(ID, PASSWORD);
  signIn.mockImplementationOnce(async () => storage.setItem('google:account', 'bob@example.com'));
  // The sign-in now leads to the second account, which has no backup. The error names the account
  // in this device's record.
  await expect(wallet.remove(ID)).rejects.toMatchObject({ account: 'ann@example.com' });
  // Still the second account: its folder is empty, but the record names the first, so it stays and
  // counts.
  expect(await wallet.isBackedUp(ID)).toBe(true);
  // The one-time choice is used up, so this sign-in returns to the first account, where the backup
  // is.
  await wallet.remove(ID);
  expect(await wallet.isBackedUp(ID)).toBe(false);
});

test('a failed backup harms neither the one before it nor the next one', async () => {
  const wallet = open(new GoogleDriveStore());
  await wallet.sync(ID, PASSWORD);
  signIn.mockRejectedValueOnce(new SignInCancelledError());
  // Both start at once, but the queue runs them in order, so the cancelled sign-in hits the second
  // password. The failure doesn't stop the third.
  const attempts = [wallet.sync(ID, 'second password'), wallet.sync(ID, 'third password')];
  expect(await Promise.allSettled(attempts)).toMatchObject([
    { status: 'rejected', reason: expect.any(SignInCancelledError) },
    { status: 'fulfilled' },
  ]);
  await expect(wallet.restore(ID, PASSWORD)).resolves.toBe(PHRASE);
  await expect(wallet.restore(ID, 'third password')).resolves.toBe(PHRASE);
  // Two backups exist and neither has this password: its attempt ended before anything was
  // written.
  await expect(wallet.restore(ID, 'second password')).rejects.toThrow('INCORRECT_PASSWORD');
});

// Each row has the stored and the typed text. In the second, only the dash is smart, so changing
// all characters at once would give another text. In the last two, both texts are equal: the
// password must also be tried just as typed.
test.each([
  ['that was stored with smart punctuation', 'it’s my dog—Rex', "it's my dog--Rex"],
  ['that was stored with smart punctuation only at its end', "it's my dog—Rex", "it's my dog--Rex"],
  ['that was stored with German quotation marks', 'Der „Hund“', 'Der "Hund"'],
  ['that is typed with smart punctuation', "it's my dog--Rex", 'it’s my dog—Rex'],
  ['with quotation marks that no iPhone inserts', '”Rex„–…', '”Rex„–…'],
  ['that was copied with an invisible mark', '\u200eRex of Harbour 9', '\u200eRex of Harbour 9'],
])('a password %s opens its backup', async (_what, stored, typed) => {
  await putBackup(iCloudStore, PHRASE, stored, 1);
  await expect(open(iCloudStore).restore(ID, typed)).resolves.toBe(PHRASE);
});
