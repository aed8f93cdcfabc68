import { getProvider } from 'app/chains/providers/getProvider';
import { timeOutAsync } from 'app/design-system/time/waiting';
import type { TxRequest } from '../requests/TxRequest';

const ANSWER_LIMIT_MS = 5000;

/** What a plain transfer takes. */
export const DEFAULT_GAS_LIMIT = '21000';

/** What plain transfers took when their chain told it last, by chain and recipient. Contracts take more. */
const lastLimits = new Map<string, string>();

/**
 * The gas that a request needs. While the chain doesn't tell, a plain transfer gets what it was told last, be it in an
 * earlier step or too late, or the usual limit; a call of a contract would fail with that, and so would what the chain
 * refuses: they have none. So a call waits for a slow node as long as its provider does.
 */
export async function getGasLimit(chainId: number, request: TxRequest): Promise<string> {
  const transfer = `${chainId} ${request.to}`;
  const isCall = (request.data ?? '0x') !== '0x';
  const ask = async () => {
    const estimate = await getProvider({ chainId }).estimateGas(request);
    if (estimate && !isCall) lastLimits.set(transfer, `${estimate}`);
    return estimate;
  };
  try {
    const estimate = isCall
      ? await ask()
      : await timeOutAsync([ask()], undefined, { timeOut: ANSWER_LIMIT_MS });
    if (estimate) return `${estimate}`;
    if (isCall) throw new Error("The chain doesn't tell how much gas this takes");
  } catch (error) {
    Log.error('getGasLimit', error);
    const isReverted = (error as { code?: unknown }).code === 'CALL_EXCEPTION';
    if (isCall || isReverted) throw error;
  }
  return lastLimits.get(transfer) ?? DEFAULT_GAS_LIMIT;
}
