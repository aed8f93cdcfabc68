/*
 * Compares the wallet's key handling with a baseline in three ways: deriving addresses, unlocking
 * and signing. Derivation and signing go through `race`, which sums CPU milliseconds for the
 * wallet's code and for plain ethers on the same inputs. Unlocking is counted, not timed, with a
 * counter on `NodeEncryptor` that belongs to the class and not to a device, so its two counts must
 * run one after the other.
 */
import './resolveSources.ts';
import { pbkdf2 } from 'node:crypto';
import { promisify } from 'node:util';
import { HDNodeWallet, Wallet } from 'ethers';
import type { Comparison } from './Comparison.ts';

// Imported only now: resolveSources.ts must run first.
const { createDevice } = await import('../../kits/wallet/testing/createDevice.ts');
const { NodeEncryptor, nodeCrypto } = await import('../../kits/wallet/testing/NodeEncryptor.ts');
const { deriveAccounts } = await import('../../kits/wallet/keys/deriveAccounts.ts');
const { DefaultSigner } = await import('../../kits/wallet/signing/DefaultSigner.ts');

const PHRASE = 'test test test test test test test test test test test junk';
const PIN = '123456';
const ADDRESSES = 30;
const DERIVATIONS = 5;
const SIGNATURES = 100;
/**
 * The numbers 1 to 20 as 32-byte hex. They start at 1 because zero is not a valid private key.
 */
const KEYS = Array.from({ length: 20 }, (_, index) => `0x${String(index + 1).padStart(64, '0')}`);

/** Alternates between both and measures CPU time, so that other load on the machine doesn't matter. */
async function race(
  turns: number,
  runners: Record<'measured' | 'reference', () => Promise<unknown>>,
): Promise<{ measured: number; reference: number }> {
  const times = { measured: 0, reference: 0 };
  for (let turn = 0; turn < turns; turn++) {
    const names = ['measured', 'reference'] as const;
    // Even turns run the reference first, odd turns the measured side, so neither always profits
    // from a warm start.
    for (const name of turn % 2 ? names : names.toReversed()) {
      const start = process.cpuUsage();
      await runners[name]();
      // The difference since `start`, in microseconds, hence the division by 1000. It covers all
      // threads of the process, so key derivation in Node's thread pool counts too.
      const { user, system } = process.cpuUsage(start);
      times[name] += (user + system) / 1000;
    }
  }
  return times;
}

async function deriveBare(): Promise<void> {
  const seed = await promisify(pbkdf2)(PHRASE, 'mnemonic', 2048, 64, 'sha512');
  // Derived once, so that each address costs just one more child key.
  const parent = HDNodeWallet.fromSeed(seed).derivePath("m/44'/60'/0'/0");
  for (let index = 0; index < ADDRESSES; index++) parent.deriveChild(index);
}

/** The key derivations of an unlock, for a wallet with a phrase and these private keys. */
async function countKeyDerivations(keys: string[]): Promise<number> {
  const device = createDevice();
  const { wallets } = device.start();
  await wallets.unlock(PIN);
  await wallets.addSeedWallet(PHRASE);
  for (const key of keys) await wallets.addPrivateKeyWallet(key);
  // Reset only after the setup, which unlocks too. What remains is the unlock after the second
  // `start()` of the same device.
  NodeEncryptor.keyDerivations = 0;
  await device.start().wallets.unlock(PIN);
  return NodeEncryptor.keyDerivations;
}

const derivation: Comparison = {
  measured: `${ADDRESSES} addresses of a phrase, ${DERIVATIONS} times`,
  reference: `one seed derivation and ${ADDRESSES} child keys, by the EVM library`,
  limit: 0.8,
  unit: 'ms',
  measure: () =>
    race(DERIVATIONS, {
      measured: () => deriveAccounts(nodeCrypto, PHRASE, [...Array(ADDRESSES).keys()]),
      reference: deriveBare,
    }),
};

const unlocking: Comparison = {
  measured: 'Key derivations of an unlock with many accounts',
  reference: 'of one with a single account',
  limit: 1,
  unit: 'times',
  // The awaits in this object run in order. In parallel, each count would reset the other's
  // counter.
  measure: async () => ({
    measured: await countKeyDerivations(KEYS),
    reference: await countKeyDerivations([]),
  }),
};

const signing: Comparison = {
  measured: `${SIGNATURES} signatures of a stored account`,
  reference: 'as many by the EVM library, each from the private key',
  limit: 1,
  unit: 'ms',
  async measure() {
    const { wallets } = createDevice().start();
    await wallets.unlock(PIN);
    const [key = ''] = KEYS;
    const { address } = new Wallet(key);
    await wallets.addPrivateKeyWallet(key);
    const signer = new DefaultSigner(address, wallets);
    // The unlock and the import are done by now, so the race times signatures only. The reference
    // also pays for making its `Wallet` each time.
    return race(SIGNATURES, {
      measured: () => signer.signMessage('Message'),
      reference: () => new Wallet(key).signMessage('Message'),
    });
  },
};

export const comparison = [derivation, unlocking, signing];
