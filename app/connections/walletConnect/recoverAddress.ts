import { recoverAddress as recover } from 'ethers';

/**
 * The only function that WalletConnect uses of a second EVM library. The bundler replaces that library with this file.
 */
export const recoverAddress = async ({ hash, signature }: { hash: string; signature: string }) =>
  recover(hash, signature);
