import type { TransactionReceipt } from 'ethers';
import type { ChainProvider } from 'kits/chains';

const PATIENCE_MS = 3 * 60_000;

/** The receipt, or nothing when the chain hasn't mined the transaction in time. It still may. */
export const waitForReceipt = (
  provider: ChainProvider,
  hash: string,
): Promise<TransactionReceipt | null> => provider.waitForTransaction(hash, 1, PATIENCE_MS);
