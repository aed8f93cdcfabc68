import { keyValueStore } from 'app/platform/keyValueStore';
import { requirePhrase, toKeyPair } from 'kits/wallet';
import { z } from 'zod';
import { ACCOUNT_PREFIX, VAULT } from './detectLegacyWallet';
import { getLegacyPassword, LostWalletsError, openEnvelope } from './legacySecrets';

/** Nobody creates so many accounts by hand, so a higher number counts as damaged. */
const MOST_ACCOUNTS = 1000;

/**
 * The number of a phrase's accounts. An invalid number becomes 1: that loses the other accounts, but never the phrase.
 */
const $count = z.coerce.number().int().min(1).max(MOST_ACCOUNTS).catch(1);
const $item = z.union([
  z
    .object({ seedPhrase: z.string(), numberAccounts: $count })
    .transform(({ seedPhrase, numberAccounts: count }) => ({ phrase: seedPhrase, count })),
  z
    .object({ mnemonic: z.string(), totalAccount: $count })
    .transform(({ mnemonic, totalAccount: count }) => ({ phrase: mnemonic, count })),
  z.object({ privateKey: z.string() }),
]);

type LegacyWallet = z.output<typeof $item>;
type LegacyPhrase = Extract<LegacyWallet, { phrase: string }>;

export interface LegacyWallets {
  phrases: LegacyPhrase[];
  privateKeys: string[];
  /** The number of items that can't be read or contain neither a phrase nor a key. */
  unreadable: number;
}

/** Parses a decrypted item. Throws if the wallet module would refuse its phrase or key. */
async function toWallet(content: string): Promise<LegacyWallet> {
  const wallet = $item.parse(JSON.parse(content));
  if ('phrase' in wallet) return { ...wallet, phrase: await requirePhrase(wallet.phrase) };
  return { privateKey: (await toKeyPair(wallet.privateKey)).privateKey };
}

/**
 * The password that encrypts the wallets under `ACCOUNT_PREFIX`. Rejects with a `WrongPinError` if the PIN is wrong.
 */
async function requirePassword(pin: string): Promise<string> {
  const password = await getLegacyPassword(pin);
  if (password === undefined) {
    throw new LostWalletsError('The password of the older wallets is gone');
  }
  return password;
}

/**
 * Reads all wallets of an older install and changes nothing. Rejects with a `WrongPinError` if the PIN is wrong, and
 * with a `LostWalletsError` if no other PIN would help.
 */
export async function readLegacyWallets(pin: string): Promise<LegacyWallets> {
  const keys = await keyValueStore.keys();
  const accountKeys = keys.filter(key => key.startsWith(ACCOUNT_PREFIX));
  const isSecondGeneration = accountKeys.length > 0;
  if (!isSecondGeneration && !keys.includes(VAULT)) throw new Error('Vault data not found');

  // If the key-value store can't be read, this rejects: only items that were read may count as damaged.
  const items = await Promise.all(
    (isSecondGeneration ? accountKeys : [VAULT]).map(key => keyValueStore.get(key)),
  );
  const password = isSecondGeneration ? await requirePassword(pin) : pin;
  const contents = await Promise.allSettled(items.map(item => openEnvelope(item ?? '', password)));
  if (!isSecondGeneration && contents[0]?.status === 'rejected') throw contents[0].reason;

  const wallets = await Promise.allSettled(
    contents.map(async content => toWallet(content.status === 'fulfilled' ? content.value : '')),
  );
  const readable = wallets.flatMap(wallet => (wallet.status === 'fulfilled' ? wallet.value : []));
  const phrases = readable.filter(wallet => 'phrase' in wallet);
  const privateKeys = readable.flatMap(wallet => ('privateKey' in wallet ? wallet.privateKey : []));
  const unreadable = wallets.length - readable.length;
  if (readable.length === 0) throw new LostWalletsError('SeedPhrase wallet not found');
  return { phrases, privateKeys, unreadable };
}
