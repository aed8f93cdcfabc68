import { Interface, toQuantity } from 'ethers';
import { type ChainProvider, ChainUnavailableError, UnservedError } from 'kits/chains';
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

/** Where no code runs: what changes by it is the chain's own doing. */
export const sendCoins = (value: bigint): Call => ({
  target: '0x000000000000000000000000000000000000dead',
  callData: '0x',
  value,
});

export interface CallResult {
  success: boolean;
  returnData: string;
}

/** Calls by what they are for, in the order in which they are made. */
export type CallGroups = Readonly<Record<string, readonly Call[]>>;

type Results<Calls, Result> = { [Place in keyof Calls]: Result };

export type GroupResults<Groups extends CallGroups, Result> = {
  [Name in keyof Groups]: Results<Groups[Name], Result>;
};

/**
 * Has the chain work out how these calls would end if the account made them, one after the other. Gives
 * nothing where a node can't tell, and fails where it is only silent: it would have told.
 */
export async function callAsAccount<const Groups extends CallGroups>(
  account: string,
  groups: Groups,
  provider: ChainProvider,
): Promise<GroupResults<Groups, CallResult> | undefined> {
  const all = Object.values(groups)
    .flat()
    .map(({ value = 0n, ...call }) => ({ ...call, value, allowFailure: true }));
  const trial = {
    from: account,
    to: account,
    value: toQuantity(all.reduce((sum, { value }) => sum + value, 0n)),
    data: caller.encodeFunctionData('aggregate3Value', [all]),
  };
  try {
    const state = { [account]: { code: CALLER } };
    const answer = await provider.send('eth_call', [trial, 'latest', state]);
    return toGroups(groups, [...caller.decodeFunctionResult('aggregate3Value', answer)[0]]);
  } catch (error) {
    if (error instanceof ChainUnavailableError && !(error instanceof UnservedError)) throw error;
    return undefined;
  }
}

/** Gives the results the names of their calls. */
export function toGroups<Groups extends CallGroups, Result>(
  groups: Groups,
  results: readonly Result[],
): GroupResults<Groups, Result> {
  let end = 0;
  const named = Object.entries(groups).map(([name, calls]) => {
    const start = end;
    end += calls.length;
    return [name, results.slice(start, end)];
  });
  if (results.length !== end) throw new Error('Not every call was answered');
  return Object.fromEntries(named);
}
