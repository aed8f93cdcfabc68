/** @jest-environment node */
import { waitForState } from 'app/core/store/waitForState';
import { appUnlocked } from 'app/core/store/walletEvents';
import { type DeviceMemory, openTestStore } from 'app/shell/store/testing/openTestStore';
import { BackupFailedError } from 'kits/wallet';
import { WrongPasswordError } from 'kits/ziveder';
import { provideSandbox } from '../../../../sandbox/startSandboxForApp.ts';
import { matchWallets } from '../../state/heldWallets';
import { resetWallet } from '../../state/removeWallets';
import { walletModule } from '../../walletModule';
import { findMpcWallet } from '../mpcWallets';
import { createSignInClient } from '../signInClient';
import { fillInSignIn } from '../testing/fillInSignIn';
import { deleteAccount } from './accountService';
import { openBackup, openBackupAsTyped } from './openBackup';
import { checkSession, resumeSession } from './zivederSession';
import {
  backUpZivederWallet,
  createZivederWallet,
  importZivederWallet,
  renewShare,
} from './zivederWallets';

const PIN = '735124';
const PASSWORD = 'Heron over 9 lakes';
const DAY_S = 24 * 60 * 60;
const USER = '/ziveder/v1/user';
const BACKUP = '/ziveder/v1/backup';
const ACCOUNT = '/accounts/v2/public/auth/kestrel';
const RENEWAL = '/manager/wallet-manager/v2/public/account/refresh-token';

const sandbox = provideSandbox();

/**
 * Every call goes through a whole new sign-in of the same user. The client gets no `purpose`, so
 * nothing about the sign-in is stored.
 */
async function signIn() {
  const client = createSignInClient();
  return client.parseResult(await fillInSignIn(client, 'bea@example.org'));
}

/** Starts the app with a device's stored state. The wallets are still in the wallet module. */
async function start(device?: DeviceMemory) {
  const { store, save, device: memory } = await openTestStore(device);
  // Without `next`, the new app begins with an empty Redux store, and what it knows of the wallet
  // has to come from the wallet module. `matchWallets` runs before a test reads the state.
  const unlockOn = async (next?: DeviceMemory) => {
    walletModule.lock();
    await walletModule.unlock(PIN);
    const app = await start(next);
    app.store.dispatch(matchWallets());
    return app;
  };
  // Saves the store first, so that the next app finds both the Redux state and the wallet's own
  // record. `installAgain` leaves only the latter.
  const restart = async () => {
    await save();
    return unlockOn(memory);
  };
  /** A reinstall on an iPhone, which keeps the credentials of a removed app. */
  const installAgain = () => unlockOn();
  return { store, restart, installAgain, check: () => store.dispatch(checkSession()) };
}

/** Makes the wallet's record look like one of an earlier version, which has no marks. */
const writeAsBefore = () =>
  findMpcWallet()?.updateState(
    { isDeletionOpen: undefined, isBackupMissing: undefined },
    { persist: true },
  );

const newWallet = async () =>
  createZivederWallet({ person: await signIn(), masterPassword: PASSWORD, pin: PIN });

/**
 * Clears the wallets of this device but not the account at the service. A second call therefore
 * creates another wallet for an account that already has one.
 */
async function createWallet() {
  await walletModule.clear();
  const app = await start();
  await app.store.dispatch(await newWallet());
  return app;
}

/**
 * Asks the service through a fresh sign-in, so the result doesn't depend on what the app has
 * recorded. `undefined` means that no deletion is pending.
 */
const readStatus = async () => (await signIn()).status;

// Many tests provoke failures that the code only logs, such as a refused `undelete`.
beforeEach(() => jest.spyOn(Log, 'error').mockImplementation(() => undefined));
// All tests share one sandbox, so a fault that stayed would also hit the requests of the next
// test.
afterEach(() => sandbox.clearFaults());

