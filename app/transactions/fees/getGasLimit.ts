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
 * earlier step or too late, or the usual limit. What the chain refuses would fail with that, and so would a call of a
 * contract: it waits for a slow node as long as its provider does.
 */
export async function getGasLimit(chainId: number, request: TxRequest): Promise<string> {
  const ask = async () => `${await getProvider({ chainId }).estimateGas(request)}`;
  const isCall = (request.data ?? '0x') !== '0x';
  if (isCall) return ask();
  const transfer = `${chainId} ${request.to}`;
  const asking = ask().then(limit => void lastLimits.set(transfer, limit));
  try {
    await timeOutAsync([asking], undefined, { timeOut: ANSWER_LIMIT_MS });
  } catch (error) {
    Log.error('getGasLimit', error);
    if ((error as { code?: unknown }).code === 'CALL_EXCEPTION') throw error;
  }
  return lastLimits.get(transfer) ?? DEFAULT_GAS_LIMIT;
}
