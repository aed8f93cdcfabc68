import { renderHook, waitFor } from '@testing-library/react-native';
import { openTestStore } from 'app/shell/store/openTestStore';
import { provideSandbox } from '../../../../../../sandbox/startSandboxForApp.ts';
import { useFiat } from './useFiat';

provideSandbox();

test.each([
  ['eur', 'EUR'],
  ['usd', 'constructor'],
])('pays in %s when a page opens the purchase in %s', async (code, asked) => {
  const { wrapper } = await openTestStore();
  const { result } = await renderHook(() => useFiat(asked), { wrapper });
  await waitFor(() => expect(result.current.isLoading).toBe(false));
  expect(result.current.fiat.fiat.code).toBe(code);
  expect(result.current.fiat.supportedProvider).toContain('ramp');
});
