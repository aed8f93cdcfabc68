import { walletModule } from 'app/wallets/walletModule';
import { LockedError, SeedWallet } from 'kits/wallet';

// No thunks: what these give must not travel in an action. A closed wallet module holds no wallets, which
// says nothing about those of the device.

/** The phrase of a wallet, or nothing when it has none. */
export async function readPhrase(walletId: string): Promise<string | undefined> {
  if (walletModule.isLocked) throw new LockedError();
  const wallet = walletModule.getWalletById(walletId);
  return wallet instanceof SeedWallet ? wallet.getSeed() : undefined;
}

/** The private key of an address, or nothing when the device hasn't got it. */
export async function readPrivateKey(address: string): Promise<string | undefined> {
  if (walletModule.isLocked) throw new LockedError();
  return (await walletModule.getAccountByAddress(address))?.privateKey;
}
