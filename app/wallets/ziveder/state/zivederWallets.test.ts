/** @jest-environment node */
import * as buildConfig from 'app/core/config/buildConfig';
import { openTestStore } from 'app/shell/store/testing/openTestStore';
import { BackupFailedError } from 'kits/wallet';
import { WrongPasswordError } from 'kits/ziveder';
import { provideSandbox } from '../../../../sandbox/startSandboxForApp.ts';
import { wipeWallets } from '../../state/removeWallets';
import { selectAllWallets } from '../../state/selectWallets';
import { walletModule } from '../../walletModule';
import { findMpcWallet } from '../mpcWallets';
import { createSignInClient } from '../signInClient';
import { fillInSignIn } from '../testing/fillInSignIn';
import { findAccountWallet } from './findAccountWallet';
import { openBackup } from './openBackup';
import { checkSession } from './zivederSession';
import { backUpZivederWallet, createZivederWallet, retryBackup } from './zivederWallets';

const PIN = '735124';
const PASSWORD = 'Heron over 9 lakes';
const KEYS = '/ziveder/v1/keys';
const BACKUP = '/ziveder/v1/backup';

const sandbox = provideSandbox();
/**
 * Raised by every `openDevice` call, so each test signs in with an address of its own: bea1, bea2
 * and so on. No test meets the wallet of an earlier account.
 */
let count = 0;

async function openDevice() {
  // `walletModule` outlives a single test, while the store is opened anew below. Wallets left by
  // the former test would be counted in `look`.
  await walletModule.clear();
  const { store } = await openTestStore();
  count += 1;
  const email = `bea${count}@example.org`;
  // The client whose URL opens the page also has to parse the link, since it accepts only the link
  // of the page it opened last.
  const signIn = async () => {
    const client = createSignInClient();
    return client.parseResult(await fillInSignIn(client, email));
  };
  const person = await signIn();
  // Uses the same person each time, so a second call makes a second wallet for one account.
  const create = () =>
    store.dispatch(createZivederWallet({ person, masterPassword: PASSWORD, pin: PIN }));
  /** The number of listed wallets, the number on the device, and whether a backup is missing. */
  const look = () => [
    selectAllWallets(store.getState()).length,
    walletModule.getWallets().length,
    store.getState().auth.backupShareFailed,
  ];
  /** The state of the account's wallet at its next sign-in, here or on another device. */
  const findWallet = async () => (await findAccountWallet(await signIn())).wallet;
  return { store, person, create, look, findWallet };
}

// A test that fails halfway doesn't reach its own `clearFaults`, and the next test would inherit
// the fault.
afterEach(() => sandbox.clearFaults());
// This also puts back the `ENV` that the last test replaces.
afterEach(() => jest.restoreAllMocks());

test('a wallet without a confirmed backup exists, and is marked until a backup is confirmed', async () => {
  const { store, create, look } = await openDevice();
  await sandbox.addFault(BACKUP, { drop: 'answer' });
  await expect(create()).rejects.toThrow(BackupFailedError);
  // `keep` has stored and listed the wallet before the backup is tried, and the flag was set even
  // before that.
  expect(look()).toEqual([1, 1, true]);
  // `createZivederWallet` enters the wallet as its last step, which the failed backup prevents.
  expect(store.getState().auth.currentAccount).toBeNull();

  // The upload rejects before `confirmBackup` can run, so the flag stays set.
  await expect(store.dispatch(retryBackup())).rejects.toThrow(BackupFailedError);
  expect(look()).toEqual([1, 1, true]);
  await sandbox.clearFaults();
  await store.dispatch(retryBackup());
  expect(look()).toEqual([1, 1, false]);
});

test('a new password also replaces a backup that had arrived after all', async () => {
  const { store, person, create, look } = await openDevice();
  await sandbox.addFault(BACKUP, { exact: true, drop: 'answer' });
  await expect(create()).rejects.toThrow(BackupFailedError);
  await sandbox.clearFaults();
  const open = (password: string) => openBackup(person.accessToken, password);
  const former = await open(PASSWORD);
  // The upload had worked and only its answer was lost: the service holds the same share as the
  // wallet.
  expect(former).toBe(findMpcWallet()?.getState().keystore);

  // The flag is still set, so `backUpZivederWallet` confirms the backup after the password change
  // and clears it.
  await store.dispatch(backUpZivederWallet('Otters-4-breakfast'));
  expect(look()).toEqual([1, 1, false]);
  await expect(open(PASSWORD)).rejects.toThrow(WrongPasswordError);
  const next = await open('Otters-4-breakfast');
  expect(next).toBe(findMpcWallet()?.getState().keystore);
  // The key share itself is new, not just encrypted with another password.
  expect(next).not.toBe(former);
});

