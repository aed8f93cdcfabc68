/*
 * Tests how the owner is authenticated and how the lock method changes, with a simulated
 * fingerprint sensor. No screen opens: the mocked navigation passes a screen's callbacks to the
 * entry of `mockAnswers` with its name, which answers at once. Before each test the wallets are
 * unlocked with `OLD_PIN`, the same PIN is stored behind biometrics, and biometrics are on. A test
 * then changes the sensor, the answers or the credential store, and checks the result together
 * with the state left behind.
 */
import { setIsUnlocked } from 'app/core/app/appSlice';
import { openAlerts, pressAlertButton } from 'app/platform/alert/openAlerts';
import { credentials } from 'app/platform/credentials';
import { setSimulatedSensor } from 'app/platform/credentials/simulatedSensor';
import { openTestStore } from 'app/shell/store/testing/openTestStore';
import { biometricPasswordStore, noAuthenStore } from 'app/wallets/secrets/pinStores';
import { setAppLockEnabled, setBiometricEnabled } from 'app/wallets/state/authSlice';
import { passwordModule, walletModule } from 'app/wallets/walletModule';
import { AuthService } from './AuthService';
import { turnAppLockOff } from './appLock';
import { lock } from './unlock';

/**
 * The callbacks that a screen receives as its params.
 */
type Request = Record<string, (pin?: string) => void>;
/** What the person does on each screen that opens. */
let mockAnswers: Record<string, (request: Request) => void> = {};
/**
 * Screens take the PIN through either `onUnlock` or `onSuccess`, so whichever is there gets
 * called.
 */
const typePin =
  (pin: string) =>
  ({ onUnlock, onSuccess }: Request) =>
    (onUnlock ?? onSuccess)?.(pin);
const leave = ({ onCancel }: Request) => onCancel?.();

// Jest lifts this call above the imports, and lets the factory use an outer variable only if its
// name begins with `mock`. The answers are looked up at each navigation, so a test can replace
// them later.
jest.mock('app/core/navigation/rootNavigate', () => ({
  navigationRef: { isReady: () => true },
  rootNavigate: (_root: string, { screen, params }: { screen: string; params: never }) =>
    mockAnswers[screen]?.(params),
}));

const ADDRESS = '0xf39fd6e51aad88f6f4ce6ab8827279cfffb92266';
const OLD_PIN = '123456';
const NEW_PIN = '654321';
let store: Awaited<ReturnType<typeof openTestStore>>['store'];

beforeEach(async () => {
  // Must come first: a credential store that still refuses, as in some tests below, would break
  // the setup.
  jest.restoreAllMocks();
  jest.spyOn(Log, 'error').mockImplementation(() => undefined);
  setSimulatedSensor({ answer: 'accept' });
  mockAnswers = {
    PasscodeUnlock: typePin(OLD_PIN),
    SetupPINCode: typePin(NEW_PIN),
  };
  ({ store } = await openTestStore());
  await walletModule.clear();
  await walletModule.unlock(OLD_PIN);
  await biometricPasswordStore.set(OLD_PIN);
  store.dispatch(setBiometricEnabled(true));
});

/**
 * As if the phone's screen lock was removed while the wallets were open: nobody knows their PIN, and its entry behind
 * biometrics is gone.
 */
async function losePin() {
  // The PIN itself stays `OLD_PIN`; the last argument marks it as random, which `isPinRandom`
  // reports.
  await passwordModule.protectPassword(await passwordModule.getPassword(OLD_PIN), OLD_PIN, true);
  await biometricPasswordStore.clear();
}

/**
 * A function, so that the rejection arises only when the store is called; a promise rejected in
 * advance would count as unhandled.
 */
const refuse = () => Promise.reject(new Error('The credential store is busy'));

test('choosing a new PIN saves open wallets whose random PIN was lost with the biometrics', async () => {
  await losePin();
  await AuthService.switchLockMethod('pin');
  // `losePin` had marked the PIN as random, and the chosen one must remove that mark.
  expect(await passwordModule.isPinRandom()).toBe(false);
  expect(await walletModule.isValidPasscode(NEW_PIN)).toBe(true);
});

