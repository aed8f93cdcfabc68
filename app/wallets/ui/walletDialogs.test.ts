/*
 * Checks the wallet limits against a real store, and that each dialog's buttons run the action
 * they name. The dialogs aren't rendered: the tests read the open alerts and press a button by its
 * text.
 */
import { act, renderHook } from '@testing-library/react-native';
import { openAlerts, pressAlertButton } from 'app/platform/alert/openAlerts';
import { cancelOpenAlerts } from 'app/platform/alert/untilLock';
import { openTestStore } from 'app/shell/store/testing/openTestStore';
import { WalletType } from 'kits/wallet/WalletType';
import { addWallet } from '../state/walletSlice';
import { useCheckWalletLimit } from './useWallets';
import {
  showDeleteAccountAskBackup,
  showDeleteAccountConfirm,
  showDeleteWalletAskBackup,
  showDeletingAccount,
  showExpiredSessionDialog,
  showReachLimitSeedsDialog,
} from './walletDialogs';

test('the limit is three phrases, whatever other wallets there are', async () => {
  const { store, wrapper } = await openTestStore();
  const add = (id: string, type: WalletType) =>
    store.dispatch(addWallet({ wallet: { id, type, nickname: id, addresses: [] }, accounts: [] }));
  // Three wallets of another kind: if the count ignored the type, the seed limit would already
  // seem reached here.
  for (const id of ['a', 'b', 'c']) add(id, WalletType.PRIVATE_KEY);
  for (const id of ['d', 'e']) add(id, WalletType.SEED_PHRASE);
  const { result } = await renderHook(useCheckWalletLimit, { wrapper });
  expect(result.current).toEqual({ mpcReachLimit: false, seedsReachLimit: false });
  // Wrapped in `act` so that the mounted hook has rendered with the new wallets before its result
  // is read.
  await act(() => {
    add('f', WalletType.SEED_PHRASE);
    add('g', WalletType.MPC);
  });
  expect(result.current).toEqual({ mpcReachLimit: true, seedsReachLimit: true });

  showReachLimitSeedsDialog();
  // `pop` also removes the alert, so it isn't left open for the tests that follow.
  expect(openAlerts.pop()?.message).toContain('only allow having 3 secret recovery phrases');
});

const run = jest.fn();
/**
 * Stands in for the action of the other button, so swapped handlers fail the test with a clear
 * message.
 */
const refuse = () => {
  throw new Error('The wrong button acts');
};

test.each([
  ['Yes', () => showExpiredSessionDialog(run, refuse)],
  ['Cancel', () => showExpiredSessionDialog(refuse, run)],
  ['Set up Recovery Password', () => showDeleteAccountAskBackup(run, refuse)],
  ['I accept losing funds', () => showDeleteWalletAskBackup(refuse, run)],
  ['I understand', () => showDeleteAccountConfirm(run)],
  ['Yes, please recover', () => showDeletingAccount('me@example.org', run)],
])('"%s" does what it says', (button, show) => {
  // `run` is shared by the rows, so the calls of the previous one are cleared first.
  run.mockClear();
  show();
  pressAlertButton(button);
  expect(run).toHaveBeenCalledTimes(1);
});

test('the account is recovered even if the app locked itself while the question was open', () => {
  run.mockClear();
  showDeletingAccount('me@example.org', run);
  // Does to the open alert what a lock does. Only an alert with `outlivesLock` still has a button
  // to press afterwards.
  cancelOpenAlerts();
  pressAlertButton('Yes, please recover');
  expect(run).toHaveBeenCalledTimes(1);
});
