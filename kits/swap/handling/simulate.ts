import { id, toQuantity, zeroPadValue } from 'ethers';
import { type ChainProvider, ChainUnavailableError } from 'kits/chains';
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

/**
 * Has the chain work out how these calls would end if the account made them, one after the other, and what all
 * contracts in them would log. Gives nothing where a node can't tell.
 */
export async function simulate<const Groups extends CallGroups>(
  account: string,
  groups: Groups,
  provider: ChainProvider,
): Promise<GroupResults<Groups, SimulatedCall> | undefined> {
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
    const results = block.calls.map(({ status, returnData, logs, error }: Answer) => ({
      success: BigInt(status) === 1n,
      returnData: error?.data ?? returnData,
      logs,
    }));
    return toGroups(groups, results);
  } catch (error) {
    if (error instanceof ChainUnavailableError) throw error;
    return undefined;
  }
}

const APPROVAL = id('Approval(address,address,uint256)');
/** Of ERC-777. */
const OPERATOR = id('AuthorizedOperator(address,address)');

/** By which place of a log names the owner. ERC-1155 has the operator before it. */
const GIVING: Readonly<Record<string, number>> = {
  [id('Transfer(address,address,uint256)')]: 1,
  [APPROVAL]: 1,
  [id('ApprovalForAll(address,address,bool)')]: 1,
  // Of Permit2, which many accounts let take all of a token.
  [id('Approval(address,address,address,uint160,uint48)')]: 1,
  [OPERATOR]: 2,
  [id('TransferSingle(address,address,address,uint256,uint256)')]: 2,
  [id('TransferBatch(address,address,address,uint256[],uint256[])')]: 2,
};

/** Whether a token tells by it that something of the account went away, or that somebody may take it from now on. */
export function givesAway(account: string, { topics: [event = '', ...topics] }: CallLog): boolean {
  return isFor(account, topics[(GIVING[event] ?? 0) - 1]);
}

/** Whether somebody else may take a swapped token from now on. Some tell anew what is left for the spender. */
export function letsTake(account: string, log: CallLog, spender: string | undefined): boolean {
  const [event = '', , taker] = log.topics;
  const isKnown = spender !== undefined && isFor(spender, taker);
  return [APPROVAL, OPERATOR].includes(event) && givesAway(account, log) && !isKnown;
}

const isFor = (address: string, topic: string | undefined) =>
  topic?.toLowerCase() === zeroPadValue(address, 32).toLowerCase();
