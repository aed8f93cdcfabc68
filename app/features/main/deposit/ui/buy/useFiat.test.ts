/*
 * Checks useFiat against a sandbox server, both when the server fails and when the asked currency
 * is unknown. The tests share the loaded sellers, so their order matters.
 */
import { renderHook, waitFor } from '@testing-library/react-native';
import { openTestStore } from 'app/shell/store/testing/openTestStore';
import { provideSandbox } from '../../../../../../sandbox/startSandboxForApp.ts';
import { useFiat } from './useFiat';

const sandbox = provideSandbox();

// Must run first: once the sellers have loaded, they are kept for the other tests.
test('retries until the server names the sellers', async () => {
  const log = jest.spyOn(Log, 'error').mockImplementation(() => undefined);
  await sandbox.addFault('/manager/wallet-manager/v2/public/common', { status: 500 });
  const { wrapper } = await openTestStore();
  const { result } = await renderHook(() => useFiat('eur'), { wrapper });
  await waitFor(() => expect(log).toHaveBeenCalled());
  // The failed request has ended, but useFiat counts as loading until it has a currency.
  expect(result.current.isLoading).toBe(true);
  await sandbox.clearFaults();
  // The retry comes three seconds after a failure, so the wait has to be longer than that.
  await waitFor(() => expect(result.current.fiat.fiat.code).toBe('eur'), { timeout: 10_000 });
  expect(result.current.isLoading).toBe(false);
});

// "EUR" checks that case is ignored. "constructor" exists on every plain object, so it would
// expose a lookup that isn't a real map; dollars are expected instead.
test.each([
  ['eur', 'EUR'],
  ['usd', 'constructor'],
])('the purchase is in %s if the screen was opened with %s', async (code, asked) => {
  const { wrapper } = await openTestStore();
  const { result } = await renderHook(() => useFiat(asked), { wrapper });
  await waitFor(() => expect(result.current.isLoading).toBe(false));
  expect(result.current.fiat.fiat.code).toBe(code);
  expect(result.current.fiat.supportedProvider).toContain('ramp');
});
