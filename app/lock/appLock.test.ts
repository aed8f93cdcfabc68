/*
 * Walks through the device states that lock changes can lead to, and checks in each that the owner
 * still gets in. `start` puts a saved `Device` back and unlocks it, `run` performs one step while
 * it counts or refuses credential writes, and `readDevice` saves what is left for a later visit.
 * The store, the browser storage and the two `mock` variables are shared by all of this, so a
 * state has to be restored with `start` before a step is tried on it. A separate test covers
 * biometrics that accept a PIN but don't return it.
 */
import { setIsUnlocked } from 'app/core/app/appSlice';
import { storage } from 'app/platform/browser/storage';
import { cipher } from 'app/platform/cipher';
import { credentials } from 'app/platform/credentials';
import { setSimulatedSensor } from 'app/platform/credentials/simulatedSensor';
import { checkAppLockStatus } from 'app/shell/start/checkAppLockStatus';
import { openTestStore } from 'app/shell/store/testing/openTestStore';
import { biometricPasswordStore, noAuthenStore } from 'app/wallets/secrets/pinStores';
import { setAppLockEnabled, setBiometricEnabled } from 'app/wallets/state/authSlice';
import { passwordModule, walletModule } from 'app/wallets/walletModule';
import { AuthService } from './AuthService';
import {
  deleteUnusedPins,
  lockWithBiometrics,
  lockWithPin,
  NotConfirmedError,
  turnAppLockOff,
} from './appLock';
import { canTypePin, turnBiometricsOff, unlock } from './unlock';

const ADDRESS = '0xf39fd6e51aad88f6f4ce6ab8827279cfffb92266';
/** A new PIN is always the one that isn't in use. */
const CHOSEN_PINS = ['111111', '222222'];
/**
 * Must not be in `CHOSEN_PINS`: `findChosenPin` then finds nothing, and the mocked PIN screen
 * cancels instead of typing.
 */
const RANDOM_PIN = '900000';

/**
 * `run` sets both variables before each step. The prefix `mock` is required: Jest moves
 * `jest.mock` above the imports and refuses a factory that uses other outer variables.
 */
let mockTyped: string | undefined;
let mockNewPin = '';

/** Answers each screen: types a new PIN or the one in use, or cancels if nobody knows that. */
jest.mock('app/core/navigation/rootNavigate', () => ({
  navigationRef: { isReady: () => true },
  rootNavigate: (_root: string, { screen, params }: { screen: string; params: Answers }) => {
    if (screen === 'SetupPINCode') params.onSuccess(mockNewPin);
    else if (mockTyped) params.onUnlock(mockTyped);
    else params.onCancel();
  },
}));
type Answers = Record<'onSuccess' | 'onUnlock', (pin: string) => void> & { onCancel(): void };

let store: Awaited<ReturnType<typeof openTestStore>>['store'];
/**
 * The real functions, taken before `run` puts spies in their place. Writes that aren't refused go
 * through them, and `run` reinstates them at its end.
 */
const { set, remove } = credentials;

beforeAll(async () => {
  // Taken before the spy is installed, as the mock would otherwise call itself without end.
  const { pbkdf2 } = cipher;
  // One round of PBKDF2: the real number would take minutes here.
  jest
    .spyOn(cipher, 'pbkdf2')
    .mockImplementation((password, salt, _rounds, length) => pbkdf2(password, salt, 1, length));
  jest.spyOn(Log, 'error').mockImplementation(() => undefined);
  setSimulatedSensor({ answer: 'accept' });
  ({ store } = await openTestStore());
});

interface Settings {
  appLockEnabled: boolean;
  isBiometricEnabled: boolean;
}
/** The data that survives a restart of the app: credentials and saved settings. */
interface Device {
  /**
   * The whole browser storage as pairs of key and text, so a restore needs no knowledge of how the
   * PIN stores name their entries.
   */
  entries: [string, string][];
  settings: Settings;
}

const readSettings = (): Settings => {
  const { appLockEnabled, isBiometricEnabled } = store.getState().auth;
  return { appLockEnabled, isBiometricEnabled };
};
/**
 * Passing `settings` pairs the present credentials with older settings, as after a crash between
 * the two saves.
 */
const readDevice = (settings = readSettings()): Device => ({
  entries: storage.keys().map(key => [key, storage.getItem(key) ?? '']),
  settings,
});

/**
 * Tries both PINs on the wallets themselves, not on stored copies. `undefined` means that the
 * owner has no PIN to type.
 */
const findChosenPin = async () => {
  for (const pin of CHOSEN_PINS) if (await walletModule.isValidPasscode(pin)) return pin;
  return undefined;
};

