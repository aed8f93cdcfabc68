import { isError, type TransactionRequest } from 'ethers';
import type { ChainProvider } from 'kits/chains';

const CATCHES_UP_MS = 3000;

/**
 * Of the nodes behind one address, the next one may not know the approval that was mined right before. What it refuses
 * counts only if it still does so a little later.
 */
export async function estimateGas(
  transaction: TransactionRequest,
  provider: ChainProvider,
): Promise<bigint> {
  try {
    return await provider.estimateGas(transaction);
  } catch (error) {
    if (!isError(error, 'CALL_EXCEPTION')) throw error;
    await new Promise(resolve => setTimeout(resolve, CATCHES_UP_MS));
    return provider.estimateGas(transaction);
  }
}