test('importing a wallet takes the deletion of its account back, even after several failures', async () => {
  await createWallet();
  // The app ends before it has removed the wallet, and its owner signs in again.
  await deleteAccount(async () => undefined);
  await walletModule.clear();
  let app = await start();
  const person = await signIn();
  expect(person.status).toBe('deleting');
  const keystore = (await openBackup(person.accessToken, PASSWORD)) ?? '';
  // The import itself can't cancel the deletion now. It has to leave a record in the wallet,
  // because `installAgain` starts without the saved store.
  await sandbox.addFault(`${ACCOUNT}/undelete`, { status: 503 });
  await app.store.dispatch(
    importZivederWallet({ person, masterPassword: PASSWORD, pin: PIN, keystore }),
  );
  // This also works if the Redux store was never saved.
  app = await app.installAgain();
  await app.check();
  expect(await readStatus()).toBe('deleting');

  await sandbox.clearFaults();
  app = await app.restart();
  await app.check();
  expect(await readStatus()).toBeUndefined();
  // Once the service has confirmed, `isDeletionOpen` is false and `undeleteAccount` returns before
  // it sends anything. The mark limits the search to requests of the last check.
  const mark = await sandbox.mark();
  await app.check();
  const asked = (await sandbox.requestsSince(mark)).map(({ url }) => url);
  expect(asked).not.toContain(`${ACCOUNT}/undelete`);
});

test.each(['restart', 'installAgain'] as const)(
  'a deletion whose response was lost is taken back while the wallet is still here: %s',
  async next => {
    let app = await createWallet();
    await sandbox.addFault(`${ACCOUNT}/request-delete`, { drop: 'answer' });
    // The service has carried out the request, but `deleteAccount` sees a failure and rejects
    // before it calls `removeWallet`. So the wallet stays, with its record still saying that a
    // deletion may be open.
    await expect(deleteAccount(async () => undefined)).rejects.toThrow();
    expect(await readStatus()).toBe('deleting');
    // The deletion is taken back before the backup is checked: a missing backup must not cost the account.
    await sandbox.addFault(BACKUP, { status: 404 });
    app = await app[next]();
    await app.check();
    expect(await readStatus()).toBeUndefined();
  },
);

test('a deletion that only the store of an earlier version recorded survives a reinstall', async () => {
  let app = await createWallet();
  await sandbox.addFault(`${ACCOUNT}/request-delete`, { drop: 'answer' });
  await expect(deleteAccount(async () => undefined)).rejects.toThrow();
  // Wipes the mark that `deleteAccount` has just made in the wallet. From here on, only the Redux
  // store knows of the deletion.
  await writeAsBefore();
  await sandbox.addFault(`${ACCOUNT}/undelete`, { status: 503 });
  app = await app.restart();
  // This attempt to cancel fails with 503, yet `undeleteAccount` writes the mark into the wallet
  // before it asks the service. That mark is all that is left after the reinstall below, and the
  // next check acts on it.
  await app.check();
  await sandbox.clearFaults();
  app = await app.installAgain();
  await app.check();
  expect(await readStatus()).toBeUndefined();
});

test('a deletion that another device has requested stays', async () => {
  let app = await createWallet();
  await deleteAccount(async () => undefined);
  // This device doesn't know of the deletion.
  await writeAsBefore();
  // The empty store and the wiped mark leave no trace of the deletion here. The app must not
  // cancel what it only learns from the service, since the owner may have wanted it elsewhere.
  app = await app.installAgain();
  await app.check();
  expect(await readStatus()).toBe('deleting');
});

test('a completed deletion is not taken back', async () => {
  const app = await createWallet();
  // Here the wallet is really removed, unlike in the tests that pass an empty function. Without
  // it, there is no key left that could sign an `undelete`.
  await deleteAccount(() => app.store.dispatch(resetWallet()).unwrap());
  const next = await app.restart();
  await next.check();
  expect(await readStatus()).toBe('deleting');
});

test.each([
  ['is confirmed once the service returns the wallet of the account', false, 'restart'],
  ['stays unconfirmed if the account has another wallet', true, 'restart'],
  ['stays unconfirmed even after the app is installed again', true, 'installAgain'],
] as const)('an unconfirmed backup %s', async (_when, isSecond, next) => {
  // The first wallet takes the account, so the one created next isn't the wallet that the service
  // returns for it.
  if (isSecond) await createWallet();
  // While the service can't say which wallet the account has, the backup of the new one can't be
  // confirmed, and both the creation and the check leave it marked.
  await sandbox.addFault(USER, { status: 503 });
  let app = await createWallet();
  // A function, because `app` is replaced at each restart and the state has to come from the
  // current one.
  const isMarked = () => app.store.getState().auth.backupShareFailed;
  await app.check();
  expect(isMarked()).toBe(true);
  await sandbox.clearFaults();
  app = await app[next]();
  expect(isMarked()).toBe(true);
  await app.check();
  // With `isSecond` false, the service names this very wallet and the mark goes. With true, it
  // names the other one, and the mark has to stay.
  expect(isMarked()).toBe(isSecond);
  // A new password is no way around this: with another wallet in the account, the renewal rejects
  // and the mark remains.
  const renewal = app.store.dispatch(backUpZivederWallet('Otters-4-breakfast'));
  if (isSecond) await expect(renewal).rejects.toThrow('another');
  else await renewal;
  expect(isMarked()).toBe(isSecond);
});

