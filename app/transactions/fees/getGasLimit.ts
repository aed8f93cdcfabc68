import { getProvider } from 'app/chains/providers/getProvider';
import { waitAtMost } from 'kits/waitAtMost';
import type { TxRequest } from '../requests/TxRequest';

const ANSWER_LIMIT_MS = 5000;

/** The gas of a plain transfer to an account without code. */
export const DEFAULT_GAS_LIMIT = '21000';

/**
 * The last estimates for plain transfers, by chain and recipient. A recipient that is a contract needs more than the
 * default.
 */
const lastLimits = new Map<string, string>();

/** The highest estimate that gets extra gas. Ethereum refuses gas limits above 16,777,216. */
const MAX_RAISED_ESTIMATE = 11_000_000n;

/**
 * Estimates the gas of a request. Rejects if the transaction would revert. If there is no estimate within five seconds,
 * or it is 0, a plain transfer gets the last one for its recipient, or the default. A contract call would fail with too
 * little gas, so it waits until the provider gives up. It also gets half as much gas again as estimated, since it may
 * need more by the time it is mined.
 */
export async function getGasLimit(chainId: number, request: TxRequest): Promise<string> {
  const estimate = async () => getProvider({ chainId }).estimateGas(request);
  const isCall = (request.data ?? '0x') !== '0x';
  if (isCall) {
    const gas = await estimate();
    return `${gas > MAX_RAISED_ESTIMATE ? gas : (gas * 3n) / 2n}`;
  }
  const transfer = `${chainId} ${request.to}`;
  const estimating = estimate().then(gas => void (gas && lastLimits.set(transfer, `${gas}`)));
  try {
    await waitAtMost(ANSWER_LIMIT_MS, estimating);
  } catch (error) {
    Log.error('getGasLimit', error);
    if ((error as { code?: unknown }).code === 'CALL_EXCEPTION') throw error;
  }
  return lastLimits.get(transfer) ?? DEFAULT_GAS_LIMIT;
}
