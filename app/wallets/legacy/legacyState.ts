import { $address, $validEntries, dispensable } from 'app/core/api/fields';
import { keyValueStore } from 'app/platform/keyValueStore';
import { z } from 'zod';

/** The older app stored its state under this key, with the names of the accounts. */
export const EASY_PEASY_STORE_KEY = '[EasyPeasyStore][2]';

const $text = dispensable(z.string());
const $named = z.object({ address: dispensable($address), nickname: $text }).catch({
  address: undefined,
  nickname: undefined,
});

/** An invalid field counts as missing: these are only names and settings, and the wallets can be moved without them. */
const $account = z.object({
  // An invalid entry becomes an empty one, and isn't removed: accounts are found by their index in this list.
  accounts: z.array($named).catch([]),
  nicknames: $validEntries(z.string())
    .catch({})
    .transform(names =>
      Object.fromEntries(
        Object.entries(names).map(([address, name]) => [address.toLowerCase(), name]),
      ),
    ),
  currentAccount: dispensable(z.object({ address: dispensable($address) })),
  enableBiometricLogin: dispensable(z.boolean()),
});

export type LegacyState = z.output<typeof $account>;

async function readRecord(): Promise<Record<string, unknown> | undefined> {
  try {
    // On Android, reading fails if the state is larger than a few megabytes. The accounts then lose their names, but no
    // wallet is lost.
    const text = await keyValueStore.get(EASY_PEASY_STORE_KEY);
    return z.object({ account: z.record(z.string(), z.unknown()) }).parse(JSON.parse(text ?? ''))
      .account;
  } catch {
    return undefined;
  }
}

export const readLegacyState = async (): Promise<LegacyState> =>
  $account.parse((await readRecord()) ?? {});

const IMPORTANT_ACCOUNT_KEYS = ['accounts', 'currentAccount', 'nicknames', 'enableBiometricLogin'];

/** Removes everything but the accounts' fields from the older state. An unreadable state stays as it is. */
export async function trimLegacyState(): Promise<void> {
  const record = await readRecord();
  if (!record) return;
  const kept = Object.entries(record).filter(([name]) => IMPORTANT_ACCOUNT_KEYS.includes(name));
  const state = { account: Object.fromEntries(kept) };
  await keyValueStore.set(EASY_PEASY_STORE_KEY, JSON.stringify(state));
}