test('a confirmed backup is not checked again, unless the record is of an earlier version', async () => {
  let app = await createWallet();
  const isMarked = () => app.store.getState().auth.backupShareFailed;
  app = await app.installAgain();
  expect(isMarked()).toBe(false);
  // The wallet's record now says nothing about the backup. After a restart the saved store still
  // knows that it was confirmed, but after a reinstall nothing does, so the wallet counts as
  // unconfirmed until a check succeeds. That check also completes the record, as the last
  // reinstall shows.
  await writeAsBefore();
  app = await app.restart();
  expect(isMarked()).toBe(false);
  app = await app.installAgain();
  expect(isMarked()).toBe(true);
  await app.check();
  expect(isMarked()).toBe(false);
  app = await app.installAgain();
  expect(isMarked()).toBe(false);
});

test('an unconfirmed backup is found with the password that another device has set', async () => {
  let app = await createWallet();
  await writeAsBefore();
  const former = findMpcWallet()?.getState().keystore;
  await app.store.dispatch(backUpZivederWallet('Otters-4-breakfast'));
  const keystore = findMpcWallet()?.getState().keystore ?? '';
  // Puts the former key share back, so that this device looks as if the password had been renewed
  // on another one: its own share no longer matches the backup at the service.
  await findMpcWallet()?.updateState({ keystore: former }, { persist: true });
  app = await app.installAgain();
  await app.check();
  const isMarked = () => app.store.getState().auth.backupShareFailed;
  expect(isMarked()).toBe(true);
  // The share and the password that belong to the present backup settle what the check alone
  // couldn't.
  await app.store.dispatch(renewShare(keystore, 'Otters-4-breakfast'));
  expect(isMarked()).toBe(false);
});

test('an unconfirmed backup is checked once the owner has signed in again', async () => {
  let app = await createWallet();
  await writeAsBefore();
  // With 401 the service refuses the sign-in, so the check learns nothing about the backup and the
  // mark stays.
  await sandbox.addFault(BACKUP, { status: 401 });
  app = await app.installAgain();
  await app.check();
  const isMarked = () => app.store.getState().auth.backupShareFailed;
  expect(isMarked()).toBe(true);
  await sandbox.clearFaults();
  const wallet = findMpcWallet();
  if (wallet) await app.store.dispatch(resumeSession(wallet, await signIn()));
  // Waits for the state itself, since the mark may only go after the dispatch has resolved. If it
  // never went, this wait wouldn't be fulfilled.
  await waitForState(() => !isMarked());
});

test('a backup that had reached the service before the app ended is found', async () => {
  let app = await start();
  await sandbox.addFault(BACKUP, { exact: true, drop: 'answer' });
  // The service has stored the backup, but the app takes the lost response for a failure. The
  // wallet is kept and marked, and the check after the restart finds the backup.
  await expect(app.store.dispatch(await newWallet())).rejects.toThrow(BackupFailedError);
  const isMarked = () => app.store.getState().auth.backupShareFailed;
  expect(isMarked()).toBe(true);
  await sandbox.clearFaults();
  app = await app.restart();
  await app.check();
  expect(isMarked()).toBe(false);
});

test('a password that was renewed elsewhere opens the backup, and a wrong one is tried once', async () => {
  const app = await createWallet();
  const person = await signIn();
  // Fetched before the password is renewed, so that `openBackup` starts with a backup that is out
  // of date by then.
  const held = { current: await findMpcWallet()?.getShareFromServer() };
  const open = (password: string) => openBackup(person.accessToken, password, held);
  await expect(open('a wrong one')).rejects.toThrow(WrongPasswordError);
  await app.store.dispatch(backUpZivederWallet('Otters-4-breakfast'));
  const mark = await sandbox.mark();
  await expect(open(PASSWORD)).rejects.toThrow(WrongPasswordError);
  expect(await open('Otters-4-breakfast')).toBe(findMpcWallet()?.getState().keystore);
  await expect(open(PASSWORD)).rejects.toThrow(WrongPasswordError);
  // The old password is tried with the held backup and again with the latest one, which makes two.
  // The new password opens the latest at once, and the old one then fails once more without a
  // retry, because the backup hasn't changed: 2 + 1 + 1 = 4.
  const tries = (await sandbox.requestsSince(mark)).filter(
    ({ url }) => url === `${BACKUP}/password`,
  );
  // One of them was with the replaced backup.
  expect(tries).toHaveLength(4);
});