test("switching to a PIN turns biometrics off, even if their entry can't be deleted", async () => {
  // Only deleting fails here. Writing still works, so the new PIN can be stored.
  jest.spyOn(credentials, 'remove').mockImplementation(refuse);
  await AuthService.switchLockMethod('pin');
  expect(store.getState().auth.isBiometricEnabled).toBe(false);
  expect(await walletModule.isValidPasscode(NEW_PIN)).toBe(true);
});

test.each<[string, () => void, string | undefined]>([
  [
    'the fingerprint is refused',
    () => setSimulatedSensor({ answer: 'refuse' }),
    'Authentication failed',
  ],
  [
    'no new PIN is chosen',
    () => {
      mockAnswers.SetupPINCode = leave;
    },
    undefined,
  ],
  [
    'the new PIN cannot be written',
    () => void jest.spyOn(credentials, 'set').mockImplementation(refuse),
    'The credential store is busy',
  ],
])('biometrics stay on when %s', async (_why, prepare, message) => {
  prepare();
  // Turns the reason into a value, so that the state after the failure can be checked, too.
  const error = await AuthService.switchLockMethod('pin').then(
    () => 'switched',
    reason => reason,
  );
  expect(error?.message).toBe(message);
  expect(store.getState().auth.isBiometricEnabled).toBe(true);
  expect(await walletModule.isValidPasscode(OLD_PIN)).toBe(true);
});

test('switching to biometrics stores the typed PIN, and fails without one', async () => {
  // With the entry gone and biometrics off, the PIN can come only from the screen.
  await biometricPasswordStore.clear();
  store.dispatch(setBiometricEnabled(false));
  mockAnswers.PasscodeUnlock = leave;
  await expect(AuthService.switchLockMethod('biometric')).rejects.toThrow('Authentication failed');
  expect(store.getState().auth.isBiometricEnabled).toBe(false);

  mockAnswers.PasscodeUnlock = typePin(OLD_PIN);
  await AuthService.switchLockMethod('biometric');
  expect(await AuthService.authenticate()).toBe(OLD_PIN);
});

test('asks for the PIN on screen when its entry behind biometrics is missing', async () => {
  await walletModule.addAddressWallet(ADDRESS);
  await biometricPasswordStore.clear();
  expect(await AuthService.authenticate()).toBe(OLD_PIN);
});

test('open wallets whose PIN is lost get a new random one', async () => {
  await losePin();
  const pin = await AuthService.authenticate();
  expect(pin).toMatch(/^\d{6}$/);
  expect(await walletModule.isValidPasscode(pin ?? '')).toBe(true);
  expect(await passwordModule.isPinRandom()).toBe(true);
  // The old PIN must stop working, which shows that the password is now protected by the new one.
  expect(await walletModule.isValidPasscode(OLD_PIN)).toBe(false);
});

// The columns are the situation, the expected result and the step that brings the situation about.
test.each<[string, boolean, () => unknown]>([
  ['the lock is off', true, () => store.dispatch(setAppLockEnabled(false))],
  ['the right PIN is typed', true, () => store.dispatch(setBiometricEnabled(false))],
  [
    'the PIN screen is closed',
    false,
    () => {
      store.dispatch(setBiometricEnabled(false));
      mockAnswers.PasscodeUnlock = leave;
    },
  ],
  ['the fingerprint matches', true, () => setSimulatedSensor({ answer: 'accept' })],
  ['the fingerprint is refused', false, () => setSimulatedSensor({ answer: 'refuse' })],
  [
    'the fingerprint fails and the right PIN is typed',
    true,
    () => setSimulatedSensor({ answer: 'lockOut' }),
  ],
  ['the random PIN behind biometrics is lost', true, losePin],
  [
    'the random PIN is lost and the fingerprint is refused',
    false,
    async () => {
      await losePin();
      setSimulatedSensor({ answer: 'refuse' });
    },
  ],
])('when %s, confirmOwner returns %s', async (_why, isConfirmed, prepare) => {
  // These defaults must be set before `prepare` runs, because a row may override them: the first
  // one turns the lock off again.
  store.dispatch(setAppLockEnabled(true));
  mockAnswers.PasscodeUnlock = typePin(OLD_PIN);
  await walletModule.addAddressWallet(ADDRESS);
  await prepare();
  expect(await AuthService.confirmOwner()).toBe(isConfirmed);
  // A refusal or a closed screen counts as an answer, so it gives `false` without an alert.
  expect(openAlerts).toEqual([]);
});

