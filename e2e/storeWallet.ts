import { seedWalletCreated } from 'app/core/store/walletEvents';
import { storage } from 'app/platform/browser/storage';
import { keyValueStore } from 'app/platform/keyValueStore';
import { storeLegacyInstall } from 'app/wallets/legacy/testing/storeLegacyInstall';
import { toWalletRecords } from 'app/wallets/rules/toRecords';
import { biometricPasswordStore, noAuthenStore } from 'app/wallets/secrets/pinStores';
import { authReducer } from 'app/wallets/state/authSlice';
import { walletReducer } from 'app/wallets/state/walletSlice';
import { walletModule } from 'app/wallets/walletModule';

export const PIN = '123456';
const LEGACY_KEY = '0x8f2a55949038a9610f50fb23b5883af3b4ecb3c3bb792cbcefbd1542c692be63';
const LEGACY_KEY_ADDRESS = '0xfe3b557e8fb62b89f4916b721be55ceb828dbd73';

/** How the wallet on a device is locked. */
export type DeviceLock = 'pin' | 'biometrics' | 'none';
/** The lock of an older install whose wallets are still on the device. */
export type LegacyLock = 'legacyPin' | 'legacyBiometrics';

interface StoredItem {
  name: string;
  value: string;
}

/** A cache: deriving keys is slow, and the tests of a worker use the same few devices. */
const devices = new Map<string, StoredItem[]>();

/** Creates a wallet with the app's own modules, and returns what a browser would have stored. */
export async function storeWallet(
  lock: DeviceLock | LegacyLock,
  phrase: string,
): Promise<StoredItem[]> {
  const key = `${lock} ${phrase}`;
  const device = devices.get(key) ?? (await makeDevice(lock, phrase));
  devices.set(key, device);
  return device;
}

/** Outside a browser, the app's modules store in memory. */
async function makeDevice(lock: DeviceLock | LegacyLock, phrase: string): Promise<StoredItem[]> {
  for (const key of storage.keys()) storage.removeItem(key);
  if (lock === 'legacyPin' || lock === 'legacyBiometrics') {
    await storeLegacyInstall({
      pin: PIN,
      wallets: {
        account_key: { privateKey: LEGACY_KEY },
        account_phrase: { seedPhrase: phrase, numberAccounts: 2 },
      },
      account: {
        accounts: [{ nickname: 'Main' }, { nickname: 'Savings' }],
        nicknames: { [LEGACY_KEY_ADDRESS]: 'Trading' },
      },
      hasBiometrics: lock === 'legacyBiometrics',
    });
    return readStorage();
  }
  await walletModule.unlock(PIN);
  const created = (await walletModule.addSeedWallet(phrase)).getState();
  walletModule.lock();
  if (lock === 'biometrics') await biometricPasswordStore.set(PIN);
  if (lock === 'none') await noAuthenStore.set(PIN);

  const added = toWalletRecords(created, { wallets: [], accounts: [] });
  const wallet = walletReducer(undefined, seedWalletCreated(added));
  const auth = {
    ...authReducer(undefined, { type: 'first start' }),
    currentAccount: added.accounts[0],
    appLockEnabled: lock !== 'none',
    isBiometricEnabled: lock === 'biometrics',
  };
  // The phrase counts as backed up, so that no reminder appears.
  const settings = { isSeedPhraseBackedUp: true };
  await keyValueStore.set(
    'persist:root',
    toEntry({ auth, wallet, settings, introduction: { introduced: true } }),
  );
  return readStorage();
}

const readStorage = (): StoredItem[] =>
  storage.keys().map(name => ({ name, value: storage.getItem(name) ?? '' }));

/** A stored entry is a JSON object whose members are JSON texts. */
function toEntry(fields: Record<string, unknown>): string {
  const members = Object.entries(fields).map(([name, value]) => [name, JSON.stringify(value)]);
  return JSON.stringify(Object.fromEntries(members));
}
