import { isError, type TransactionRequest } from 'ethers';
import type { ChainProvider } from 'kits/chains';

const CATCHES_UP_MS = 3000;

/** A node may be some blocks behind: what it refuses or objects to counts only if it still does so after this. */
export const letCatchUp = () => new Promise(resolve => setTimeout(resolve, CATCHES_UP_MS));

/** Of the nodes behind one address, the next one may not know the approval that was mined right before. */
export async function estimateGas(
  transaction: TransactionRequest,
  provider: ChainProvider,
): Promise<bigint> {
  try {
    return await provider.estimateGas(transaction);
  } catch (error) {
    if (!isError(error, 'CALL_EXCEPTION')) throw error;
    await letCatchUp();
    return provider.estimateGas(transaction);
  }
}
