import { walletModule } from 'app/wallets/walletModule';
import { LockedError, SeedWallet } from 'kits/wallet';

// These aren't thunks: a secret must not get into an action. They throw while the wallets are locked, because the
// module then has no wallets to look in.

/** The recovery phrase of a wallet. `undefined` if it has none. */
export async function readPhrase(walletId: string): Promise<string | undefined> {
  if (walletModule.isLocked) throw new LockedError();
  const wallet = walletModule.getWalletById(walletId);
  return wallet instanceof SeedWallet ? wallet.getSeed() : undefined;
}

/** The private key of an address. `undefined` if the device doesn't have it. */
export async function readPrivateKey(address: string): Promise<string | undefined> {
  if (walletModule.isLocked) throw new LockedError();
  return (await walletModule.getAccountByAddress(address))?.privateKey;
}
