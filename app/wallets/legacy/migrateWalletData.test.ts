/*
 * Plays the move of an older install's wallets on simulated storage. A test writes such an
 * install, opens the app with `start`, dispatches the move, and compares the Redux store and the
 * device with what should be there. The runs share one storage and one `walletModule`, so another
 * `start` acts as a restart with the same data. `save` has to come before it, because a replaced
 * run can't write any more. Several tests make reads or writes fail on the way.
 */
import { unlock } from 'app/lock/unlock';
import { storage } from 'app/platform/browser/storage';
import { credentials } from 'app/platform/credentials';
import { setSimulatedSensor } from 'app/platform/credentials/simulatedSensor';
import { keyValueStore } from 'app/platform/keyValueStore';
import { type DeviceMemory, openTestStore } from 'app/shell/store/testing/openTestStore';
import { WrongPinError } from 'kits/wallet';
import { walletStore } from '../secrets/BaseKeychainStore';
import { biometricPasswordStore } from '../secrets/pinStores';
import { addNewWallet } from '../state/addWallets';
import { resetWallet } from '../state/removeWallets';
import {
  selectAllWalletsWithAccounts,
  selectHasLegacyWallet,
  selectHasWallet,
} from '../state/selectWallets';
import { walletModule } from '../walletModule';
import { migrateWalletData, skipLegacyWallets } from './migrateWalletData';
import { storeLegacyInstall } from './testing/storeLegacyInstall';

const PIN = '735124';
/**
 * `FIRST`, `SECOND` and `THIRD` are the accounts 0, 1 and 2 of this phrase, and `THIRD_KEY` is the
 * private key of account 2.
 */
const PHRASE = 'test test test test test test test test test test test junk';
const FIRST = '0xf39fd6e51aad88f6f4ce6ab8827279cfffb92266';
const SECOND = '0x70997970C51812dc3A010C7d01b50e0d17dc79C8';
const THIRD = '0x3c44cdddb6a900fa2b585dd299e03d12fa4293bc';
const THIRD_KEY = '5de4111afa1a4b94908f83103eb1f1706367c2e68ca870fc3fb9a804cdab365a';
const KEY = '0x8f2a55949038a9610f50fb23b5883af3b4ecb3c3bb792cbcefbd1542c692be63';
const KEY_ADDRESS = '0xFE3B557E8Fb62b89F4916B721be55cEb828dBd73';

/** As the older app stored it. Some addresses have capital letters. */
const account = {
  accounts: [
    { address: FIRST, nickname: 'Never shown' },
    { address: SECOND, nickname: 'Older name' },
    { address: THIRD, nickname: 'Games' },
  ],
  nicknames: { [SECOND]: 'Savings', [KEY_ADDRESS]: 'Trading' },
  currentAccount: { address: THIRD },
};

/**
 * Three items give two wallets: `addAll` adds the phrase first, and then `account_c` brings a key
 * that is there already. `unlessThere` passes over it, so 'External' holds only the key of
 * `account_a`.
 */
const wallets = {
  account_a: { privateKey: KEY },
  account_b: { seedPhrase: PHRASE, numberAccounts: 3 },
  // The phrase has this key as well.
  account_c: { privateKey: THIRD_KEY },
};

type Store = Awaited<ReturnType<typeof openTestStore>>['store'];

let starts = 0;

/** Starts the app anew with everything that is stored. The run before it can't write any more. */
async function start() {
  const run = ++starts;
  const set = async (key: string, text: string) => {
    if (run === starts) await keyValueStore.set(key, text);
  };
  // `walletModule` outlives the runs, while a real restart would forget the PIN. So it is locked
  // by hand.
  walletModule.lock();
  return openTestStore({ ...keyValueStore, set } as DeviceMemory);
}

function clearDevice() {
  // Also ends the run of the test before, whose late writes would otherwise land in the emptied
  // storage.
  starts += 1;
  for (const key of storage.keys()) storage.removeItem(key);
}

const move = (store: Store, pinCode = PIN, isBiometricEnabled = false) =>
  store.dispatch(migrateWalletData({ pinCode, isBiometricEnabled })).unwrap();

const isWaiting = ({ getState }: Store) =>
  selectHasLegacyWallet(getState()) && !selectHasWallet(getState());

const describeWallets = ({ getState }: Store) => ({
  wallets: selectAllWalletsWithAccounts(getState()).map(({ nickname, accounts }) =>
    [nickname, ...accounts.map(({ nickname: name }) => name)].join(', '),
  ),
  current: getState().auth.currentAccount?.nickname,
  isUnlocked: getState().app.isUnlocked,
});

