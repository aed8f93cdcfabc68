import { Interface, ZeroAddress } from 'ethers';

/** The part of a chain's provider that reads contracts. */
export interface ContractReader {
  call(request: { to: string; data: string }): Promise<string>;
}

// The same on every chain.
const MULTICALL = '0xcA11bde05977b3631167028862bE2a173976CA11';

const multicall = new Interface([
  'function aggregate3((address target, bool allowFailure, bytes callData)[] calls) payable returns ((bool success, bytes returnData)[] returnData)',
]);
const resolver = new Interface([
  'function addr(bytes32 node) view returns (address)',
  'function name(bytes32 node) view returns (string)',
]);

/** Reads one record of many names in one request. What isn't set, or can't be read, is undefined. */
export async function readResolver(
  chain: ContractReader,
  address: string,
  record: 'addr' | 'name',
  nodes: readonly string[],
): Promise<(string | undefined)[]> {
  if (nodes.length === 0) return [];
  const calls = nodes.map(node => ({
    target: address,
    allowFailure: true,
    callData: resolver.encodeFunctionData(record, [node]),
  }));
  const data = multicall.encodeFunctionData('aggregate3', [calls]);
  const answer = await chain.call({ to: MULTICALL, data });
  const [results] = multicall.decodeFunctionResult('aggregate3', answer);
  return nodes.map((_, index) => {
    const { success, returnData } = results[index];
    return success ? decode(record, returnData) : undefined;
  });
}

function decode(record: 'addr' | 'name', data: string): string | undefined {
  try {
    const value = String(resolver.decodeFunctionResult(record, data)[0]);
    return value && value !== ZeroAddress ? value : undefined;
  } catch {
    return undefined;
  }
}
