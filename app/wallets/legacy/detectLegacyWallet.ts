import type { KeyValueStore } from 'app/platform/keyValueStore/types';

/**
 * Where the older app stored its encrypted wallets. Its first versions had only one wallet, under the key `VAULT`. Its
 * later versions, the "second generation" in the code, stored each wallet under a key that begins with
 * `ACCOUNT_PREFIX`.
 */
export const VAULT = 'vault';
export const ACCOUNT_PREFIX = 'account_';

/**
 * The key under which the progress of the move is stored. The Redux store records the end of the move too, but may lose
 * it. Moved wallets must never be offered again, because there may be newer ones.
 */
const MOVE = 'legacy-wallet-move';

export const recordMove = (
  store: Pick<KeyValueStore, 'set'>,
  /** "left" if the user couldn't open the older wallets and went on without them. */
  state: 'begun' | 'over' | 'left',
) => store.set(MOVE, state);

export const isMoveOver = async (store: Pick<KeyValueStore, 'get'>): Promise<boolean> =>
  (await store.get(MOVE)) === 'over';

/**
 * Makes the app offer the older wallets again to a user who went on without them. After a reset, they may be the user's
 * last wallets.
 */
export async function offerSkippedWallets(
  store: Pick<KeyValueStore, 'get' | 'remove'>,
): Promise<void> {
  if ((await store.get(MOVE)) === 'left') await store.remove(MOVE);
}

/**
 * `hasLegacy` is true if the older app's wallets are on this device, and the user has neither moved them nor gone on
 * without them. `isMoveBegun` is true if their move has begun but isn't complete. Never rejects.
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
