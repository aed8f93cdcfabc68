import { Interface, type Result } from 'ethers';

/** The part of a chain's provider that reads contracts. */
export interface ContractReader {
  call(request: { to: string; data: string }): Promise<string>;
}

export interface ContractRead {
  target: string;
  abi: Interface;
  /** With its arguments' types when the contract has several of that name. */
  method: string;
  args?: readonly unknown[];
}

const MULTICALL = '0xca11bde05977b3631167028862be2a173976ca11';
// Chains whose contracts get other addresses than everywhere else.
const ZKSYNC_CHAIN_IDS = [324, 280];
const ZKSYNC_MULTICALL = '0xf9cda624fbc7e059355ce98a31693d299facd963';

const multicall = new Interface([
  'function aggregate3((address target, bool allowFailure, bytes callData)[] calls) payable returns ((bool success, bytes returnData)[] returnData)',
]);

/** Makes many reads in one request. What a contract refuses, or answers with nonsense, is undefined. */
export async function readMany(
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
  const answer = await chain.call({
    to: ZKSYNC_CHAIN_IDS.includes(chainId) ? ZKSYNC_MULTICALL : MULTICALL,
    data: multicall.encodeFunctionData('aggregate3', [calls]),
  });
  const [results] = multicall.decodeFunctionResult('aggregate3', answer);
  return reads.map((read, index) => decode(read, results[index]));
}

function decode({ abi, method }: ContractRead, result: Result): unknown {
  try {
    return result.success ? abi.decodeFunctionResult(method, result.returnData)[0] : undefined;
  } catch {
    return undefined;
  }
}
