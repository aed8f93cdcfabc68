/*
 * Runs wallets through creation, import, lock, restart, removal and reset by dispatching the real
 * thunks, and compares the Redux list with what the wallet module and the credential stores hold.
 * Each test opens its own store, but the module and the credential stores are shared by all of
 * them and therefore cleared before each test. A `DeviceMemory` carries the saved state from one
 * store to the next, which is how a restart is played through.
 */
import { waitFor } from '@testing-library/react-native';
import { sessionsManager } from 'app/connections/sessionsManager';
import { Currencies } from 'app/core/settings/currencies';
import { OnBoardingMode } from 'app/core/settings/OnBoardingMode';
import {
  setAutoLock,
  setCurrency,
  setExcludeUnverifiedAssets,
} from 'app/core/settings/settingsSlice';
import { canTypePin, lock, unlock } from 'app/lock/unlock';
import { DeviceMemory, openTestStore } from 'app/shell/store/testing/openTestStore';
import { recordRecentRecipient } from 'app/transactions/transfer/transferSlice';
import { ConnectMethod, SessionType } from 'kits/dapp';
import { deriveAccounts, WalletType } from 'kits/wallet';
import { passwordStore, walletStore } from '../secrets/BaseKeychainStore';
import { walletCrypto } from '../secrets/Encryptor';
import { biometricPasswordStore, noAuthenStore } from '../secrets/pinStores';
import { walletModule } from '../walletModule';
import { addNewAddressWallet, addNewPKWallet, addNewWallet } from './addWallets';
import { setBiometricEnabled } from './authSlice';
import { createSeedWallet, createWatchOnlyWallet } from './createFirstWallet';
import { getAllAddresses, matchWallets } from './heldWallets';
import { removeOneWallet, resetWallet } from './removeWallets';
import {
  getNameByAddress,
  selectAccountById,
  selectAllWalletsWithAccounts,
  selectHasWallet,
} from './selectWallets';
import { setAccountNickname, setWalletNickname, updateAccountsInWallet } from './walletSlice';

/**
 * Jest lifts `jest.mock` above the imports and lets its factory use outer variables only if their
 * names start with `mock`. The array is touched only when an action passes, by which time it
 * exists.
 */
const mockActions: unknown[] = [];
jest.mock('app/shell/store/chainConfigsMiddleware', () => ({
  chainConfigsMiddleware: () => (next: (action: unknown) => unknown) => (action: unknown) => {
    // Recorded before it is passed on, so an action counts even if a reducer throws on it.
    mockActions.push(action);
    return next(action);
  },
}));

const PIN = '735124';
/**
 * FIRST, SECOND and THIRD are the addresses of this phrase at the indexes 0, 1 and 2, and
 * THIRD_KEY is the private key of THIRD.
 */
const PHRASE = 'test test test test test test test test test test test junk';
const FIRST = '0xf39fd6e51aad88f6f4ce6ab8827279cfffb92266';
const SECOND = '0x70997970c51812dc3a010c7d01b50e0d17dc79c8';
const THIRD = '0x3c44cdddb6a900fa2b585dd299e03d12fa4293bc';
const THIRD_KEY = '0x5de4111afa1a4b94908f83103eb1f1706367c2e68ca870fc3fb9a804cdab365a';
const KEY = '0x8f2a55949038a9610f50fb23b5883af3b4ecb3c3bb792cbcefbd1542c692be63';
const OTHER_KEY = '0x4c0883a69102937d6231471b5dbb6204fe5129617082792ae468d01a3f362318';
/**
 * Mixed case, because the capitals are the checksum of the address. The wallets keep it in lower
 * case, so lookups below use `toLowerCase()`.
 */
const WATCHED = '0x90F79bf6EB2c4f870365E785982E1f101E93b906';
/**
 * The id contains the address at index 0, even though `importPhrase` lists index 2 first.
 */
const SEED_ID = `${FIRST}-seed_phrase`;

type Store = Awaited<ReturnType<typeof openTestStore>>['store'];

/** The wallets as lists show them. */
const list = (store: Store) =>
  selectAllWalletsWithAccounts(store.getState()).map(({ nickname, accounts }) => [
    nickname,
    ...accounts.map(account => account.nickname),
  ]);

/**
 * Index 2 comes before index 0, so that tests can tell order from numbering: the names follow the
 * index and the list follows the given order, which makes "Address 3", "Address 1".
 */
