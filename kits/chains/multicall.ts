import { Interface, isError, type Result } from 'ethers';
import { ChainUnavailableError } from './ChainUnavailableError';

/** The part of a chain's provider that reads contracts. */
export interface ContractReader {
  call(request: { to: string; data: string }): Promise<string>;
}

export interface ContractRead {
  target: string;
  abi: Interface;
  /** With the types of its arguments if the name is overloaded, such as "transfer(address)". */
  method: string;
  args?: readonly unknown[];
}

export const MULTICALL = '0xca11bde05977b3631167028862be2a173976ca11';
// zkSync chains compute contract addresses in their own way, so Multicall3 has another address there.
const ZKSYNC_CHAIN_IDS = [324, 280];
const ZKSYNC_MULTICALL = '0xf9cda624fbc7e059355ce98a31693d299facd963';

const multicall3 = new Interface([
  'function aggregate3((address target, bool allowFailure, bytes callData)[] calls) payable returns ((bool success, bytes returnData)[] returnData)',
]);

/**
 * Calls many contracts in one request, through Multicall3. Calls that revert or return invalid data result in
 * `undefined`.
 */
export async function multicall(
  chain: ContractReader,
  chainId: number,
  reads: readonly ContractRead[],
): Promise<unknown[]> {
  if (reads.length === 0) return [];
  const calls = reads.map(({ target, abi, method, args }) => ({
    target,
    allowFailure: true,
    callData: abi.encodeFunctionData(method, args),
  }));
  const to = ZKSYNC_CHAIN_IDS.includes(chainId) ? ZKSYNC_MULTICALL : MULTICALL;
  const fetchPart = async (part: typeof calls): Promise<Result[]> => {
    const data = multicall3.encodeFunctionData('aggregate3', [part]);
    const answer = await chain.call({ to, data });
    return [...multicall3.decodeFunctionResult('aggregate3', answer)[0]];
  };
  const results = await fetchInParts(fetchPart, calls, { halvings: MOST_HALVINGS });
  return reads.map((read, index) => decode(read, results[index]));
}

/** Enough to isolate two failing contracts among a hundred, wherever they are, with two calls to each. */
const MOST_HALVINGS = 24;

/**
 * If one contract returns megabytes, the node refuses the whole multicall. A refused multicall is repeated in halves,
 * so that the other contracts are read. Rejects if all parts fail.
 */
async function fetchInParts<Call>(
  fetchPart: (calls: Call[]) => Promise<Result[]>,
  calls: Call[],
  left: { halvings: number },
): Promise<(Result | undefined)[]> {
  try {
    return await fetchPart(calls);
  } catch (error) {
    // Halves don't help if the node doesn't respond, or if the chain has no Multicall3 contract.
    const isForAll = error instanceof ChainUnavailableError || isError(error, 'BAD_DATA');
    if (isForAll || calls.length === 1 || left.halvings === 0) throw error;
    left.halvings -= 1;
    const middle = Math.ceil(calls.length / 2);
    const halves = [calls.slice(0, middle), calls.slice(middle)];
    const answers = await Promise.allSettled(
      halves.map(half => fetchInParts(fetchPart, half, left)),
    );
    if (answers.every(({ status }) => status === 'rejected')) throw error;
    return answers.flatMap((answer, index) =>
      answer.status === 'fulfilled' ? answer.value : (halves[index] ?? []).map(() => undefined),
    );
  }
}

function decode({ abi, method }: ContractRead, result: Result | undefined): unknown {
  try {
    return result?.success ? abi.decodeFunctionResult(method, result.returnData)[0] : undefined;
  } catch {
    return undefined;
  }
}
