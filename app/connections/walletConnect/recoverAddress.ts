import { recoverAddress as recover } from 'ethers';

/**
 * WalletConnect uses only this function of `viem`. The bundler replaces that package with this file, so that the app
 * doesn't contain a second EVM library.
 */
export const recoverAddress = async ({ hash, signature }: { hash: string; signature: string }) =>
  recover(hash, signature);
