/*
 * Checks what outlives a send: the recent recipients survive a restart and a reset, while the
 * entered recipient and amount don't. A second store opened on the same device memory plays the
 * restarted app.
 */
import { DeviceMemory, openTestStore } from 'app/shell/store/testing/openTestStore';
import { changeAccount } from 'app/wallets/state/authSlice';
import {
  clearTransferCache,
  getAllRecentRecipient,
  RECENT_RECIPIENT_LIMIT,
  recordRecentRecipient,
  setAmount,
  setRecipient,
} from './transferSlice';

test('only the latest recipients are stored, and nothing else of a send', async () => {
  const device = new DeviceMemory();
  const { store, save } = await openTestStore(device);
  const list = (from = store) =>
    getAllRecentRecipient(from.getState().transfer.recentRecipient).map(({ address }) => address);
  const record = (address: string, recordAt: number) =>
    store.dispatch(recordRecentRecipient({ address, recordAt }));

  // Fills the list to its limit, with 0x1 as the oldest entry.
  for (let day = 1; day <= RECENT_RECIPIENT_LIMIT; day++) record(`0x${day}`, day);
  // A known address only moves to the end, so the length stays the same.
  record('0x3', 20);
  expect(list()).toHaveLength(RECENT_RECIPIENT_LIMIT);
  record('0xnew', 21);
  // The new address pushed out 0x1, and 0x3 had already left its place between 0x2 and 0x4.
  expect(list().slice(0, 2)).toEqual(['0x2', '0x4']);
  expect(list().slice(-2)).toEqual(['0x3', '0xnew']);

  store.dispatch(setRecipient('0x2'));
  store.dispatch(setAmount('1'));
  await save();
  const { store: next } = await openTestStore(device);
  expect(next.getState().transfer).toMatchObject({ recipient: undefined, amount: undefined });
  expect(list(next)).toEqual(list());
  store.dispatch(clearTransferCache());
  // Clearing must leave just what a restart leaves.
  expect(store.getState().transfer).toEqual(next.getState().transfer);
});

test('changing the account ends a send', async () => {
  const { store } = await openTestStore();
  store.dispatch(setRecipient(`0x${'1'.repeat(40)}`));
  await store.dispatch(changeAccount(undefined));
  expect(store.getState().transfer).toMatchObject({ transmission: null, recipient: undefined });
});
