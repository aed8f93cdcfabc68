import type { ChainProvider } from 'kits/chains';
import { SwapError } from '../SwapError';
import { callAsAccount } from './callAsAccount';
import { simulate, UNSERVED } from './simulate';
import type { Trial, TriedSwap } from './Trial';
import { tryByBalances } from './tryByBalances';
import { tryByLogs } from './tryByLogs';

/** Gives nothing where a node tries nothing out, and fails where it only doesn't try this swap. */
export async function runTrial(
  swap: TriedSwap,
  provider: ChainProvider,
): Promise<Trial | undefined> {
  const { account, calls } = swap;
  const [{ value }] = calls.swap;
  const harmless = { ...calls, swap: [{ target: account, callData: '0x', value }] } as const;

  let trial = await tryByLogs(swap, provider);
  // What the swap calls can bring down the whole trial, and by balances less is seen.
  if (!trial && trial !== UNSERVED && (await simulate(account, harmless, provider))) {
    // The node may have been too busy for a moment.
    trial = await tryByLogs(swap, provider);
    if (!trial) throw untried();
  }
  trial ??= await tryByBalances(swap, provider);
  if (trial) return trial;
  // The swap itself may have brought that about: some firewalls stop what is long.
  const served = await Promise.all(
    [simulate, callAsAccount].map(run => run(account, harmless, provider)),
  );
  if (served.some(Boolean)) throw untried();
  return undefined;
}

const untried = () => new SwapError('REFUSED', "The swap can't be tried out. Nothing was swapped.");
