/*
 * Passes one combination of sign-in data and stored parts per row to `toAccountWalletState`, where
 * each row spreads `NOTHING` or `ALL` first so that its later keys override them.
 */
import { toAccountWalletState } from './toAccountWalletState';

const NOTHING = { hasBackup: false, hasKey: false };
const ALL = { hasBackup: true, hasKey: true };
const address = '0xf39fd6e51aad88f6f4ce6ab8827279cfffb92266';

// The order of the checks shows in the older type: a key and an address without `walletType` give
// 'elsewhere', although a key without a backup alone gives 'notBackedUp'.
test.each([
  ['a new user', NOTHING, 'none'],
  ['a wallet on another device', { ...ALL, address, walletType: 'mpc' }, 'backedUp'],
  ["a key and a backup that the sign-in doesn't mention", ALL, 'backedUp'],
  ['a key without a backup', { ...NOTHING, hasKey: true }, 'notBackedUp'],
  [
    'a wallet that only the sign-in mentions',
    { ...NOTHING, address, walletType: 'mpc' },
    'notBackedUp',
  ],
  ['a backup without a key', { ...NOTHING, hasBackup: true }, 'none'],
  ['a wallet of an older type', { ...NOTHING, hasKey: true, address }, 'elsewhere'],
  ['an account that is being deleted', { ...ALL, address, status: 'deleting' }, 'deleting'],
])('returns the right state for %s', (_who, known, wallet) => {
  expect(toAccountWalletState(known)).toBe(wallet);
});
