import { id, ZeroHash, zeroPadValue } from 'ethers';
import type { ChainProvider } from 'kits/chains';
import { type CallLog, type SimulatedCall, simulate, type UNSERVED } from './simulate';
import type { Trial, TriedSwap } from './Trial';

const TRANSFER = id('Transfer(address,address,uint256)');
const APPROVAL = id('Approval(address,address,uint256)');
/** Of ERC-777. */
const OPERATOR = id('AuthorizedOperator(address,address)');

/** By which place of a log names the owner. ERC-1155 has the operator before it. */
const GIVING: Readonly<Record<string, number>> = {
  [TRANSFER]: 1,
  [APPROVAL]: 1,
  [id('ApprovalForAll(address,address,bool)')]: 1,
  // Of Permit2, which many accounts let take all of a token.
  [id('Approval(address,address,address,uint160,uint48)')]: 1,
  [OPERATOR]: 2,
  [id('TransferSingle(address,address,address,uint256,uint256)')]: 2,
  [id('TransferBatch(address,address,address,uint256[],uint256[])')]: 2,
};

/** For nodes that tell what a swap would log. Of others it gives what `simulate` does. */
export async function tryByLogs(
  swap: TriedSwap,
  provider: ChainProvider,
): Promise<Trial | typeof UNSERVED | undefined> {
  const trial = await simulate(swap.account, swap.calls, provider);
  return trial && { ...trial, takesOthers: await takesOthers(trial.swap[0], swap, provider) };
}

async function takesOthers(
  { logs }: SimulatedCall,
  swap: TriedSwap,
  provider: ChainProvider,
): Promise<boolean> {
  const { account, tokens, sellsCoin, transfer } = swap;
  const isSwapped = ({ address }: CallLog) => tokens.includes(address.toLowerCase());
  if (logs.some(log => isSwapped(log) && letsTake(log, swap))) return true;
  const listTaken = (told: readonly CallLog[]) =>
    told.filter(log => !isSwapped(log) && givesAway(account, log));
  const taken = listTaken(logs);
  // A few tokens have pieces beside them, which are burnt whoever gets the token. And some chains log what happens to
  // their coin, as if it were a token.
  const maySayMore = sellsCoin ? isMoved : isBurnt;
  if (taken.length === 0 || !taken.every(maySayMore)) return taken.length > 0;
  const moved = await simulate(account, { transfer: [transfer] }, provider);
  const usual = listTaken(moved?.transfer[0].logs ?? []).filter(maySayMore);
  return taken.some(({ address }) => !usual.some(log => log.address === address));
}

/** Whether a token tells by it that something of the account went away, or that somebody may take it from now on. */
const givesAway = (account: string, { topics: [event = '', ...topics] }: CallLog): boolean =>
  isFor(account, topics[(GIVING[event] ?? 0) - 1]);

/** Whether somebody else may take a swapped token from now on. Some tell anew what is left for the spender. */
function letsTake(log: CallLog, { account, tokens: [sold], spender }: TriedSwap): boolean {
  const [event = '', , taker] = log.topics;
  const isSold = log.address.toLowerCase() === sold;
  const isKnown = isSold && spender !== undefined && isFor(spender, taker);
  return [APPROVAL, OPERATOR].includes(event) && givesAway(account, log) && !isKnown;
}

const isMoved = ({ topics: [event] }: CallLog): boolean => event === TRANSFER;

const isBurnt = (log: CallLog): boolean => isMoved(log) && log.topics[2] === ZeroHash;

const isFor = (address: string, topic: string | undefined) =>
  topic?.toLowerCase() === zeroPadValue(address, 32).toLowerCase();
