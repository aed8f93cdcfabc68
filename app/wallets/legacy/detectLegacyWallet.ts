import type { KeyValueStore } from 'app/platform/keyValueStore/types';

/** The older install's wallet, or its wallets, one for each key of this beginning. */
export const VAULT = 'vault';
export const ACCOUNT_PREFIX = 'account_';

/**
 * How far their move has come. The store remembers its end too, but what the store remembers may get lost,
 * and what was moved once must never be offered again over newer wallets.
 */
const MOVE = 'legacy-wallet-move';

export const recordMove = (
  store: Pick<KeyValueStore, 'set'>,
  /** "left" by an owner who couldn't open them. */
  state: 'begun' | 'over' | 'left',
) => store.set(MOVE, state);

export const isMoveOver = async (store: Pick<KeyValueStore, 'get'>): Promise<boolean> =>
  (await store.get(MOVE)) === 'over';

/** Whoever went on without the older wallets may want them back: they may be the last ones. */
export async function forgetLeaving(store: Pick<KeyValueStore, 'get' | 'remove'>): Promise<void> {
  if ((await store.get(MOVE)) === 'left') await store.remove(MOVE);
}

/** Whether an older install left wallets whose move isn't over yet, and whether it has begun. Never rejects. */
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
