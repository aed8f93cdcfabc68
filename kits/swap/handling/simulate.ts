import { toQuantity } from 'ethers';
import type { ChainProvider } from 'kits/chains';

export interface Call {
  to: string;
  data: string;
  /** In coins. */
  value?: bigint;
}

/** What a contract has told the world during a call. */
export interface CallLog {
  address: string;
  topics: readonly string[];
}

export interface CallResult {
  status: string;
  returnData: string;
  /** Left out by some nodes where the call has failed. */
  logs: readonly CallLog[];
  error?: { data?: string };
}

/** Has the chain work out how these calls would end if the account made them, one after the other. */
export async function simulate(
  account: string,
  calls: readonly Call[],
  provider: ChainProvider,
): Promise<CallResult[]> {
  const written = calls.map(({ to, data, value = 0n }) => ({
    from: account,
    to,
    input: data,
    value: toQuantity(value),
  }));
  const request = { blockStateCalls: [{ calls: written }] };
  const [block] = await provider.send('eth_simulateV1', [request, 'latest']);
  return block.calls;
}
