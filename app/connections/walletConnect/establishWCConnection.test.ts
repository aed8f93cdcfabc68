/*
 * Scans two codes in a row with a fake client and fake timers. The first dApp never sends a
 * request, and the second pairing is held open by hand, so the test can look at the time before
 * and after it completes.
 */
import { setAppLoading } from 'app/core/app/appSlice';
import { openTestStore } from 'app/shell/store/testing/openTestStore';
import { ConnectMethod } from 'kits/dapp';
import { provideWalletClient, type WalletClient } from './client';
import { establishWCConnection } from './establishWCConnection';

/**
 * Has each part that `establishWCConnection` demands: version, topic, key and relay.
 */
const scan = (topic: string) =>
  establishWCConnection(`wc:${topic}@2?relay-protocol=irn&symKey=1`, ConnectMethod.QR_CODE);

afterEach(() => jest.useRealTimers());

test('a code without a response disturbs neither the pairing of a new one nor the overlay of another action', async () => {
  const { store } = await openTestStore();
  const arise = jest.spyOn(Toast, 'arise');
  let endPairing = () => {};
  const pair = jest
    .fn()
    .mockResolvedValueOnce({ topic: 'one' })
    .mockReturnValueOnce(
      new Promise(resolve => {
        endPairing = () => resolve({ topic: 'two' });
      }),
    );
  const getPairings = () => ['one', 'two'].map(topic => ({ topic, active: false }));
  provideWalletClient({ core: { pairing: { pair, getPairings } } } as unknown as WalletClient);
  jest.useFakeTimers();

  await scan('one');
  const scanned = scan('two');
  // The second scan has ended the wait for the first dApp, so no toast appears. Ten seconds are
  // also less than the 30 that a pairing may take.
  await jest.advanceTimersByTimeAsync(10_000);
  expect(arise).not.toHaveBeenCalled();

  endPairing();
  await scanned;
  // Stands for another action's overlay, which the late toast mustn't hide.
  store.dispatch(setAppLoading(true));
  await jest.advanceTimersByTimeAsync(10_000);
  expect(arise.mock.calls[0]?.[0].content).toContain("isn't responding");
  expect(store.getState().app.appLoading).toBe(true);
});
