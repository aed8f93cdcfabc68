import { $address, $validEntries, dispensable } from 'app/core/api/fields';
import { keyValueStore } from 'app/platform/keyValueStore';
import { z } from 'zod';

/** What the older install knew of its accounts, beside their keys. */
export const EASY_PEASY_STORE_KEY = '[EasyPeasyStore][2]';

const $text = dispensable(z.string());
const $named = z.object({ address: dispensable($address), nickname: $text }).catch({
  address: undefined,
  nickname: undefined,
});

/** Names are a help only: whatever can't be read of them counts as missing. */
const $account = z.object({
  // Places count in this list, so that a bad member keeps its own.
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
    // Android gives no item that has outgrown a few megabytes. That costs the names, never the wallets.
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

/** Leaves of the state only what tells of the accounts. One that can't be read stays as it is. */
export async function trimLegacyState(): Promise<void> {
  const record = await readRecord();
  if (!record) return;
  const kept = Object.entries(record).filter(([name]) => IMPORTANT_ACCOUNT_KEYS.includes(name));
  const state = { account: Object.fromEntries(kept) };
  await keyValueStore.set(EASY_PEASY_STORE_KEY, JSON.stringify(state));
}