/**
 * How the names arise: account 1 is 'Savings', because `nicknames` wins over 'Older name' in the
 * list. Account 2 is named only in the list, as 'Games', and is the current one. Account 0 keeps
 * the default 'Address 1', although the list names it.
 */
const moved = {
  wallets: ['Wallet 1, Address 1, Savings, Games', 'External, Trading'],
  current: 'Games',
  isUnlocked: true,
};

/** Everything that is stored, except for the Redux store. */
const readDevice = () =>
  storage
    .keys()
    .filter(key => !key.includes('persist:'))
    .map(key => [key, storage.getItem(key)]);

beforeEach(() => {
  clearDevice();
  setSimulatedSensor({ answer: 'accept' });
});
// This undoes the spies, but not the functions that a test swapped with `Object.assign`. Such a
// test has to put them back itself.
afterEach(() => jest.restoreAllMocks());

test.each([
  ['first', { vault: { mnemonic: PHRASE, totalAccount: 3 } }, moved.wallets.slice(0, 1)],
  ['second', wallets, moved.wallets],
])('moves the wallets, names and PIN of the %s generation', async (_which, items, expected) => {
  await storeLegacyInstall({ pin: PIN, wallets: items, account });
  const { store, save } = await start();
  expect(isWaiting(store)).toBe(true);
  const before = readDevice();
  await expect(move(store, '735125')).rejects.toThrow(WrongPinError);
  // A wrong PIN fails while the older wallets are read, before the unlock and the first write. So
  // nothing on the device may differ.
  expect(readDevice()).toEqual(before);

  expect(await move(store)).toEqual({ unreadable: 0 });
  expect(describeWallets(store)).toEqual({ ...moved, wallets: expected });
  expect(store.getState().settings.isSeedPhraseBackedUp).toBe(true);
  const keys = await keyValueStore.keys();
  expect(keys).toEqual(expect.arrayContaining(Object.keys(items)));
  expect(keys).not.toContain('install');
  // `trimLegacyState` filters the raw fields and doesn't write the parsed ones, so `nicknames`
  // keeps its capitals. The biometric setting comes from `storeLegacyInstall`, since `account` has
  // none.
  expect(JSON.parse((await keyValueStore.get('[EasyPeasyStore][2]')) ?? '')).toEqual({
    account: { ...account, enableBiometricLogin: false },
  });

  await save();
  const { store: restarted } = await start();
  expect(selectHasWallet(restarted.getState())).toBe(true);
  await restarted.dispatch(unlock({ password: PIN })).unwrap();
  expect(describeWallets(restarted)).toEqual({ ...moved, wallets: expected });
});

test('a move that ends at any write is finished at the next start', async () => {
  jest.spyOn(console, 'error').mockImplementation();
  // The number of writes that the device survives in this round. It grows by one until a move gets
  // through, so the break comes one write later each time.
  let writes = 0;
  for (let isWhole = false; !isWhole; writes += 1) {
    clearDevice();
    await storeLegacyInstall({ pin: PIN, wallets, account, hasBiometrics: true });
    const broken = await start();
    await broken.save();

    let left = writes;
    const { setItem, removeItem } = storage;
    // With `writes` at 2, two writes or removals succeed, and the third and all later ones throw,
    // as on a device that has stopped.
    const spend = () => {
      if (left <= 0) throw new Error('The device stopped');
      left -= 1;
    };
    Object.assign(storage, {
      setItem: (key: string, text: string) => [spend(), setItem(key, text)],
      removeItem: (key: string) => [spend(), removeItem(key)],
    });
    await move(broken.store, PIN, true).catch(() => undefined);
    await broken.save();
    // A budget that isn't used up proves that nothing was refused. At exactly 0 that is unknown,
    // and another round follows.
    isWhole = left > 0;
    Object.assign(storage, { setItem, removeItem });

    // Either the list of wallets wasn't saved, and the move is offered again, or it was, and the
    // PIN opens the app. Both ways must lead to the same wallets.
    const { store } = await start();
    if (isWaiting(store)) await move(store, PIN, true);
    else await store.dispatch(unlock({ password: PIN })).unwrap();
    expect([writes, describeWallets(store)]).toEqual([writes, moved]);
    expect(store.getState().auth.isBiometricEnabled).toBe(true);
    expect(await biometricPasswordStore.get()).toBe(PIN);
    expect(await keyValueStore.keys()).not.toContain('wc@2:core:0.3//keychain');
  }
  // Guards against a loop that tests nothing: if no write went through `storage`, the second round
  // would already count as whole, and `writes` would end at 2.
  expect(writes).toBeGreaterThan(8);
});