test('if the system prompt fails and no PIN can be typed, confirmOwner shows an error', async () => {
  // Unlike the table above, this test adds no wallet. There the same sensor answer leads to the
  // PIN screen and `true`; here it ends in an error, although the mocked screen would type the
  // right PIN.
  setSimulatedSensor({ answer: 'lockOut' });
  expect(await AuthService.confirmOwner()).toBe(false);
  // `pop` also takes the alert off the shared list, so that it doesn't remain for later tests.
  expect(openAlerts.pop()?.title).toBe('Error');
});

test('a failed reset rejects and keeps the wallets', async () => {
  await walletModule.addAddressWallet(ADDRESS);
  jest.spyOn(credentials, 'remove').mockImplementation(refuse);
  // Not awaited yet: the reset waits for its alert, so awaiting it before the button is pressed
  // would never end.
  const reset = AuthService.resetApp();
  pressAlertButton('Yes, delete now');
  await expect(reset).rejects.toBeDefined();
  expect(await walletModule.isValidPasscode(OLD_PIN)).toBe(true);
});

test('the app lock turns off only once the PIN is stored', async () => {
  store.dispatch(setAppLockEnabled(true));
  const write = jest.spyOn(credentials, 'set').mockImplementation(refuse);
  await expect(store.dispatch(turnAppLockOff(OLD_PIN))).rejects.toThrow();
  // Both settings must survive the failed write. Otherwise the lock would be off with no stored
  // PIN to open the wallets.
  expect(store.getState().auth).toMatchObject({ appLockEnabled: true, isBiometricEnabled: true });
  write.mockRestore();
  await store.dispatch(turnAppLockOff(OLD_PIN));
  expect(await noAuthenStore.get()).toBe(OLD_PIN);
});

test('turning the app lock off opens the wallets, even if the app had locked itself before', async () => {
  await walletModule.addAddressWallet(ADDRESS);
  store.dispatch(setIsUnlocked(true));
  await store.dispatch(lock());
  // Makes sure that the wallets are really locked, so that the last check shows the effect of
  // `turnAppLockOff`.
  expect(walletModule.isLocked).toBe(true);
  await store.dispatch(turnAppLockOff(OLD_PIN));
  expect(walletModule.isLocked).toBe(false);
});

test.each<[string, () => unknown]>([
  ['with biometrics', () => setSimulatedSensor({ answer: 'refuse' })],
  [
    'with the PIN',
    async () => {
      await walletModule.addAddressWallet(ADDRESS);
      // Without this entry the PIN screen has to ask, and its answer below is to leave.
      await biometricPasswordStore.clear();
    },
  ],
])('isAlwaysAsked asks for confirmation even with the app lock off: %s', async (_how, prepare) => {
  await store.dispatch(turnAppLockOff(OLD_PIN));
  expect(await AuthService.confirmOwner({ isAlwaysAsked: true })).toBe(true);
  await prepare();
  mockAnswers.PasscodeUnlock = leave;
  expect(await AuthService.confirmOwner({ isAlwaysAsked: true })).toBe(false);
  // Nothing but the option has changed: without it, the lock being off is enough, and neither the
  // sensor nor the closed screen matters.
  expect(await AuthService.confirmOwner()).toBe(true);
});
