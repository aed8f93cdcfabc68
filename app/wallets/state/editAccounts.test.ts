/*
 * Tests adding and removing accounts and wallets against a real store and wallet module. Both hold
 * the wallets: the module has them with their keys on the device, the store has the records that
 * the app shows. So most tests first check the store after a change and then lock and unlock the
 * app, which must lead to the same records. The last tests make a write fail, or end the app
 * before the store is saved, to see that the two still agree.
 */
import { lock, unlock } from 'app/lock/unlock';
import { openTestStore } from 'app/shell/store/testing/openTestStore';
import { walletStore } from '../secrets/BaseKeychainStore';
import { walletModule } from '../walletModule';
import { addNewAddressWallet, addNewPKWallet, addNewWallet } from './addWallets';
import { changeAccount } from './authSlice';
import { addNextAddress, removeAccount, removeWalletFromList } from './editAccounts';
import { matchWallets } from './heldWallets';
import { selectAllWalletsWithAccounts, selectWalletByIdWithAccounts } from './selectWallets';
import { setAccountNickname } from './walletSlice';

const PIN = '735124';
const PHRASE = 'test test test test test test test test test test test junk';
const FIRST = '0xf39fd6e51aad88f6f4ce6ab8827279cfffb92266';
const SECOND = '0x70997970c51812dc3a010c7d01b50e0d17dc79c8';
const THIRD = '0x3c44cdddb6a900fa2b585dd299e03d12fa4293bc';
const FOURTH = '0x90f79bf6eb2c4f870365e785982e1f101e93b906';
const KEY = '0x8f2a55949038a9610f50fb23b5883af3b4ecb3c3bb792cbcefbd1542c692be63';
const KEY_ADDRESS = '0xfe3b557e8fb62b89f4916b721be55ceb828dbd73';
const WATCHED = '0x15d34aaf54267db7d7c367839aaf71a00a2c6a65';
/**
 * The ID of a phrase's wallet is made of its first address and its type. The other two wallets
 * have the fixed IDs 'private_key' and 'address'.
 */
const SEED_ID = `${FIRST}-seed_phrase`;

type Store = Awaited<ReturnType<typeof openTestStore>>['store'];

/**
 * One entry per wallet: its name, followed by the names of its accounts.
 */
const list = (store: Store) =>
  selectAllWalletsWithAccounts(store.getState()).map(({ nickname, accounts }) => [
    nickname,
    ...accounts.map(account => account.nickname),
  ]);
const current = (store: Store) => store.getState().auth.currentAccount;

/** Locks and unlocks the app, and expects the same wallets, accounts and current account. */
async function expectAgreement(store: Store) {
  // Taken before locking, because the comparison needs the state that the change under test has
  // left.
  const { wallets, accounts } = store.getState().wallet;
  const owner = current(store);
  await store.dispatch(lock()).unwrap();
  await store.dispatch(unlock({ password: PIN })).unwrap();
  expect(store.getState().wallet).toMatchObject({ wallets, accounts });
  expect(current(store)).toEqual(owner);
}

/**
 * Opens an app with a phrase (its first and third account, the first is current), a private key and a watched address.
 */
async function openWallets() {
  const app = await openTestStore();
  const { store } = app;
  // The module must be unlocked before wallets are added. The PIN is the one that
  // `expectAgreement` unlocks with later.
  await walletModule.unlock(PIN);
  await store.dispatch(addNewAddressWallet({ address: WATCHED })).unwrap();
  await store.dispatch(addNewPKWallet({ privateKey: KEY })).unwrap();
  // Index 1 is left out on purpose: it is the gap that `addNextAddress` has to fill.
  const defaultAccounts = [
    { index: 0, address: FIRST, type: 'seed_phrase' } as const,
    { index: 2, address: THIRD, type: 'seed_phrase' } as const,
  ];
  // Added last, because each added wallet makes its own account current. The list has another
  // order: watched addresses, phrase, private key.
  await store.dispatch(addNewWallet({ seed: PHRASE, defaultAccounts })).unwrap();
  return app;
}

// The module is shared by all tests in this file, so wallets of the previous test would otherwise
// still be there.
beforeEach(() => walletModule.clear());
afterEach(() => jest.restoreAllMocks());

test('the next address fills the first gap, and its name gets the next number', async () => {
  const { store } = await openWallets();
  // The highest number in the names is now 7, written with a zero. The next name must be 'Address
  // 8', neither 'Address 08' nor 'Address 4' after the existing 'Address 3'.
  store.dispatch(setAccountNickname({ walletId: SEED_ID, address: FIRST, nickname: 'Address 07' }));
  expect(await store.dispatch(addNextAddress(SEED_ID)).unwrap()).toBeUndefined();
  expect(current(store)).toMatchObject({ address: SECOND, index: 1, nickname: 'Address 8' });
  // The new account comes last, although its index 1 lies between the indexes 0 and 2 of the
  // others.
  expect(list(store)[1]).toEqual(['Wallet 1', 'Address 07', 'Address 3', 'Address 8']);
  await expectAgreement(store);
});

test('if the next address is already watched, its name is returned and nothing is added', async () => {
  const { store } = await openWallets();
  await store.dispatch(addNewAddressWallet({ address: SECOND })).unwrap();
  const before = store.getState().wallet;
  expect(await store.dispatch(addNextAddress(SEED_ID)).unwrap()).toEqual({
    takenBy: 'View only • Address 2',
  });
  // `toBe` compares identity: the wallet state must be the very same object, not just an equal
  // one.
  expect(store.getState().wallet).toBe(before);
});

