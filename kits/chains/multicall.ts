import { Interface } from 'ethers';

/** The part of a chain's provider that reads contracts. */
export interface ContractReader {
  call(request: { to: string; data: string }): Promise<string>;
}

export interface ContractRead {
  target: string;
  callData: string;
}

const MULTICALL = '0xca11bde05977b3631167028862be2a173976ca11';
// Chains whose contracts get other addresses than everywhere else.
const ZKSYNC_CHAIN_IDS = [324, 280];
const ZKSYNC_MULTICALL = '0xf9cda624fbc7e059355ce98a31693d299facd963';

const multicall = new Interface([
  'function aggregate3((address target, bool allowFailure, bytes callData)[] calls) payable returns ((bool success, bytes returnData)[] returnData)',
]);

/** Makes many reads in one request. What a contract refuses, or has no answer to, is undefined. */
export async function readMany(
  chain: ContractReader,
  chainId: number | undefined,
  reads: readonly ContractRead[],
): Promise<(string | undefined)[]> {
  if (reads.length === 0) return [];
  const isZkSync = chainId !== undefined && ZKSYNC_CHAIN_IDS.includes(chainId);
  const calls = reads.map(read => ({ ...read, allowFailure: true }));
  const answer = await chain.call({
    to: isZkSync ? ZKSYNC_MULTICALL : MULTICALL,
    data: multicall.encodeFunctionData('aggregate3', [calls]),
  });
  const [results] = multicall.decodeFunctionResult('aggregate3', answer);
  return reads.map((_, index) => {
    const { success, returnData } = results[index];
    return success && returnData !== '0x' ? returnData : undefined;
  });
}
