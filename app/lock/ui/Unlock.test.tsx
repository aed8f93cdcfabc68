/*
 * Runs the lock screen against the app's store and wallet module, with a simulated sensor that
 * accepts or refuses. Whatever the first prompt depends on, such as the PIN stored behind
 * biometrics and the sensor's answer, must be set before `launch`, because the screen may ask as
 * soon as it appears. Results are read from the screen, the store and the stored entry.
 * `beforeEach` empties that entry and lets the sensor accept, so a test sets up only what differs.
 */
import { render, screen, userEvent, waitFor } from '@testing-library/react-native';
import { store } from 'app/core/store/access';
import { trackingManager } from 'app/core/tracking/trackingManager';
import { SorrelProvider } from 'app/design-system';
import { credentials } from 'app/platform/credentials';
import { setSimulatedSensor } from 'app/platform/credentials/simulatedSensor';
import { device } from 'app/platform/device';
import { METRICS } from 'app/platform/screen/testing/metrics';
import { openTestStore } from 'app/shell/store/testing/openTestStore';
import { biometricPasswordStore } from 'app/wallets/secrets/pinStores';
import { setBiometricEnabled, setCurrentAccount } from 'app/wallets/state/authSlice';
import { passwordModule, walletModule } from 'app/wallets/walletModule';
import type { WalletAccount } from 'app/wallets/walletRecords';
import type { PropsWithChildren } from 'react';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { Provider } from 'react-redux';
import { Unlock } from './Unlock';

// `Unlock` is rendered without a navigator, so the hooks that would need one return fixed values.
jest.mock('@react-navigation/native', () => ({
  ...jest.requireActual('@react-navigation/native'),
  useRoute: () => ({ params: undefined }),
  useNavigation: () => ({}),
}));

const PIN = '735124';
const ADDRESS = '0xf39fd6e51aad88f6f4ce6ab8827279cfffb92266';
const ACCOUNT: WalletAccount = {
  index: 0,
  address: ADDRESS,
  type: 'address',
  walletId: 'address',
  hdPath: '',
  nickname: 'Address 1',
};

/** Starts the app with one wallet, locked. `isBiometricEnabled` is what the settings say about the lock. */
async function launch(isBiometricEnabled: boolean, beforeFirstScreen?: () => unknown) {
  // The wallet is added between `unlock` and `lock`: the module must be open to take it, and
  // closed again before the screen appears.
  await walletModule.clear();
  await walletModule.unlock(PIN);
  await walletModule.addAddressWallet(ADDRESS);
  walletModule.lock();
  const app = await openTestStore();
  store.dispatch(setBiometricEnabled(isBiometricEnabled));
  // Runs after the setting is stored and before the render, so the first screen already sees what
  // a test changes here.
  await beforeFirstScreen?.();
  const wrapper = ({ children }: PropsWithChildren) => (
    <Provider store={app.store}>
      <SafeAreaProvider initialMetrics={METRICS}>
        <SorrelProvider>{children}</SorrelProvider>
      </SafeAreaProvider>
    </Provider>
  );
  await render(<Unlock />, { wrapper });
}

const press = async (name: string) => userEvent.press(await screen.findByRole('button', { name }));

beforeEach(async () => {
  jest.restoreAllMocks();
  jest.spyOn(Log, 'error').mockImplementation(() => undefined);
  await biometricPasswordStore.clear();
  setSimulatedSensor({ answer: 'accept' });
  // A tracking session would go on after the test.
  trackingManager.enableTrack = false;
  jest.spyOn(trackingManager, 'startSession').mockImplementation(() => undefined);
});

// `Unlock` tracks its view after three seconds. That timer must not fire after the tests.
afterAll(() => new Promise(resolve => setTimeout(resolve, 3000)));

const typePin = async () => {
  for (const digit of PIN) await userEvent.press(screen.getByTestId(`decimal-pad-${digit}`));
  // The PIN is checked asynchronously after the last digit, so the helper returns only when the
  // store says that the app is open.
  await waitFor(() => expect(store.getState().app.isUnlocked).toBe(true));
};

/** Marks the PIN as random: nobody knows it. */
const drawPin = async () =>
  passwordModule.protectPassword(await passwordModule.getPassword(PIN), PIN, true);

const LOST = 'Biometrics no longer open your wallet.';
const BIOMETRICS = 'Biometric authentication';

