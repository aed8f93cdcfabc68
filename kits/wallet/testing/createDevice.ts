/*
 * Simulates a device whose stored entries outlive the app. Each `start` builds new modules on the
 * same two maps, so a test can restart the app and see what was really stored. Both stores draw on
 * one count of remaining writes, which lets a test interrupt a sequence of changes at a chosen
 * point, even between the two stores.
 */
import { randomBytes } from 'node:crypto';
import { PasswordModule } from '../PasswordModule';
import type { SecretStore, WalletCrypto } from '../ports';
import { WalletModule } from '../WalletModule';
import { WalletType } from '../WalletType';
import { AddressWallet } from '../wallets/AddressWallet';
import type { BaseWallet } from '../wallets/BaseWallet';
import { PkWallet } from '../wallets/PkWallet';
import { SeedWallet } from '../wallets/SeedWallet';
import { NodeEncryptor, nodeCrypto } from './NodeEncryptor';

class TestWalletModule extends WalletModule {
  override createWallet(id: string, type: WalletType): BaseWallet {
    if (type === WalletType.SEED_PHRASE) return new SeedWallet(this.crypto, id, this.store);
    if (type === WalletType.PRIVATE_KEY) return new PkWallet(id, this.store);
    if (type === WalletType.ADDRESS) return new AddressWallet(id, this.store);
    throw new Error(`Unsupported wallet ${type}`);
  }
}

/** PBKDF2 with a hundredth of the rounds: tests stretch PINs hundreds of times. */
export const quickCrypto: WalletCrypto = {
  // Node.js accepts only whole numbers of rounds, so this works for multiples of 100. The 2048
  // rounds of a phrase would become 20.48, and the seed would be another one anyway: the wallets
  // get `nodeCrypto` instead.
  pbkdf2: (password, salt, rounds, ...form) =>
    nodeCrypto.pbkdf2(password, salt, rounds / 100, ...form),
};

/** A credential store in memory that can stop working before a chosen write. */
export function createDevice() {
  // Tests get these maps directly. Reading or changing them there doesn't count as a write.
  const entries = { passwords: new Map<string, string>(), wallets: new Map<string, string>() };
  let writesLeft = Number.POSITIVE_INFINITY;
  // Being async, it reports a stop as a rejected promise. The check precedes the change, so a
  // refused write leaves the entry untouched.
  const write = async (change: () => void) => {
    if (writesLeft <= 0) throw new Error('The device stopped');
    writesLeft -= 1;
    change();
  };
  const toStore = (entry: Map<string, string>): SecretStore => ({
    get: async key => entry.get(key),
    set: (key, value) => write(() => entry.set(key, value)),
    clear: key => write(() => entry.delete(key)),
    getKeys: async () => [...entry.keys()],
    getValues: async () => [...entry.values()],
    // Counts as one write, however many keys it removes.
    clearAll: () => write(() => entry.clear()),
  });
  return {
    entries,
    // After `stopAfter(2)`, two more writes succeed and the third fails. Reads go on working, and
    // a new `start` doesn't reset the count.
    stopAfter: (writes: number) => {
      writesLeft = writes;
    },
    /** Creates the modules as a newly started app does, on the same stored entries. */
    start: () => {
      const passwords = new PasswordModule(
        toStore(entries.passwords),
        quickCrypto,
        new NodeEncryptor(),
        length => randomBytes(length),
      );
      const wallets = new TestWalletModule(
        toStore(entries.wallets),
        nodeCrypto,
        new NodeEncryptor(),
        passwords,
      );
      return { passwords, wallets };
    },
  };
}