/** Starts the app and unlocks it as its owner would. Returns how, or `undefined` if it can't be unlocked. */
async function start({ entries, settings }: Device): Promise<string | undefined> {
  // Entries that the snapshot lacks must go too, or a PIN copy from the previous run could open
  // this device.
  for (const key of storage.keys()) storage.removeItem(key);
  for (const [key, text] of entries) storage.setItem(key, text);
  // The tests run in one process, so what a real restart would forget has to be reset by hand: the
  // opened wallets and the unlocked flag.
  walletModule.lock();
  store.dispatch(setIsUnlocked(false));
  store.dispatch(setAppLockEnabled(settings.appLockEnabled));
  store.dispatch(setBiometricEnabled(settings.isBiometricEnabled));
  await checkAppLockStatus();
  if (store.getState().app.isUnlocked) return 'unasked';

  // Knowing the PIN isn't enough: if `canTypePin` says no, the owner counts as having none.
  const chosen = (await canTypePin()) ? await findChosenPin() : undefined;
  const guarded = await biometricPasswordStore.get();
  // An entry with an outdated PIN counts as no biometrics at all, just like a missing one.
  const hasBiometrics = guarded !== undefined && (await walletModule.isValidPasscode(guarded));
  // Biometrics are also tried while their setting is off, if no typed PIN would work. That covers
  // a crash that saved the entry but not the setting.
  const isAsked = store.getState().auth.isBiometricEnabled || !chosen;
  const pin = isAsked && hasBiometrics ? guarded : chosen;
  if (!pin) return undefined;
  await store.dispatch(unlock({ password: pin })).unwrap();
  // Example: the setting is on and the entry still holds '111111', but the wallets have moved to
  // '222222'. Then `isAsked` is true and `hasBiometrics` false, so the typed '222222' opens the
  // app and biometrics are turned off.
  store.dispatch(setBiometricEnabled(isAsked && hasBiometrics));
  if (isAsked && !hasBiometrics) await store.dispatch(turnBiometricsOff());
  return pin === chosen ? 'by PIN' : 'by biometrics';
}

/**
 * `isOffered` keeps the walk to changes that fit the present lock; a PIN can't be changed here
 * while the lock is off, for example.
 */
type Step = [name: string, isOffered: (settings: Settings) => boolean, run: () => Promise<unknown>];
const isLocked = ({ appLockEnabled }: Settings) => appLockEnabled;
const isOpen = (settings: Settings) => !isLocked(settings);
const hasPinLock = (settings: Settings) => isLocked(settings) && !settings.isBiometricEnabled;
const hasBiometricLock = (settings: Settings) => isLocked(settings) && settings.isBiometricEnabled;

const steps: Step[] = [
  [
    'lock off',
    isLocked,
    async () => {
      const pin = await AuthService.authenticate();
      if (pin) await store.dispatch(turnAppLockOff(pin));
    },
  ],
  ['lock on with a PIN', isOpen, () => store.dispatch(lockWithPin(mockNewPin))],
  ['lock on with biometrics', isOpen, () => store.dispatch(lockWithBiometrics())],
  ['PIN changed', hasPinLock, () => walletModule.renewPasscode(mockNewPin)],
  ['to biometrics', hasPinLock, () => AuthService.switchLockMethod('biometric')],
  ['to a PIN', hasBiometricLock, () => AuthService.switchLockMethod('pin')],
];
/**
 * Possible in any lock state, and it leaves the settings alone, so they may go on naming
 * biometrics that have no PIN behind them.
 */
const loseBiometrics: Step = ['biometrics lost', () => true, () => biometricPasswordStore.clear()];

type Fault = 'fails' | 'stops the phone';

/**
 * Runs a step and returns its number of writes. With "fails", only the write at `place` fails; with "stops the phone",
 * all later ones fail too.
 */
async function run([, , step]: Step, fault?: Fault, place = 0): Promise<number> {
  mockTyped = await findChosenPin();
  // Typed '111111' gives '222222'; typed '222222' or nothing gives '111111'. A PIN change is
  // therefore always a real one.
  mockNewPin = CHOSEN_PINS.find(pin => pin !== mockTyped) ?? '';
  let writes = 0;
  const write = async (change: () => Promise<void>) => {
    // With `place` 1 and three writes, "fails" refuses only write 1, while "stops the phone"
    // refuses writes 1 and 2. Without a fault, all go through and are just counted.
    const isHit = fault === 'fails' ? writes === place : writes >= place;
    // Counts before throwing. Otherwise a refused write would leave the number at `place`, and
    // "fails" would refuse all later writes as well.
    writes += 1;
    if (fault && isHit) throw new Error('The credential store is busy');
    await change();
  };
  jest.spyOn(credentials, 'set').mockImplementation((...entry) => write(() => set(...entry)));
  jest.spyOn(credentials, 'remove').mockImplementation(name => write(() => remove(name)));
  // A step may well reject after a refused write. What matters is the state it leaves behind,
  // which the caller reads.
  await step().catch(() => undefined);
  jest.mocked(credentials.set).mockImplementation(set);
  jest.mocked(credentials.remove).mockImplementation(remove);
  return writes;
}

