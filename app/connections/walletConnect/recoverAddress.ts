import { recoverAddress as recover } from 'ethers';

/** All that WalletConnect uses of a second EVM library, which the bundler leaves out for this. */
export const recoverAddress = async ({ hash, signature }: { hash: string; signature: string }) =>
  recover(hash, signature);
