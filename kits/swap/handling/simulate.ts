import { toQuantity } from 'ethers';
import type { ChainProvider } from 'kits/chains';

export interface Call {
  to: string;
  data: string;
  /** The native coins to send, in wei. */
  value?: bigint;
}

/** An event that a contract logged during a call. */
export interface CallLog {
  address: string;
  topics: readonly string[];
}

export interface CallResult {
  status: string;
  returnData: string;
  /** Some nodes omit the logs of a failed call. */
  logs: readonly CallLog[];
  error?: { data?: string };
}

/**
 * Simulates calls by the account on the latest block, one after the other. Each sees the effects of those before it.
 */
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