/** Two devices with the same description behave alike from here on. */
const describeDevice = async () =>
  JSON.stringify([
    readSettings(),
    await findChosenPin(),
    await noAuthenStore.get(),
    await biometricPasswordStore.get(),
  ]);

test.each([
  ['a PIN that the user chose', CHOSEN_PINS[0] ?? '', [...steps, loseBiometrics]],
  // Nobody knows this PIN. So `loseBiometrics` is left out: it would lock the owner out for good.
  ['a random PIN behind biometrics', RANDOM_PIN, steps],
])(
  'starting with %s, no order of lock changes, failed writes and crashes locks the owner out',
  async (_from, firstPin, possible) => {
    await walletModule.clear();
    const isRandom = firstPin === RANDOM_PIN;
    if (isRandom) passwordModule.announceRandomPin(firstPin);
    await walletModule.unlock(firstPin);
    await walletModule.addAddressWallet(ADDRESS);
    if (isRandom) await biometricPasswordStore.set(firstPin);
    const first = readDevice({ appLockEnabled: true, isBiometricEnabled: isRandom });

    // Holds descriptions of states already expanded. Without it the walk wouldn't end, since lock
    // changes lead back to earlier states.
    const seen = new Set<string>();
    const faults: string[] = [];
    const toVisit: { device: Device; way: string }[] = [{ device: first, way: 'start' }];
    // The loop also reaches devices that are pushed while it runs, so `toVisit` works as a queue.
    for (const { device, way } of toVisit) {
      const opened = await start(device);
      // Has to run before the checks below: a crash may leave spare copies of the PIN, and only
      // those that outlast this cleanup are faults.
      await store.dispatch(deleteUnusedPins());
      if (!opened) faults.push(`closed: ${way}`);
      const kept = [await noAuthenStore.isFilled(), await biometricPasswordStore.isFilled()];
      const { appLockEnabled, isBiometricEnabled } = readSettings();
      if (appLockEnabled && kept[0]) faults.push(`PIN in the open: ${way}`);
      if (appLockEnabled && kept[1] && !isBiometricEnabled) faults.push(`two ways in: ${way}`);
      const description = await describeDevice();
      // A known state is still checked above, but not expanded again. One that can't be opened is
      // reported and not pursued.
      if (!opened || seen.has(description)) continue;
      seen.add(description);

      const open = readDevice();
      for (const step of possible.filter(([, isOffered]) => isOffered(open.settings))) {
        // The run without a fault tells how many writes can go wrong. Two writes, for example,
        // give 2 places × 2 faults × 2 versions of the settings = 8 more devices, besides the one
        // from this run.
        const writes = await run(step);
        toVisit.push({ device: readDevice(), way: `${way}, ${step[0]}` });
        for (let place = 0; place < writes; place += 1) {
          for (const fault of ['fails', 'stops the phone'] as const) {
            // Each fault needs the same starting point, because the run before it has changed both
            // the storage and the store.
            await start(open);
            await run(step, fault, place);
            const event = `${way}, ${step[0]} (write ${place} ${fault})`;
            toVisit.push({ device: readDevice(), way: event });
            // The settings are saved a moment after the credentials, so a crash may keep the old ones.
            toVisit.push({ device: readDevice(open.settings), way: `${event}, settings lag` });
          }
        }
        await start(open);
      }
    }
    expect(faults).toEqual([]);
    // Guards against a walk that stops early: an empty list of faults proves little if hardly any
    // states were visited.
    expect(seen.size).toBeGreaterThan(3);
  },
);

test("biometrics stay off if the device can't read back the PIN behind them", async () => {
  await walletModule.clear();
  await walletModule.unlock(RANDOM_PIN);
  await noAuthenStore.set(RANDOM_PIN);
  store.dispatch(setAppLockEnabled(false));
  store.dispatch(setBiometricEnabled(false));
  // Spoils only the next read, which is the read-back in `putBehindBiometrics`. As `undefined`
  // isn't '900000', it throws before `lockWithBiometrics` changes the settings or discards the
  // open copy.
  jest.spyOn(biometricPasswordStore, 'get').mockResolvedValueOnce(undefined);
  await expect(store.dispatch(lockWithBiometrics())).rejects.toThrow(NotConfirmedError);
  expect(readSettings()).toEqual({ appLockEnabled: false, isBiometricEnabled: false });
  expect(await noAuthenStore.get()).toBe(RANDOM_PIN);
});
