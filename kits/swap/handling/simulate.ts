import { toQuantity } from 'ethers';
import { type ChainProvider, ChainUnavailableError, UnservedError } from 'kits/chains';
import { type CallGroups, type CallResult, type GroupResults, toGroups } from './callAsAccount';

/** What a contract has told the world during a call. */
export interface CallLog {
  address: string;
  topics: readonly string[];
}

export interface SimulatedCall extends CallResult {
  logs: readonly CallLog[];
}

interface Answer {
  status: string;
  returnData: string;
  logs: CallLog[];
  error?: { data?: string };
}

/** Said by a node that simulates nothing. Another one behind the same address may do it. */
export const UNSERVED = null;

/**
 * Has the chain work out how these calls would end if the account made them, one after the other, and what all
 * contracts in them would log. Gives nothing where that fails.
 */
export async function simulate<const Groups extends CallGroups>(
  account: string,
  groups: Groups,
  provider: ChainProvider,
): Promise<GroupResults<Groups, SimulatedCall> | typeof UNSERVED | undefined> {
  const calls = Object.values(groups)
    .flat()
    .map(({ target, callData, value = 0n }) => ({
      from: account,
      to: target,
      input: callData,
      value: toQuantity(value),
    }));
  try {
    const request = { blockStateCalls: [{ calls }] };
    const [block] = await provider.send('eth_simulateV1', [request, 'latest']);
    const results = block.calls.map(({ status, returnData, logs, error }: Answer) => {
      const success = BigInt(status) === 1n;
      // What fails leaves no logs, and some nodes then have no list of them.
      return { success, returnData: error?.data ?? returnData, logs: success ? logs : [] };
    });
    return toGroups(groups, results);
  } catch (error) {
    if (error instanceof UnservedError) return UNSERVED;
    if (error instanceof ChainUnavailableError) throw error;
    return undefined;
  }
}