const importPhrase = (store: Store) =>
  store
    .dispatch(
      createSeedWallet({
        password: PIN,
        seedPhrase: PHRASE,
        onboardingMode: OnBoardingMode.IMPORT,
        defaultAccounts: [
          { index: 2, address: THIRD, type: 'seed_phrase' },
          { index: 0, address: FIRST, type: 'seed_phrase' },
        ],
      }),
    )
    .unwrap();

/** Opens an app with an imported phrase, a private key and a watched address. */
async function openWallets(device?: DeviceMemory) {
  const app = await openTestStore(device);
  // The phrase comes first because it brings the PIN and leaves the module unlocked. The two
  // wallets after it are added without a password.
  await importPhrase(app.store);
  await app.store.dispatch(addNewPKWallet({ privateKey: KEY })).unwrap();
  // Added last, so the watched address is the current account when a test starts.
  await app.store.dispatch(addNewAddressWallet({ address: WATCHED })).unwrap();
  return app;
}

async function restart({ device, save }: Awaited<ReturnType<typeof openTestStore>>) {
  // The state has to be saved before the next store opens on the same device. The module outlives
  // the store, so it is locked by hand, as it would be in a new process. No action tells the old
  // store of this, and its state stays readable for comparison.
  await save();
  walletModule.lock();
  return openTestStore(device);
}

beforeEach(async () => {
  await walletModule.clear();
  // Emptied in place, since the mocked middleware holds on to this same array.
  mockActions.length = 0;
});
// Puts the real methods of the shared stores and of `sessionsManager` back. A failure mocked in
// one test would otherwise reach the next ones.
afterEach(() => jest.restoreAllMocks());

test('wallets are created, imported, named and found again after a restart', async () => {
  const app = await openWallets();
  const { store } = app;
  // A function, because each action may replace the state: a value read once would stay `true`. An
  // imported phrase counts as backed up, a generated one doesn't.
  const isBackedUp = () => store.getState().settings.isSeedPhraseBackedUp;
  expect(isBackedUp()).toBe(true);
  await store.dispatch(addNewWallet({})).unwrap();
  expect(isBackedUp()).toBe(false);
  // Rejects if both new wallets get the same phrase.
  await store.dispatch(addNewWallet({})).unwrap();
  await store.dispatch(addNewPKWallet({ privateKey: OTHER_KEY })).unwrap();
  expect(store.getState().auth.currentAccount?.nickname).toBe('Private Key 2');
  // Both private keys form one group at the end, although the first was added before the watched
  // address. Numbers are counted per kind: the new phrases become "Wallet 2" and "Wallet 3", and
  // the keys count on their own.
  expect(list(store)).toEqual([
    ['Wallet 1', 'Address 3', 'Address 1'],
    ['View only', 'Address 1'],
    ['Wallet 2', 'Address 1'],
    ['Wallet 3', 'Address 1'],
    ['External', 'Private Key 1', 'Private Key 2'],
  ]);

  store.dispatch(setWalletNickname({ id: SEED_ID, nickname: 'My very long wallet name' }));
  store.dispatch(setAccountNickname({ walletId: SEED_ID, address: FIRST, nickname: 'Savings' }));
  // The name has 24 characters, of which 15 are kept. The digits are in upper case here, and the
  // account is still found, because the selector lowers the address first.
  expect(getNameByAddress(FIRST.toUpperCase().replace('X', 'x'))).toBe(
    'My very long wa... • Savings',
  );

  const restarted = (await restart(app)).store;
  expect(restarted.getState().app.isUnlocked).toBe(false);
  await restarted.dispatch(unlock({ password: PIN })).unwrap();
  expect(list(restarted)).toEqual(list(store));
  expect((await getAllAddresses())[0]).toBe(restarted.getState().auth.currentAccount?.address);
  // Two addresses of the imported phrase, one of each new phrase, two of the private keys and the
  // watched one make 7.
  expect(await getAllAddresses()).toHaveLength(7);
  // The app is open already, so this resolves although the password is wrong.
  await restarted.dispatch(unlock({ password: 'not asked for' })).unwrap();
  await restarted.dispatch(lock()).unwrap();
  expect([walletModule.isLocked, restarted.getState().app.isUnlocked]).toEqual([true, false]);
});

