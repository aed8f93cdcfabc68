/*
 * Tests the biometrics screen with a test store, a simulated sensor and replaced navigation hooks.
 * `prepare` fixes the route params and builds the store once, so a screen that is opened twice
 * meets the same state. One test checks when the hint about the screen lock appears. The other
 * overlaps two attempts and checks that the PIN kept behind biometrics still opens the wallet.
 */
import { useRoute } from '@react-navigation/native';
import { fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { SorrelProvider } from 'app/design-system';
import { lock, unlock } from 'app/lock/unlock';
import { cipher } from 'app/platform/cipher';
import { setSimulatedSensor } from 'app/platform/credentials/simulatedSensor';
import { device } from 'app/platform/device';
import { METRICS } from 'app/platform/screen/testing/metrics';
import { openTestStore } from 'app/shell/store/testing/openTestStore';
import { biometricPasswordStore } from 'app/wallets/secrets/pinStores';
import type { PropsWithChildren } from 'react';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { EnableBiometric } from './EnableBiometric';

jest.mock('@react-navigation/native', () => ({
  ...jest.requireActual('@react-navigation/native'),
  useRoute: jest.fn(),
  // No test here presses the button for a PIN, whose handler would call `navigate`.
  useNavigation: () => ({}),
}));

/** Returns the store, and a function that opens the screen. */
async function prepare(type: string) {
  // Must be set before `open`, because the screen reads its params while rendering.
  jest.mocked(useRoute).mockReturnValue({ key: '', name: '', params: { type } });
  const { store, wrapper: Store } = await openTestStore();
  const wrapper = ({ children }: PropsWithChildren) => (
    <Store>
      <SafeAreaProvider initialMetrics={METRICS}>
        <SorrelProvider>{children}</SorrelProvider>
      </SafeAreaProvider>
    </Store>
  );
  return { store, open: () => render(<EnableBiometric />, { wrapper }) };
}

// The hint needs both an Android device and a type other than `change_code`. Each of the last two
// rows breaks one of these conditions and so expects 0 matches.
test.each([
  ['an Android phone says', true, 'create_wallet', 1],
  ['an iPhone does not say', false, 'create_wallet', 0],
  ['settings do not say', true, 'change_code', 0],
])('%s that a first wallet depends on the screen lock', async (_who, isAndroid, type, times) => {
  jest.replaceProperty(device, 'isAndroid', isAndroid);
  const { open } = await prepare(type);
  await open();
  expect(screen.getByText('Biometric authentication')).toBeOnTheScreen();
  // `queryAllByText` returns an empty list when nothing matches, so the same assertion works for 0
  // and 1.
  expect(screen.queryAllByText(/switch off this phone's screen lock/)).toHaveLength(times);
});

test('a new wallet opens after its next lock, even if the screen was reopened while it was created', async () => {
  setSimulatedSensor({ answer: 'accept' });
  const { store, open } = await prepare('create_wallet');
  // Taken before the spy is in place, so that the delayed call can still compute the real result.
  const { pbkdf2 } = cipher;
  const release = Promise.withResolvers<void>();
  // Only the first call waits for `release`. Later ones go straight to the real function.
  const slow = jest.spyOn(cipher, 'pbkdf2').mockImplementationOnce(async (...input) => {
    await release.promise;
    return pbkdf2(...input);
  });
  const findButton = () => screen.getByRole('button', { name: 'Enable biometric login' });

  const { unmount } = await open();
  await fireEvent.press(findButton());
  // Now the first attempt is stuck in the middle of its work, and closing the screen can't come
  // too early or too late.
  await waitFor(() => expect(slow).toHaveBeenCalled());
  await unmount();
  await open();
  // The reopened screen has its own busy state, so its button can be pressed although the first
  // attempt is still pending. The press must join that attempt. A second one would store another
  // PIN.
  await fireEvent.press(findButton());
  release.resolve();
  // The button is enabled again once the attempt has settled.
  await waitFor(() => expect(findButton()).toBeEnabled());

  await store.dispatch(lock()).unwrap();
  const password = (await biometricPasswordStore.get()) ?? '';
  // `unwrap` rejects if unlocking fails, so this line is the test's final check.
  await store.dispatch(unlock({ password })).unwrap();
});
