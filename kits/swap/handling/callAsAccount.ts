import { Interface, toQuantity } from 'ethers';
import type { ChainProvider } from 'kits/chains';
import { MULTICALL } from '../../chains/readMany';

/**
 * The account's code during the trial: it takes coins, and does everything else as Multicall3 does (a proxy as in
 * EIP-1167). So the calls come from the account itself.
 */
const CALLER = `0x36600557005b363d3d373d3d3d363d73${MULTICALL.slice(2)}5af43d82803e903d91603157fd5bf3`;

const caller = new Interface([
  'function aggregate3Value((address target, bool allowFailure, uint256 value, bytes callData)[] calls) payable returns ((bool success, bytes returnData)[] returnData)',
]);

export interface Call {
  target: string;
  callData: string;
  /** In coins. */
  value?: bigint;
}

export interface CallResult {
  success: boolean;
  returnData: string;
}

/**
 * Has the chain work out how these calls would end if the account made them, one after the other. Gives
 * nothing where a node can't tell.
 */
export async function callAsAccount(
  account: string,
  calls: readonly Call[],
  provider: ChainProvider,
) {
  const all = calls.map(({ value = 0n, ...call }) => ({ ...call, value, allowFailure: true }));
  const trial = {
    from: account,
    to: account,
    value: toQuantity(all.reduce((sum, { value }) => sum + value, 0n)),
    data: caller.encodeFunctionData('aggregate3Value', [all]),
  };
  try {
    const state = { [account]: { code: CALLER } };
    const answer = await provider.send('eth_call', [trial, 'latest', state]);
    return [...caller.decodeFunctionResult('aggregate3Value', answer)[0]];
  } catch {
    return undefined;
  }
}