test.each([
  ['a phrase', (store: Store) => store.dispatch(addNewWallet({ seed: PHRASE }))],
  [
    'a key of another wallet',
    (store: Store) => store.dispatch(addNewPKWallet({ privateKey: KEY })),
  ],
  ['an address', (store: Store) => store.dispatch(addNewAddressWallet({ address: WATCHED }))],
])('%s that already exists is refused, and the error says so', async (_what, add) => {
  const { store } = await openWallets();
  const before = store.getState().wallet;
  // Without `unwrap`, a rejected thunk resolves to its action, and the text for the user is its
  // payload.
  expect((await add(store)).payload).toBe('This wallet already existed');
  // `toBe` compares identity. Any change by the reducer would make a new object, so this also
  // rules out a wallet that was added and taken out again.
  expect(store.getState().wallet).toBe(before);
});

test("if the key of a phrase's first address exists already, the error says how to add the others", async () => {
  const { store } = await openWallets();
  const seed = 'legal winner thank year wave sausage worth useful legal winner thank yellow';
  const chosen = await deriveAccounts(walletCrypto, seed, [0, 1]);
  const privateKey = chosen[0]?.privateKey ?? '';
  // Only the key of index 0 is held from now on, so just one of the two chosen addresses is taken.
  await store.dispatch(addNewPKWallet({ privateKey })).unwrap();
  const defaultAccounts = chosen.map(({ index, address }) => ({
    index,
    address,
    type: WalletType.SEED_PHRASE,
  }));
  const add = (accounts: typeof defaultAccounts) =>
    store.dispatch(addNewWallet({ seed, defaultAccounts: accounts }));
  // With indexes 0 and 1 chosen, one is still free, and the error tells how to go on. With index 0
  // alone nothing is left to add, so the plain error fits. Index 1 alone is accepted, which shows
  // that the refusals before it left nothing behind.
  expect((await add(defaultAccounts)).payload).toMatch(/Unselect it/);
  expect((await add(defaultAccounts.slice(0, 1))).payload).toBe('This wallet already existed');
  await add(defaultAccounts.slice(1)).unwrap();
});

test('a wrong PIN opens nothing', async () => {
  const { store } = await restart(await openWallets());
  const before = store.getState().wallet;
  expect((await store.dispatch(unlock({ password: '735125' }))).payload).toBe(
    'Cannot unlock wallet',
  );
  expect([walletModule.isLocked, store.getState().app.isUnlocked]).toEqual([true, false]);
  expect(store.getState().wallet).toBe(before);
});

test('a wallet that locks itself while it stores a private key stays locked, and has the key', async () => {
  const { store } = await openWallets();
  // Taken before the spy replaces the method, and bound so that it keeps its `this`.
  const set = walletStore.set.bind(walletStore);
  // Locks the app at the moment the key is about to be written, then lets the write go through.
  // Only the next write is caught; later ones use the real method.
  jest.spyOn(walletStore, 'set').mockImplementationOnce(async (...entry) => {
    await store.dispatch(lock()).unwrap();
    await set(...entry);
  });
  await store.dispatch(addNewPKWallet({ privateKey: OTHER_KEY })).unwrap();
  // The thunk still resolves, but finishing it must not mark the app as unlocked again.
  expect(store.getState().app.isUnlocked).toBe(false);
  await store.dispatch(unlock({ password: PIN })).unwrap();
  expect(list(store)).toContainEqual(['External', 'Private Key 1', 'Private Key 2']);
});

