import type { WalletCrypto } from '../ports';
import { CURVE_ORDER, type KeyPair } from './privateKey';

/** The BIP-44 path of a phrase's accounts, without the account's index at the end. */
const ACCOUNTS_PATH = "m/44'/60'/0'/0";

const SEED_ROUNDS = 2048;
const SEED_BYTES = 64;

export type DerivedAccount = KeyPair & { index: number; hdPath: string };

/**
 * Derives the accounts of a phrase at the given indexes. The slow step, from phrase to seed, runs only once, with the
 * platform's PBKDF2.
 */
export async function deriveAccounts(
  crypto: WalletCrypto,
  phrase: string,
  indexes: readonly number[],
): Promise<DerivedAccount[]> {
  const seed = await crypto.pbkdf2(phrase, 'mnemonic', SEED_ROUNDS, SEED_BYTES, 'sha512');
  const { computeAddress, computeHmac, HDNodeWallet } = await import('ethers');
  const parent = HDNodeWallet.fromSeed(seed).derivePath(ACCOUNTS_PATH);
  const accounts: DerivedAccount[] = [];
  for (const index of indexes) {
    // A pause before every fifth account. Without pauses, the app freezes until the last one is derived.
    if (accounts.length % 5 === 4) await new Promise(resolve => setTimeout(resolve, 0));
    // BIP-32 derivation of a child key. `deriveChild` of ethers is slower: it computes each public key twice, and a
    // fingerprint.
    const data = parent.publicKey + index.toString(16).padStart(8, '0');
    const tweak = BigInt(computeHmac('sha512', parent.chainCode, data).slice(0, 66));
    const key = (tweak + BigInt(parent.privateKey)) % CURVE_ORDER;
    const privateKey = `0x${key.toString(16).padStart(64, '0')}`;
    accounts.push({
      index,
      address: computeAddress(privateKey).toLowerCase(),
      privateKey,
      hdPath: `${ACCOUNTS_PATH}/${index}`,
    });
  }
  return accounts;
}
