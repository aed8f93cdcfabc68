import type { TransactionReceipt } from 'ethers';
import type { ChainProvider } from 'kits/chains';

const PATIENCE_MS = 3 * 60_000;

/** `null` if the transaction isn't mined within three minutes. It may still be mined later. */
export const waitForReceipt = (
  provider: ChainProvider,
  hash: string,
): Promise<TransactionReceipt | null> => provider.waitForTransaction(hash, 1, PATIENCE_MS);