test.each([
  ['the fingerprint is refused', 'refuse', PIN, { isOn: true }],
  ['the PIN behind biometrics is gone', 'accept', undefined, { isOn: false }],
  ['the PIN behind biometrics is outdated', 'accept', '000000', { isOn: false }],
] as const)('the typed PIN opens the wallets when %s', async (_why, answer, pin, { isOn }) => {
  if (pin) await biometricPasswordStore.set(pin);
  setSimulatedSensor({ answer });
  await launch(true);
  await screen.findByText('Use PIN code instead');
  // When biometrics are lost, `onUsePin` passes `true`. The notice then appears, and
  // `mayUseBiometrics` turns false, which removes the button back to biometrics. After a mere
  // refusal it is the other way round.
  expect(screen.queryAllByText(LOST)).toHaveLength(isOn ? 0 : 1);
  await press('Use PIN code instead');
  expect(screen.queryAllByText(BIOMETRICS)).toHaveLength(isOn ? 1 : 0);
  await typePin();
  expect(store.getState().auth.isBiometricEnabled).toBe(isOn);
  // Only the outdated PIN shows a change here: its entry held 000000 and must end up empty. The
  // wait allows for a removal that finishes after the unlock.
  await waitFor(async () => expect(await biometricPasswordStore.isFilled()).toBe(isOn));
});

test.each([
  ['the fingerprint is refused', 'refuse', PIN, 'Unlock'],
  ['its entry behind biometrics is gone', 'accept', undefined, 'Reset App'],
] as const)('the screen does not ask for a random PIN when %s', async (_why, answer, pin, way) => {
  if (pin) await biometricPasswordStore.set(pin);
  setSimulatedSensor({ answer });
  // `false`: the app must not ask for this PIN even if the settings have lost that biometrics are on.
  await launch(false, drawPin);
  // With the setting off, the PIN screen comes first, and `canTypePin` then sends the user to
  // biometrics. Waiting for this button makes sure that the switch is over before the checks below
  // look for a missing pad.
  expect(await screen.findByRole('button', { name: way })).toBeOnTheScreen();
  // The refusal is logged once. A missing entry is an expected state and logs nothing.
  await waitFor(() => expect(Log.error).toHaveBeenCalledTimes(pin ? 1 : 0));
  expect(screen.queryByText('Use PIN code instead')).toBeNull();
  expect(screen.queryByTestId('decimal-pad-1')).toBeNull();
});

test('biometrics still open the wallets of someone who chose the PIN and has forgotten it', async () => {
  await biometricPasswordStore.set(PIN);
  setSimulatedSensor({ answer: 'refuse' });
  await launch(true);
  await press('Use PIN code instead');
  // The first refusal is needed to get to the PIN pad. The sensor must accept before the button
  // starts the second attempt.
  setSimulatedSensor({ answer: 'accept' });
  await press(BIOMETRICS);
  await waitFor(() => expect(store.getState().app.isUnlocked).toBe(true));
});

test('a wallet behind a PIN offers no biometrics', async () => {
  await launch(false);
  await screen.findByTestId('decimal-pad-1');
  // Nobody has chosen a method yet, so `mayUseBiometrics` is false. The pad is awaited first,
  // since this check would also pass on a screen that is still empty.
  expect(screen.queryByText(BIOMETRICS)).toBeNull();
});

test('an Android phone in any language explains that too many attempts have blocked biometrics', async () => {
  jest.replaceProperty(device, 'isAndroid', true);
  // The message is German on purpose: only the code can tell that this is a lockout.
  const refusal = Object.assign(new Error('Zu viele Versuche.'), { code: 'E_BIOMETRIC_LOCKOUT' });
  jest.spyOn(biometricPasswordStore, 'get').mockRejectedValue(refusal);
  await launch(true);
  expect(await screen.findByText('Biometrics failed multiple times.')).toBeOnTheScreen();
});

test('an unlock reads each credential entry once', async () => {
  await launch(false);
  // Spying starts after `launch`, so earlier reads don't count. The exact list below fails on a
  // second read of either entry, and on another order.
  const get = jest.spyOn(credentials, 'get');
  await typePin();
  expect(get.mock.calls.map(([service]) => service)).toEqual(['wallet-password', 'wallet-account']);
});

test('biometrics open wallets with a random PIN even if the settings were lost', async () => {
  await biometricPasswordStore.set(PIN);
  await launch(false, drawPin);
  await waitFor(() => expect(store.getState().app.isUnlocked).toBe(true));
  // The app started with this setting off, so the unlock through biometrics must have turned it on
  // again.
  expect(store.getState().auth.isBiometricEnabled).toBe(true);
});

test('wallets that can no longer be read can be reset', async () => {
  // The failure must be in place before the first render, because `PinUnlock` calls `canTypePin`
  // as soon as the app has focus. If that call rejects, `isUnreadable` brings up the reset button
  // above the pad.
  await launch(false, () => {
    store.dispatch(setCurrentAccount(ACCOUNT));
    jest.spyOn(walletModule, 'hasWallets').mockRejectedValue(new Error('The key is gone'));
  });
  expect(await screen.findByRole('button', { name: 'Reset App' })).toBeOnTheScreen();
});