test('moved wallets are never offered again, even if their list is lost', async () => {
  await storeLegacyInstall({ pin: PIN, wallets, account });
  const { store, save } = await start();
  await move(store);
  await save();
  // The record of the move in the key-value store stays, and now it alone can tell that the older
  // wallets are moved.
  for (const key of ['persist:root', 'persist:wallet']) await keyValueStore.remove(key);

  const { store: lost, save: saveLost } = await start();
  expect([isWaiting(lost), lost.getState().app.isWalletListLost]).toEqual([false, true]);
  await lost.dispatch(unlock({ password: PIN })).unwrap();
  expect(describeWallets(lost).wallets).toHaveLength(2);

  await lost.dispatch(resetWallet()).unwrap();
  expect(isWaiting(lost)).toBe(false);
  await saveLost();
  expect(isWaiting((await start()).store)).toBe(false);
  // Deleting the wallets also deletes their older copies, which a PIN would open.
  expect(readDevice().filter(([key]) => /vault|account_|EasyPeasy/.test(String(key)))).toEqual([]);
});

// With a new PIN, the older wallets don't open, but the app's wallets do, so `readWhatIsLeft`
// returns nothing to move. With the same PIN, everything is read again, and `unlessThere` passes
// over what is there. Both end with three wallets.
test.each([
  ['a new PIN', '111111'],
  ['the same PIN', PIN],
])(
  'a phrase that was added while the disk refused the list of wallets is kept, with %s',
  async (_which, pin) => {
    await storeLegacyInstall({ pin: PIN, wallets, account });
    const { setItem } = storage;
    jest.spyOn(console, 'error').mockImplementation();
    const refuse = (name: string) => {
      if (name.includes('persist:')) throw new Error('The disk is full');
    };
    Object.assign(storage, {
      setItem: (name: string, text: string) => [refuse(name), setItem(name, text)],
    });
    const { store, save } = await start();
    await move(store);
    await store.dispatch(addNewWallet({})).unwrap();
    await walletModule.renewPasscode(pin);
    await save();
    Object.assign(storage, { setItem });

    const { store: next } = await start();
    expect(isWaiting(next)).toBe(true);
    await expect(move(next, '222222')).rejects.toThrow(WrongPinError);
    expect(await move(next, pin)).toEqual({ unreadable: 0 });
    expect(selectAllWalletsWithAccounts(next.getState())).toHaveLength(3);
    // The new phrase isn't backed up yet.
    expect(next.getState().settings.isSeedPhraseBackedUp).toBe(false);
  },
);

test('wallets that were deleted while the disk refused their list are not offered again', async () => {
  await storeLegacyInstall({ pin: PIN, wallets, account });
  jest.spyOn(console, 'error').mockImplementation();
  const { store, device, save } = await start();
  const { set } = device;
  device.set = async (name, text) => {
    if (name.includes('persist:')) throw new Error('The disk is full');
    await set(name, text);
  };
  await move(store);
  await save();
  await store.dispatch(resetWallet()).unwrap();
  await save();
  device.set = set;

  // Older wallets are recognised by their keys, so the offer ends for good once the reset has
  // removed the copies.
  expect(isWaiting((await start()).store)).toBe(false);
  expect(await keyValueStore.keys()).not.toContain('account_b');
});

test('private keys are moved without a phrase, too', async () => {
  await storeLegacyInstall({ pin: PIN, wallets: { account_a: wallets.account_a }, account });
  const { store } = await start();
  expect(await move(store)).toEqual({ unreadable: 0 });
  expect(describeWallets(store)).toMatchObject({
    wallets: ['External, Trading'],
    isUnlocked: true,
  });
});

// Without `account_a`, 'External' disappears, because the key of `account_c` belongs to the
// phrase. Without the phrase, that key is no duplicate any more, and 'Games' appears under
// 'External'.
test.each([
  ['a key', 'account_a', ['Wallet 1, Address 1, Savings, Games']],
  ['the phrase', 'account_b', ['External, Trading, Games']],
])('a damaged item does not prevent the move of the others: %s', async (_what, key, expected) => {
  await storeLegacyInstall({ pin: PIN, wallets, account });
  await keyValueStore.set(key, '{"cipher":"ab');
  await keyValueStore.set(
    '[EasyPeasyStore][2]',
    JSON.stringify({ account: { ...account, currentAccount: 7 } }),
  );
  const { store } = await start();
  expect(await move(store)).toEqual({ unreadable: 1 });
  expect(describeWallets(store).wallets).toEqual(expected);
  expect(await keyValueStore.get(key)).toBe('{"cipher":"ab');
});

