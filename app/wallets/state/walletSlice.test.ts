/*
 * Runs actions through the reducer and checks what becomes of wallets, accounts and backup
 * records. The tests share one starting state, a single wallet with the account `0xa`, and derive
 * their own states from it. Sharing works because the reducer returns a new object for a change
 * and leaves its input as it was.
 */
import { WalletType } from 'kits/wallet/WalletType';
import type { WalletAccount } from '../walletRecords';
import {
  addAccountsIntoWallet,
  addWallet,
  recordSyncActivity,
  removeAccountFromWallet,
  removeSyncActivity,
  updateAccountsInWallet,
  walletReducer,
} from './walletSlice';

const toAccount = (address: string, nickname = address): WalletAccount => ({
  index: 0,
  address,
  type: WalletType.SEED_PHRASE,
  walletId: 'seed',
  hdPath: '',
  nickname,
});
const [a, b] = [toAccount('0xa'), toAccount('0xb')];
const wallet = { id: 'seed', type: WalletType.SEED_PHRASE, nickname: 'Mine', addresses: ['0xa'] };
const state = walletReducer(undefined, addWallet({ wallet, accounts: [a] }));

test('adding an account that a wallet already has updates it', () => {
  const renewed = toAccount('0xa', 'renewed');
  // `0xa` is in the wallet already and `0xb` is new, so the list grows by one address while the
  // stored nickname of `0xa` changes.
  const changed = walletReducer(
    state,
    addAccountsIntoWallet({ walletId: 'seed', accounts: [renewed, b] }),
  );
  expect(changed.wallets.entities.seed?.addresses).toEqual(['0xa', '0xb']);
  expect(changed.accounts.entities['0xa']).toEqual(renewed);
});

test.each([
  ['added', addAccountsIntoWallet({ walletId: 'gone', accounts: [b] })],
  ['updated', updateAccountsInWallet({ walletId: 'gone', accounts: [b] })],
  ['removed', removeAccountFromWallet({ walletId: 'gone', account: a })],
])('accounts of an unknown wallet are not %s', (_what, action) => {
  // `toBe` compares references: an ignored action must return the very same object, not an equal
  // copy.
  expect(walletReducer(state, action)).toBe(state);
});

test('the record of a backup keeps its date, but never the encrypted phrase', () => {
  const backup = { id: 'seed', encryptedData: 'cipher', metadata: { name: 'Mine' } };
  const recorded = walletReducer(state, recordSyncActivity(backup));
  // The date comes from the clock, so it is read back here and compared after the removal.
  const { syncedAt, data } = recorded.cloudSyncActivities.seed ?? {};
  expect(data).toEqual({ id: 'seed', metadata: { name: 'Mine' } });
  const removed = walletReducer(recorded, removeSyncActivity('seed'));
  expect(removed.cloudSyncActivities).toEqual({ seed: { data: null, syncedAt } });
  expect(walletReducer(state, removeSyncActivity('seed'))).toBe(state);
});