test('a password with smart punctuation opens at the second attempt, and no wrong one is tried again', async () => {
  const app = await createWallet();
  await app.store.dispatch(backUpZivederWallet('it’s my dog—Rex'));
  const { accessToken } = await signIn();
  // Shared by all attempts below. With a new `refused` map for each call, every repetition would
  // use up attempts at the service again.
  const [held, refused] = [{ current: undefined }, new Map()];
  const open = (typed: string) => openBackupAsTyped(accessToken, typed, held, refused);
  const mark = await sandbox.mark();
  const countTries = async () =>
    (await sandbox.requestsSince(mark)).filter(
      // Requests that the key has signed don't count as attempts.
      ({ url, body }) => url === `${BACKUP}/password` && !body.includes('signature'),
    ).length;

  // The first round tries two spellings. In the other rounds, `refused` holds both for the same
  // backup, so `openBackup` rejects without a request and the count stays at 2.
  for (let time = 0; time < 3; time++) {
    await expect(open("it's my cat")).rejects.toThrow(WrongPasswordError);
    expect(await countTries()).toBe(2);
  }
  // The spelling as typed fails and the one with smart punctuation opens the backup, which adds
  // two tries. The result names the spelling that worked, not the typed one.
  await expect(open("it's my dog--Rex")).resolves.toEqual({
    keystore: findMpcWallet()?.getState().keystore,
    masterPassword: 'it’s my dog—Rex',
  });
  expect(await countTries()).toBe(4);

  // A password that was wrong before can become the new one.
  await app.store.dispatch(backUpZivederWallet("it's my cat"));
  // `refused` still links this password to the old backup, so the held one is skipped without a
  // try. `openBackup` then fetches the latest, which differs, and opens it: one more try, 5 in
  // all.
  await expect(open("it's my cat")).resolves.toMatchObject({ masterPassword: "it's my cat" });
  expect(await countTries()).toBe(5);
});

test('after a reinstall, the account is named after its e-mail address', async () => {
  // The store is empty after the reinstall, so the name can't come from there.
  const { store } = await (await createWallet()).installAgain();
  expect(store.getState().auth.currentAccount?.nickname).toBe('bea@example.org');
});

test('if the response of a renewal is lost, the user need not sign in while the old token is valid', async () => {
  await sandbox.changeSettings({ signInLifetimeS: 2 * DAY_S });
  let app = await createWallet();
  // The service has handled the renewal, but its new tokens never arrive, so the app goes on with
  // the old ones. They are valid for two days, and the check after the restart must not report an
  // expired session.
  await sandbox.addFault(RENEWAL, { drop: 'answer' });
  await app.check();
  await sandbox.clearFaults();
  app = await app.restart();
  await app.check();
  expect(app.store.getState().app.expiredSessionType).toBeUndefined();
});

test('tokens that arrive while the app is locked are stored after the unlock', async () => {
  await sandbox.changeSettings({ signInLifetimeS: 2 * DAY_S });
  const app = await createWallet();
  const readToken = () => findMpcWallet()?.getState().auth.refreshToken;
  const before = readToken();
  await sandbox.addFault(RENEWAL, { hold: true });
  const start = await sandbox.mark();
  const check = app.check();
  // Polls until the renewal has reached the sandbox, which holds it. Locking earlier could come
  // before the request, and the test would miss the case.
  while (!(await sandbox.requestsSince(start)).some(({ url }) => url === RENEWAL));
  walletModule.lock();
  // Releases the held response while the wallet module is locked, so the new tokens arrive when
  // they can't be stored yet.
  await sandbox.clearFaults();
  await walletModule.unlock(PIN);
  // No new app is started here, so the test itself announces the unlock. `check` is awaited only
  // after that, as it can't finish while the response is held.
  app.store.dispatch(appUnlocked());
  await check;
  expect(readToken()).not.toBe(before);
});