test('an unlock brings a lost or stale list in line with the wallets, and keeps its names', async () => {
  const app = await openWallets();
  const { store } = app;
  const accounts = selectAllWalletsWithAccounts(store.getState())[0]?.accounts ?? [];
  // Turns the order into FIRST, THIRD in the Redux store only. The module keeps THIRD, FIRST, so
  // the list after the unlock shows whose order counts.
  store.dispatch(updateAccountsInWallet({ walletId: SEED_ID, accounts: accounts.toReversed() }));
  store.dispatch(setAccountNickname({ walletId: SEED_ID, address: FIRST, nickname: 'Savings' }));
  // The Redux store doesn't learn of these changes.
  await walletModule.addPrivateKeyWallet(OTHER_KEY);
  await walletModule.removeAccountOrWallet('address', WATCHED.toLowerCase());
  const stale = await restart(app);
  await stale.store.dispatch(unlock({ password: PIN })).unwrap();
  // The wallets come from the module: the watched one is gone and the second key is there. Names
  // and order come from the saved list, hence "Savings" before "Address 3".
  expect(list(stale.store)).toEqual([
    ['Wallet 1', 'Savings', 'Address 3'],
    ['External', 'Private Key 1', 'Private Key 2'],
  ]);
  // The current account was the one that is gone.
  expect(stale.store.getState().auth.currentAccount?.address).toBe(THIRD);

  walletModule.lock();
  // Opened without the earlier device, so no saved list is found, while the credential stores
  // still hold the keys.
  const lost = await openTestStore();
  expect(lost.store.getState().app.isWalletListLost).toBe(true);
  await lost.store.dispatch(unlock({ password: PIN })).unwrap();
  expect(lost.store.getState().app.isWalletListLost).toBe(false);
  // The list is rebuilt from the module alone: the nickname "Savings" is lost, and the order is
  // that of the import again.
  expect(list(lost.store)).toEqual([
    ['Wallet 1', 'Address 3', 'Address 1'],
    ['External', 'Private Key 1', 'Private Key 2'],
  ]);
});

test('a phone that was restored without its keys accepts no PIN, and works again after a reset', async () => {
  const app = await openWallets();
  // Clears the keys behind the back of the Redux store. `restart` then saves a list whose wallets
  // no longer exist.
  await walletModule.clear();
  const { store } = await restart(app);
  const before = store.getState().wallet;
  expect((await store.dispatch(unlock({ password: PIN }))).payload).toBe('Cannot unlock wallet');
  expect(await walletModule.isValidPasscode(PIN)).toBe(false);
  expect(store.getState().wallet).toBe(before);

  await store.dispatch(resetWallet()).unwrap();
  await importPhrase(store);
  // The old list is gone as well: the import is the only entry, and numbering starts again at
  // "Wallet 1".
  expect(list(store)).toEqual([['Wallet 1', 'Address 3', 'Address 1']]);
});

test('canTypePin is false once the master secret is gone', async () => {
  await openWallets();
  expect(await canTypePin()).toBe(true);
  // The module is still unlocked at this point, so the answer has to come from the credential
  // store and not from the open module.
  await passwordStore.clearAll();
  expect(await canTypePin()).toBe(false);
});

test('a removed wallet takes all data of its accounts along, and leaves that of others', async () => {
  // The data covers both accounts of the phrase and one of another wallet, whose entry must
  // survive.
  const tokens = { [FIRST]: {}, [THIRD]: {}, [WATCHED.toLowerCase()]: {} };
  const bookmarks = { ids: [FIRST], entities: { [FIRST]: { account: FIRST, data: [] } } };
  const { store } = await openWallets(
    new DeviceMemory({
      'persist:portfolio': { customTokens: tokens },
      'persist:browser': { bookmarks },
    }),
  );
  await sessionsManager.addSession({
    ...{ id: 'dapp', type: SessionType.INJECTED, connectMethod: ConnectMethod.INJECTED },
    ...{ accounts: [], chainIds: [], metadata: { name: '', origin: '', icons: [] } },
  });
  // Telling the dApp fails each time. The removal has to succeed all the same, as the `unwrap`
  // below checks.
  const leave = jest
    .spyOn(sessionsManager, 'removeAccountsInSession')
    .mockRejectedValue(new Error('The dApp does not answer'));
  const absent = await store.dispatch(removeOneWallet({ walletId: 'absent' }));
  expect(absent.payload).toBe('Cannot remove wallet');
  await store.dispatch(removeOneWallet({ walletId: SEED_ID })).unwrap();
  expect(list(store)).toEqual([
    ['View only', 'Address 1'],
    ['External', 'Private Key 1'],
  ]);
  expect(walletModule.getWalletById(SEED_ID)).toBeUndefined();
  // The removal doesn't wait for the sessions, so the call may come after the thunk has resolved.
  await waitFor(() => expect(leave).toHaveBeenCalledWith('dapp', [THIRD, FIRST]));
  expect(Object.keys(store.getState().portfolio.customTokens)).toEqual([WATCHED.toLowerCase()]);
  expect(store.getState().browser.bookmarks.ids).toEqual([]);
});

