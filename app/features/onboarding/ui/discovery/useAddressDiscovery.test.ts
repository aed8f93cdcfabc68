/*
 * Runs the discovery hook through two scans with a mocked balance lookup.
 */
import { act, renderHook, waitFor } from '@testing-library/react-native';
import * as discovery from 'app/wallets/secrets/discoverAddresses';
import { useAddressDiscovery } from './useAddressDiscovery';

test('a retry does not select an address again that the user has unselected', async () => {
  // The position gives the address: `answer('5.0', '7.0')` yields `0x0` with 5.0 and `0x1` with
  // 7.0.
  const answer = (...balances: string[]) =>
    balances.map((balance, index) => ({ address: `0x${index}`, balance, index }));
  jest
    .spyOn(discovery, 'checkWalletWithBalances')
    .mockResolvedValueOnce(answer('5.0', discovery.UNREAD_BALANCE))
    .mockResolvedValueOnce(answer('5.0', '7.0'));
  const { result } = await renderHook(() => useAddressDiscovery('a phrase'));
  // The first scan must have ended, because `tryAgain` does nothing while one is running.
  await waitFor(() => expect([...result.current.selection]).toEqual(['0x0']));
  await act(async () => result.current.toggle('0x0'));
  await act(async () => result.current.tryAgain());
  await waitFor(() => expect(result.current.isIncomplete).toBe(false));
  // Only `0x1` is newly funded.
  expect([...result.current.selection]).toEqual(['0x1']);
});