test('a double tap removes only one account, and another one of its wallet becomes current', async () => {
  const { store } = await openWallets();
  const remove = (address: string) =>
    store.dispatch(removeAccount({ walletId: SEED_ID, address })).unwrap();
  // The second call is a double tap.
  expect(await Promise.all([remove(FIRST), remove(FIRST)])).toContain(true);
  expect(current(store)?.address).toBe(THIRD);
  expect(list(store)[1]).toEqual(['Wallet 1', 'Address 3']);
  // The wallet has one account left here, but an address that is already gone gives `false`, not
  // the error about the last account.
  expect(await remove(FIRST)).toBe(false);
  await expect(remove(THIRD)).rejects.toMatchObject({
    message: 'The last account can be removed only with its wallet',
  });
  await expectAgreement(store);
});

test('no longer watching an address keeps the account that can sign for it', async () => {
  const { store } = await openWallets();
  await store.dispatch(addNewAddressWallet({ address: FOURTH })).unwrap();
  const seed = walletModule.getWalletById(SEED_ID);
  // Gives the phrase an address that is already watched, past the thunks that add accounts. Index
  // 0 becomes `FIRST` and index 3 `FOURTH`, while `THIRD` drops out. It is persisted so that it
  // outlasts the locking at the end of the test.
  await seed?.updateState(
    { accounts: [0, 3].map(index => ({ index, address: index ? FOURTH : FIRST })) },
    { persist: true },
  );
  // The module was changed directly, so the store learns of it only through this dispatch.
  store.dispatch(matchWallets());
  expect(list(store).slice(0, 2)).toEqual([
    ['View only', 'Address 1', 'Address 2'],
    ['Wallet 1', 'Address 1', 'Address 2'],
  ]);

  await store.dispatch(removeAccount({ walletId: 'address', address: FOURTH })).unwrap();
  expect(list(store).slice(0, 2)).toEqual([
    ['View only', 'Address 1'],
    ['Wallet 1', 'Address 1', 'Address 2'],
  ]);
  // The address is the same in both wallets. Removing it from the watched ones must not take it
  // from the phrase's wallet.
  expect(await walletModule.getAccountByAddress(FOURTH)).toBeDefined();
  await expectAgreement(store);
});

test('after a wallet is removed, the first account left becomes current', async () => {
  const { store } = await openWallets();
  expect(await store.dispatch(removeWalletFromList({ walletId: 'private_key' })).unwrap()).toBe(
    false,
  );
  expect(current(store)?.address).toBe(FIRST);
  expect(await store.dispatch(removeWalletFromList({ walletId: SEED_ID })).unwrap()).toBe(true);
  // The current account went with its wallet, so the first one left in the list takes over, here
  // the watched address.
  expect(current(store)?.address).toBe(WATCHED);
  expect(list(store)).toEqual([['View only', 'Address 1']]);
  await expectAgreement(store);
});

test.each([
  ['a wallet in the middle', SEED_ID, KEY_ADDRESS],
  ['the last wallet (the first is next)', 'private_key', WATCHED],
])(
  'after %s is removed, nextInherits makes an account of the next wallet current',
  async (_which, walletId, heir) => {
    const { store } = await openWallets();
    const [owner] = selectWalletByIdWithAccounts(store.getState(), walletId)?.accounts ?? [];
    // The heir matters only if the removed wallet holds the current account. For 'private_key' it
    // doesn't at first, since `FIRST` is current.
    store.dispatch(changeAccount(owner));
    await store.dispatch(removeWalletFromList({ walletId, nextInherits: true })).unwrap();
    expect(current(store)?.address).toBe(heir);
  },
);

/**
 * Each change comes with the method of `walletStore` that it writes with: 'set' where the wallet
 * stays with other accounts, 'clear' where it goes entirely.
 */
const changes: [string, 'set' | 'clear', (store: Store) => { unwrap(): Promise<unknown> }][] = [
  ['adding an address', 'set', store => store.dispatch(addNextAddress(SEED_ID))],
  [
    'removing an account',
    'set',
    store => store.dispatch(removeAccount({ walletId: SEED_ID, address: FIRST })),
  ],
  [
    'removing a wallet',
    'clear',
    store => store.dispatch(removeWalletFromList({ walletId: SEED_ID })),
  ],
];

test.each(changes)('%s changes nothing if it cannot be stored', async (_what, write, change) => {
  const { store } = await openWallets();
  const { wallet, auth } = store.getState();
  // Only the first write fails. Later ones work again, so the locking and unlocking below isn't
  // disturbed.
  jest.spyOn(walletStore, write).mockRejectedValueOnce(new Error('The store is closed'));
  await expect(change(store).unwrap()).rejects.toMatchObject({
    message: 'The store is closed',
  });
  expect(store.getState()).toMatchObject({ wallet, auth });
  await expectAgreement(store);
});

test.each(changes)(
  '%s just before the app ends is not lost at the next start',
  async (_what, _, change) => {
    const app = await openWallets();
    // The store is saved before the change and not after it. The next start therefore finds old
    // records beside wallets on the device that have already changed.
    await app.save();
    await change(app.store).unwrap();
    // Counts the names of wallets and accounts together. `openWallets` gives 7; adding an address
    // makes 8, removing an account 6, and removing the phrase's wallet with its two accounts 4.
    const done = list(app.store).flat().length;
    // The module outlives the store within a test. Locking makes it drop its wallets, as the end
    // of the app would.
    walletModule.lock();
    const { store } = await openTestStore(app.device);
    await store.dispatch(unlock({ password: PIN })).unwrap();
    expect(list(store).flat()).toHaveLength(done);
    // Where `FIRST` was removed, the saved records still name it as current. Unlocking must choose
    // an account that exists.
    expect(store.getState().wallet.accounts.ids).toContain(current(store)?.address);
  },
);