test('an account in two wallets can sign, and stays when either of them is removed', async () => {
  const { store } = await openTestStore();
  // The Redux store has one record per address, even if two wallets hold it. Its type shows which
  // of them the record stands for.
  const typeOf = (address: string) => selectAccountById(store.getState(), address)?.type;
  // No phrase was imported in this store, so nothing has opened the module yet, and the wallets
  // below are added without a password.
  await walletModule.unlock(PIN);
  await store.dispatch(addNewPKWallet({ privateKey: THIRD_KEY })).unwrap();
  await store.dispatch(addNewAddressWallet({ address: SECOND })).unwrap();
  // FIRST is in the phrase only, SECOND is also watched, and THIRD also has its own private key.
  const defaultAccounts = [FIRST, SECOND, THIRD].map(
    (address, index) => ({ address, index, type: 'seed_phrase' }) as const,
  );
  await store.dispatch(addNewWallet({ seed: PHRASE, defaultAccounts })).unwrap();
  await store.dispatch(addNewAddressWallet({ address: WATCHED })).unwrap();
  // SECOND was watched before the phrase came, and WATCHED joined the same "View only" wallet
  // afterwards. Neither may leave SECOND with the type that can't sign.
  expect([FIRST, SECOND, THIRD].map(typeOf)).not.toContain('address');
  // Builds the list anew from the module, which has to settle the shared addresses in the same way
  // as adding them did.
  store.dispatch(matchWallets());
  expect([FIRST, SECOND, THIRD].map(typeOf)).not.toContain('address');

  await store.dispatch(removeOneWallet({ walletId: SEED_ID })).unwrap();
  // FIRST had no other holder and disappears. SECOND falls back to the watched address, and THIRD
  // to its private key.
  expect([FIRST, SECOND, THIRD].map(typeOf)).toEqual([undefined, 'address', 'private_key']);
  expect(list(store)).toEqual([
    ['View only', 'Address 1', 'Address 2'],
    ['External', 'Private Key 1'],
  ]);
});

test('a reset removes wallets and PIN entries, but keeps the filter for unverified assets', async () => {
  // The settings of an untouched store are the expected values after the reset, so the test
  // needn't repeat the defaults.
  const { settings } = (await openTestStore()).store.getState();
  const { store } = await openWallets();
  store.dispatch(setCurrency(Currencies.eur));
  store.dispatch(setAutoLock({ value: 0 }));
  store.dispatch(setExcludeUnverifiedAssets(false));
  store.dispatch(recordRecentRecipient({ address: WATCHED, recordAt: 1 }));
  await biometricPasswordStore.set(PIN);
  await noAuthenStore.set(PIN);
  await store.dispatch(resetWallet()).unwrap();
  expect(list(store)).toEqual([]);
  expect(store.getState().auth).toMatchObject({ currentAccount: null, appLockEnabled: true });
  expect(store.getState().app.isUnlocked).toBe(false);
  // Currency and auto-lock are back at their defaults, while the filter keeps the user's `false`.
  expect(store.getState()).toMatchObject({
    settings: { ...settings, excludeUnverifiedAssets: false },
    transfer: { recentRecipient: { ids: [] } },
  });
  expect(await walletModule.hasWallets()).toBe(false);
  expect([await biometricPasswordStore.get(), await noAuthenStore.get()]).toEqual([
    undefined,
    undefined,
  ]);
});

test('a reset that can not remove the wallets changes nothing', async () => {
  const { store } = await openWallets();
  await biometricPasswordStore.set(PIN);
  // Set before the snapshot below, so a reset that switched biometrics off would be noticed.
  store.dispatch(setBiometricEnabled(true));
  const { wallet, auth, settings } = store.getState();
  // Fails at the first step of the reset. Settings and PIN entries are cleared only after the
  // wallets, so none of them may have changed.
  jest.spyOn(walletStore, 'clearAll').mockRejectedValueOnce(new Error('The store is closed'));
  await expect(store.dispatch(resetWallet()).unwrap()).rejects.toThrow('The store is closed');
  expect(store.getState()).toMatchObject({ wallet, auth, settings });
  expect(await biometricPasswordStore.get()).toBe(PIN);
});

test('a reset goes on if only the PIN of the removed wallets cannot be deleted', async () => {
  const { store } = await openWallets();
  await biometricPasswordStore.set(PIN);
  // The wallets are deleted, and only then does their PIN fail. `hasWallets` therefore says no,
  // and `resetWallet` continues instead of rejecting.
  jest.spyOn(passwordStore, 'clearAll').mockRejectedValueOnce(new Error('The store is closed'));
  await store.dispatch(resetWallet()).unwrap();
  expect(list(store)).toEqual([]);
  expect(store.getState().app.isUnlocked).toBe(false);
  expect(await biometricPasswordStore.get()).toBeUndefined();
});

