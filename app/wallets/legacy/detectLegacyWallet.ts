import type { KeyValueStore } from 'app/platform/keyValueStore/types';

/** The keys of the older app's wallets: either `VAULT` alone, or one key per wallet with this prefix. */
export const VAULT = 'vault';
export const ACCOUNT_PREFIX = 'account_';

/**
 * How far the move of the older wallets has come. The Redux store records the end of the move too, but may lose it, and
 * moved wallets must never be offered again over newer ones.
 */
const MOVE = 'legacy-wallet-move';

export const recordMove = (
  store: Pick<KeyValueStore, 'set'>,
  /** "left" if the user couldn't open the older wallets and went on without them. */
  state: 'begun' | 'over' | 'left',
) => store.set(MOVE, state);

export const isMoveOver = async (store: Pick<KeyValueStore, 'get'>): Promise<boolean> =>
  (await store.get(MOVE)) === 'over';

/** Has the older wallets offered again to a user who went on without them: they may be the last ones. */
export async function forgetLeaving(store: Pick<KeyValueStore, 'get' | 'remove'>): Promise<void> {
  if ((await store.get(MOVE)) === 'left') await store.remove(MOVE);
}

/**
 * `hasLegacy` is true if the older app's wallets are here and were neither moved nor left. `isMoveBegun` is true if
 * their move has begun but isn't over. Never rejects.
 */
export async function detectLegacyWallet(
  store: Pick<KeyValueStore, 'get' | 'keys'>,
): Promise<{ hasLegacy: boolean; isMoveBegun: boolean }> {
  try {
    const [keys, move] = await Promise.all([store.keys(), store.get(MOVE)]);
    const isThere = keys.some(key => key === VAULT || key.startsWith(ACCOUNT_PREFIX));
    const isMoveBegun = move === 'begun';
    const hasLegacy = isThere && (isMoveBegun || move === undefined);
    return { hasLegacy, isMoveBegun: hasLegacy && isMoveBegun };
  } catch (error) {
    Log.error('Failed to detect legacy wallet', error);
    return { hasLegacy: false, isMoveBegun: false };
  }
}
