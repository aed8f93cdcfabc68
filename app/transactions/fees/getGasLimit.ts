import { getProvider } from 'app/chains/providers/getProvider';
import { timeOutAsync } from 'app/design-system/time/waiting';
import type { TxRequest } from '../requests/TxRequest';

const ANSWER_LIMIT_MS = 5000;

/** What a plain transfer takes. */
export const DEFAULT_GAS_LIMIT = '21000';

/**
 * The gas that a request needs. While the chain doesn't tell, a plain transfer gets what it was told last, or the
 * usual limit; a call of a contract would fail with that, and so would what the chain refuses: they have none.
 */
export async function getGasLimit(
  chainId: number,
  request: TxRequest,
  last = DEFAULT_GAS_LIMIT,
): Promise<string> {
  try {
    const asked = getProvider({ chainId }).estimateGas(request);
    const estimate = await timeOutAsync([asked], undefined, { timeOut: ANSWER_LIMIT_MS });
    if (estimate) return `${estimate}`;
    if (request.data) throw new Error("The chain doesn't tell how much gas this takes");
  } catch (error) {
    Log.error('getGasLimit', error);
    const isReverted = (error as { code?: unknown }).code === 'CALL_EXCEPTION';
    if (request.data || isReverted) throw error;
  }
  return last;
}