test('an invalid phrase or key wipes nothing', async () => {
  const { store } = await openWallets();
  // Twelve words from the right list, but the last one no longer fits the checksum.
  const seedPhrase = PHRASE.replace('junk', 'test');
  const created = store.dispatch(
    createSeedWallet({ password: PIN, seedPhrase, onboardingMode: OnBoardingMode.IMPORT }),
  );
  await expect(created.unwrap()).rejects.toThrow('not a valid recovery phrase');
  await store.dispatch(addNewPKWallet({ privateKey: '0x00', password: PIN }));
  // The phrase, the key and the watched address from `openWallets` are all still there.
  expect(walletModule.getWallets()).toHaveLength(3);
});

test('a refused first address leaves no PIN behind, and the next attempt shows no lock', async () => {
  const { store } = await openTestStore();
  const locked: boolean[] = [];
  // Runs after each action, so it also sees states that last only between two actions of a thunk.
  store.subscribe(() => {
    const state = store.getState();
    // True if there is a wallet while the app isn't unlocked, which would bring up the lock. The
    // thunk must not make the account current before the app counts as unlocked.
    locked.push(selectHasWallet(state) && !state.app.isUnlocked);
  });
  const watch = (pincode: string, address: string) =>
    store.dispatch(createWatchOnlyWallet({ pincode, address })).unwrap();
  // One capital is changed, so the checksum no longer matches and the address is refused.
  expect(await watch(PIN, WATCHED.replace('F', 'f'))).toBe(false);
  // A different PIN is accepted, which it wouldn't be if the refused attempt had left the first
  // one in force.
  expect(await watch('000000', WATCHED)).toBe(true);
  expect(store.getState().app.isUnlocked).toBe(true);
  expect(locked).not.toContain(true);
  expect(list(store)).toEqual([['View only', 'Address 1']]);
});

test('no action and no stored text holds a PIN, a phrase or a key', async () => {
  const device = new DeviceMemory();
  const { store, save } = await openTestStore(device);
  // "junk" is the one word that sets this phrase apart. The keys go without "0x", so they are
  // found with or without the prefix.
  const secrets = [PIN, 'junk', KEY.slice(2), OTHER_KEY.slice(2)];
  await importPhrase(store);
  await store.dispatch(addNewWallet({}));
  // The generated phrase is known only to the module. It is the second phrase wallet, after the
  // imported one.
  const made = await walletModule.getWalletByType('seed_phrase')[1]?.getSeed();
  secrets.push(made ?? 'nothing was made');
  await store.dispatch(addNewPKWallet({ privateKey: KEY }));
  // One digit too many here, and thirteen words below: both are refused, so the actions and errors
  // of failed attempts are searched as well.
  await store.dispatch(addNewPKWallet({ privateKey: `${OTHER_KEY}0` }));
  await store.dispatch(addNewWallet({ seed: `${PHRASE} junk` }));
  await store.dispatch(lock());
  await store.dispatch(unlock({ password: PIN }));
  await store.dispatch(createWatchOnlyWallet({ pincode: PIN, address: WATCHED }));
  await store.dispatch(addNewPKWallet({ privateKey: OTHER_KEY, password: PIN }));
  await save();

  // `JSON.stringify` turns an `Error` into `{}`, which would hide a secret in its message or
  // stack.
  const withErrors = (_name: string, value: unknown) =>
    value instanceof Error ? [value.message, value.stack] : value;
  const written = {
    actions: JSON.stringify(mockActions, withErrors),
    state: JSON.stringify(store.getState()),
    device: JSON.stringify([...device.texts]),
    credentials: (await walletStore.getValues()).join(),
  };
  // Proves that actions were recorded at all; an empty list would pass the search below.
  expect(written.actions).toContain('wallet/addPrivateKeyWallet/fulfilled');
  for (const [place, text] of Object.entries(written)) {
    // Compares the place along with the result, so a failure says where the secret was found
    // without printing it.
    for (const secret of secrets) expect([place, text.includes(secret)]).toEqual([place, false]);
  }
});
