import { isError, type TransactionRequest } from 'ethers';
import type { ChainProvider } from 'kits/chains';

const CATCHES_UP_MS = 3000;

/**
 * Estimates gas, which fails if the transaction would. Of several nodes behind one URL, the next one may not know the
 * approval yet that was just mined. So a refusal counts only if it is repeated three seconds later.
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
