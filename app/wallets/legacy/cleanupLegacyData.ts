import { credentials } from 'app/platform/credentials';
import { NO_SERVICE } from 'app/platform/credentials/types';
import { keyValueStore } from 'app/platform/keyValueStore';
import { ACCOUNT_PREFIX, isMoveOver, VAULT } from './detectLegacyWallet';
import { VAULT_KEY } from './legacySecrets';
import { EASY_PEASY_STORE_KEY, trimLegacyState } from './legacyState';

const UNIMPORTANT_KEYS = [
  'notification.token',
  'balance-tracker-store',
  'notification.addresses',
  'user_id',
  'install',
  'network',
];

/**
 * Further keys, which only later versions of the older app used. Deleting the "wc@2" keys is safe: today's
 * WalletConnect client uses other names.
 */
const UNIMPORTANT_KEYS_V2 = [
  'notification_local_key',
  'session_id',
  'session-manager',
  'wc@2:client:0.3//proposal',
  'wc@2:client:0.3//session',
  'wc@2:core:0.3//expirer',
  'wc@2:core:0.3//history',
  'wc@2:core:0.3//keychain',
  'wc@2:core:0.3//messages',
  'wc@2:core:0.3//pairing',
  'wc@2:core:0.3//subscription',
];

/** Removes data of the older app that no wallet needs. The encrypted wallets stay. */
export async function cleanupLegacyData(): Promise<void> {
  const keys = await keyValueStore.keys();
  const isSecondGeneration = keys.some(key => key.startsWith(ACCOUNT_PREFIX));
  const unimportant = isSecondGeneration
    ? [...UNIMPORTANT_KEYS, ...UNIMPORTANT_KEYS_V2]
    : UNIMPORTANT_KEYS;
  const present = keys.filter(key => unimportant.includes(key));
  await Promise.all(present.map(key => keyValueStore.remove(key)));
  await trimLegacyState();
}

/**
 * Removes the older app's copies of the wallets, if these were moved to this app. Otherwise the copies stay, because
 * they may be the last ones. Call it when the user has deleted the wallets: an attacker could still decrypt the copies
 * by trying all PINs.
 *
 * The end of the move is recorded twice, because either record may be lost: `isMoved` comes from the Redux store, and
 * `isMoveOver` reads the key-value store.
 */
export async function removeMovedWallets(isMoved: boolean): Promise<void> {
  if (!isMoved && !(await isMoveOver(keyValueStore))) return;
  const keys = await keyValueStore.keys();
  const left = keys.filter(
    key => [VAULT, EASY_PEASY_STORE_KEY].includes(key) || key.startsWith(ACCOUNT_PREFIX),
  );
  await Promise.all(left.map(key => keyValueStore.remove(key)));
  await Promise.all([VAULT_KEY, NO_SERVICE].map(service => credentials.remove(service)));
}
