import { buildAccessToken, ServiceError, type SignIn } from 'kits/ziveder';
import { mpcSdk } from '../mpcSdk';
import {
  type AccountWalletState,
  type SignedIn,
  toAccountWalletState,
} from '../rules/toAccountWalletState';

const NOT_FOUND = 404;

/** The wallet's address. `undefined` for an account without a wallet. */
async function findAddress(token: string): Promise<string | undefined> {
  try {
    return JSON.parse(await mpcSdk.getCurrentUser(10, token)).address;
  } catch (error) {
    if (error instanceof ServiceError && error.status === NOT_FOUND) return undefined;
    throw error;
  }
}

/**
 * Returns the wallet that belongs to a sign-in. Rejects if the Ziveder service doesn't respond: if that counted as "no
 * wallet", the user would create a second one.
 */
export async function findAccountWallet(
  signIn: SignIn,
): Promise<{ person: SignedIn; address?: string; wallet: AccountWalletState }> {
  const token = buildAccessToken(signIn.accessToken);
  const [encryptedKey, found] = await Promise.all([
    mpcSdk.getBackup(30, undefined, token),
    findAddress(token),
  ]);
  const hasBackup = encryptedKey !== undefined;
  return {
    person: { ...signIn, encryptedKey },
    address: (found ?? signIn.address)?.toLowerCase(),
    wallet: toAccountWalletState({ ...signIn, hasBackup, hasKey: found !== undefined }),
  };
}