test('a key that reached no device leaves nothing behind, and a new one can be made', async () => {
  const { store, create, look, findWallet } = await openDevice();
  await sandbox.addFault(KEYS, { drop: 'answer' });
  await expect(create()).rejects.toThrow();
  // `generateKey` is the first step that can fail here. When it rejects, neither the flag nor
  // `keep` has been reached.
  expect(look()).toEqual([0, 0, false]);
  await sandbox.clearFaults();
  await expect(findWallet()).resolves.toBe('none');
  await create();
  expect(look()).toEqual([1, 1, false]);
  await expect(findWallet()).resolves.toBe('backedUp');
  // The pattern allows a single digit, so this test has to be among the first nine that open a
  // device.
  expect(store.getState().auth.currentAccount?.nickname).toMatch(/^bea\d@example.org$/);
});

test('a wallet in use without a backup belongs to the account, and no second one is made', async () => {
  const { store, create, findWallet } = await openDevice();
  await sandbox.addFault(BACKUP, { status: 500 });
  await expect(create()).rejects.toThrow(BackupFailedError);
  await sandbox.clearFaults();
  // With the flag set, `checkSession` goes through `lookForBackup`, whose `joinKey` ties the
  // wallet to the account.
  await store.dispatch(checkSession());
  await expect(findWallet()).resolves.toBe('notBackedUp');
});

test('of two wallets made at once, the account keeps one and the other is removed', async () => {
  const { create, look } = await openDevice();
  await create();
  // Read before the second creation, because `keep` wipes the device when it gets a PIN.
  const first = findMpcWallet()?.getState().walletId;
  await expect(create()).rejects.toThrow('Another device');
  // The first wallet went when the second was stored, and the second when `syncUserInfo` rejected
  // it.
  expect(look()).toEqual([0, 0, false]);
  expect(first).toBeDefined();
});

test('a second wallet that cannot be removed never counts as backed up', async () => {
  const { store, person, create, look } = await openDevice();
  await create();
  // The next creation passes no PIN, so that it removes its wallet with `removeOneWallet` instead
  // of wiping. `keep` doesn't unlock without a PIN, so it is done here.
  await store.dispatch(wipeWallets());
  await walletModule.unlock(PIN);
  jest.spyOn(Log, 'error').mockImplementation(() => undefined);
  jest
    .spyOn(walletModule, 'removeWallet')
    .mockRejectedValue(new Error('The credential store is busy'));
  const added = store.dispatch(createZivederWallet({ person, masterPassword: PASSWORD }));
  await expect(added).rejects.toThrow('busy');
  // The failed removal throws before the flag is cleared. The wallet stays, still marked as having
  // no backup.
  expect(look()).toEqual([1, 1, true]);
});

test('a missing backup has to be made again, and no password is asked for', async () => {
  const { store, create, look } = await openDevice();
  await create();
  await sandbox.addFault(BACKUP, { status: 404 });
  // The flag is clear after `create`, so this asks the service for the share and gets `undefined`,
  // which sets the flag.
  await store.dispatch(checkSession());
  expect(look()).toEqual([1, 1, true]);
  // The password prompt depends on this value, which `reportExpired` sets only after an error.
  expect(store.getState().app.expiredSessionType).toBeUndefined();
});

test.each([
  ['fails', 'staging', true],
  ['is made', 'production', false],
] as const)("a tester's backup %s in a %s build", async (_what, environment, isMissing) => {
  // `isBackupToFail` reads `ENV` at each call, so replacing the property is enough.
  jest.replaceProperty(buildConfig, 'ENV', environment);
  const { store, person, look } = await openDevice();
  // Only the address in the result is changed. The tokens still belong to the account that signed
  // in.
  const tester = { ...person, email: `tester@${buildConfig.MPC_TEST_DOMAIN}` };
  const masterPassword = buildConfig.MPC_TEST_PASSWORD;
  const creation = store.dispatch(
    createZivederWallet({ person: tester, masterPassword, pin: PIN }),
  );
  // Creation rejects in staging and resolves in production. Both cases are judged by the flag
  // below.
  await creation.catch(() => undefined);
  expect(look()).toEqual([1, 1, isMissing]);
});