test('wallets are moved even if the device refuses to read their names or to delete old settings', async () => {
  await storeLegacyInstall({ pin: PIN, wallets, account });
  const { getItem, removeItem } = storage;
  // Reading the older state fails, which leaves the default names. Deleting 'install' fails too,
  // which ends the cleanup with an error that the move only logs.
  const refuse = (name: string) => {
    if (name.includes('EasyPeasy') || name.endsWith('install')) throw new Error('Row too big');
  };
  Object.assign(storage, {
    getItem: (name: string) => [refuse(name), getItem(name)][1],
    removeItem: (name: string) => [refuse(name), removeItem(name)],
  });
  const { store } = await start();
  await move(store).finally(() => Object.assign(storage, { getItem, removeItem }));
  expect(describeWallets(store).wallets).toEqual([
    'Wallet 1, Address 1, Address 2, Address 3',
    'External, Private Key 1',
  ]);
});

test('an account never gets the name of another account at the same index of the older list', async () => {
  // Index 1 of this list is the private key's account, but index 1 of the phrase is `SECOND`,
  // which must become 'Address 2' and not 'Trading'. `THIRD` fits by its address as well, and gets
  // 'Games'.
  const accounts = [
    { address: FIRST, nickname: 'Main' },
    { address: KEY_ADDRESS, nickname: 'Trading' },
    { address: THIRD, nickname: 'Games' },
  ];
  await storeLegacyInstall({ pin: PIN, wallets, account: { accounts } });
  const { store } = await start();
  await move(store);
  expect(describeWallets(store).wallets).toEqual([
    'Wallet 1, Address 1, Address 2, Games',
    'External, Trading',
  ]);
});

test('a credential store that fails at the start neither hides the older wallets nor harms newer ones', async () => {
  await storeLegacyInstall({ pin: PIN, wallets, account });
  await walletModule.unlock('111111');
  await walletModule.addPrivateKeyWallet(KEY);
  jest.spyOn(walletStore, 'getKeys').mockRejectedValueOnce(new Error('The phone is locked'));
  const { store } = await start();
  expect(isWaiting(store)).toBe(true);

  // The PIN is right for the older wallets, but `openWith` meets a wallet with another PIN. It
  // rejects before 'begun' is recorded.
  await expect(move(store)).rejects.toThrow(WrongPinError);
  expect(walletModule.isLocked).toBe(true);
  // Going on without the older wallets wipes the module, which would delete the newer wallet here.
  await expect(store.dispatch(skipLegacyWallets()).unwrap()).rejects.toMatchObject({
    message: 'Newer wallets are here',
  });
  const { store: restarted } = await start();
  await restarted.dispatch(unlock({ password: '111111' })).unwrap();
  expect(describeWallets(restarted).wallets).toHaveLength(1);
});

// In the first case, the item decrypts but has neither a phrase nor a key. In the second, the PIN
// has nothing left to open, because it only protects the stored password.
test.each([
  ['no wallet', { account_a: { other: 1 } }, undefined, 'SeedPhrase wallet not found'],
  ['no password', wallets, 'vault_key', 'The password of the older wallets is gone'],
])(
  'with %s, the right PIN is not called wrong, and the user can go on without the older wallets',
  async (_what, items, lost, reason) => {
    await storeLegacyInstall({ pin: PIN, wallets: items });
    if (lost) await credentials.remove(lost);
    const { store, save } = await start();
    await expect(move(store)).rejects.toThrow(reason);
    expect(await walletModule.hasWallets()).toBe(false);

    await store.dispatch(skipLegacyWallets()).unwrap();
    expect([isWaiting(store), selectHasWallet(store.getState())]).toEqual([false, false]);
    await save();
    expect(isWaiting((await start()).store)).toBe(false);
    // A later reset doesn't delete the older wallets.
    await walletModule.unlock('111111');
    await walletModule.addPrivateKeyWallet(KEY);
    await store.dispatch(resetWallet()).unwrap();
    // The record says 'left', not 'over', so these may be the last copies, and the reset keeps
    // them.
    expect(await keyValueStore.keys()).toContain('account_a');
  },
);

test.each([
  ['with newer wallets', true],
  ['without any', false],
])(
  'older wallets that the user has left are offered again after a reset %s',
  async (_what, hasNewer) => {
    await storeLegacyInstall({ pin: PIN, wallets, account });
    const { store, save } = await start();
    await store.dispatch(skipLegacyWallets()).unwrap();
    if (hasNewer) {
      await walletModule.unlock('111111');
      await walletModule.addPrivateKeyWallet(KEY);
    }
    // The reset makes the record 'left' disappear, so the older wallets count as never touched.
    await store.dispatch(resetWallet()).unwrap();
    expect(isWaiting(store)).toBe(true);
    await save();
    const { store: restarted } = await start();
    expect(isWaiting(restarted)).toBe(true);
    await move(restarted);
    expect(describeWallets(restarted)).toEqual(moved);
  },
);
