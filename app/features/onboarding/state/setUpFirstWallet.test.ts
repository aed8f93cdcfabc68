/*
 * Checks `setUpFirstWallet` and `withBiometricSecret`, alone and nested, against the wallet
 * module, the PIN stores and a Redux store. Two rules are at stake: a device that holds a wallet
 * keeps it and its PIN, and after a failure biometrics stay on only if the wallets already use the
 * PIN behind them. Every test starts from cleared stores, as the wallet module outlives a single
 * test.
 */
import { OnBoardingMode } from 'app/core/settings/OnBoardingMode';
import { setSimulatedSensor } from 'app/platform/credentials/simulatedSensor';
import { openTestStore } from 'app/shell/store/testing/openTestStore';
import { biometricPasswordStore } from 'app/wallets/secrets/pinStores';
import { setBiometricEnabled } from 'app/wallets/state/authSlice';
import { selectAllAccounts } from 'app/wallets/state/selectWallets';
import { passwordModule, walletModule } from 'app/wallets/walletModule';
import type { FirstWalletParams } from '../rules/WalletSetupParams';
import { withBiometricSecret } from './newPin';
import { setUpFirstWallet } from './setUpFirstWallet';

const PIN = '290417';
const KEY = '0x8f2a55949038a9610f50fb23b5883af3b4ecb3c3bb792cbcefbd1542c692be63';
const ADDRESS = '0x90F79bf6EB2c4f870365E785982E1f101E93b906';

const newPhrase: FirstWalletParams = {
  type: 'create_wallet',
  onboardingMode: OnBoardingMode.CREATE,
};
const importKey: FirstWalletParams = {
  type: 'import_private_key',
  onboardingMode: OnBoardingMode.IMPORT,
  privateKey: KEY,
};
const watch = (address: string): FirstWalletParams => ({
  type: 'watch_only',
  onboardingMode: OnBoardingMode.IMPORT,
  extraData: { address },
});

let store: Awaited<ReturnType<typeof openTestStore>>['store'];
/**
 * Reads `store` at each call, as `beforeEach` replaces it.
 */
const addresses = () => selectAllAccounts(store.getState()).map(({ address }) => address);

beforeEach(async () => {
  jest.spyOn(Log, 'error').mockImplementation(() => undefined);
  setSimulatedSensor({ answer: 'accept' });
  // Without this, the wallet of one test would make the next one's set-up be refused.
  await walletModule.clear();
  await biometricPasswordStore.clear();
  ({ store } = await openTestStore());
});

test.each([
  ['a new phrase', newPhrase],
  ['a private key', importKey],
  ['a watched address', watch(ADDRESS)],
])('refuses %s as the first wallet if the device already has one', async (_what, params) => {
  await store.dispatch(setUpFirstWallet(PIN, newPhrase));
  const before = addresses();
  expect(before).toHaveLength(1);
  // Uses another PIN than the first set-up, so that the check of `PIN` below would notice if the
  // refused attempt had replaced it.
  await expect(store.dispatch(setUpFirstWallet('111111', params))).rejects.toThrow();
  expect(addresses()).toEqual(before);
  expect(await walletModule.isValidPasscode(PIN)).toBe(true);
});

test('refuses a first wallet if there is a stored wallet that the Redux store does not list', async () => {
  await walletModule.unlock(PIN);
  // Goes past the store straight to the wallet module, so only the module knows of this wallet.
  await walletModule.addAddressWallet(ADDRESS);
  await expect(store.dispatch(setUpFirstWallet('111111', newPhrase))).rejects.toThrow();
  expect(await walletModule.isValidPasscode(PIN)).toBe(true);
});

test('an address with a wrong checksum is refused, and leaves no PIN behind', async () => {
  // Lowers one letter of the address, whose mixed case is its checksum.
  const wrong = ADDRESS.replace('90F79', '90f79');
  await expect(store.dispatch(setUpFirstWallet('111111', watch(wrong)))).rejects.toThrow();
  // Succeeds with a different PIN than the refused attempt, which shows that '111111' was not left
  // in force.
  await store.dispatch(setUpFirstWallet(PIN, watch(ADDRESS)));
  expect(addresses()).toEqual([ADDRESS.toLowerCase()]);
});

const fail = () => Promise.reject(new Error('The device is full'));

test('a failed set-up turns biometrics off again', async () => {
  // `fail` rejects before any wallet exists, so `isTaken` is false: the entry goes and the error
  // is passed on.
  await expect(store.dispatch(withBiometricSecret(fail))).rejects.toThrow('full');
  expect(store.getState().auth.isBiometricEnabled).toBe(false);
  expect(await biometricPasswordStore.get()).toBeUndefined();
});

test('a PIN that the wallets use stays behind biometrics, even if a later step fails', async () => {
  const setUp = withBiometricSecret(async pin => {
    await store.dispatch(setUpFirstWallet(pin, newPhrase));
    // Fails only after the wallets have taken the PIN, so `isTaken` is true and the entry must
    // stay, as nobody has seen the PIN.
    await fail();
  });
  await expect(store.dispatch(setUp)).rejects.toThrow('full');
  expect(store.getState().auth.isBiometricEnabled).toBe(true);
  const pin = await biometricPasswordStore.get();
  expect(await walletModule.isValidPasscode(pin ?? '')).toBe(true);
  expect(await passwordModule.isPinRandom()).toBe(true);
});

test('a generated PIN is marked as unknown to the user as soon as the wallet exists', async () => {
  // Carries the answer out of the callback; asked after `withBiometricSecret` has ended, the
  // question would come after `announceRandomPin(undefined)`.
  const isKnownRandom = Promise.withResolvers<boolean | undefined>();
  const setUp = withBiometricSecret(async pin => {
    await store.dispatch(setUpFirstWallet(pin, newPhrase));
    // Checked before set-up ends: the next steps may take minutes, and the app may end meanwhile.
    isKnownRandom.resolve(await passwordModule.isPinRandom());
  });
  await store.dispatch(setUp);
  expect(await isKnownRandom.promise).toBe(true);
});

test('a typed PIN for the first wallet turns off biometrics that an earlier attempt left on', async () => {
  // Recreates the leftovers of an earlier attempt: the flag in the store and an entry with a PIN
  // other than the one typed now.
  store.dispatch(setBiometricEnabled(true));
  await biometricPasswordStore.set('111111');
  await store.dispatch(setUpFirstWallet(PIN, newPhrase));
  expect(store.getState().auth.isBiometricEnabled).toBe(false);
  expect(await biometricPasswordStore.get()).toBeUndefined();
  expect(await passwordModule.isPinRandom()).toBe(false);
});
