import { isError } from 'ethers';
import { type ChainProvider, ChainUnavailableError } from 'kits/chains';
import { standsStill } from '../../chains/standsStill';
import { SwapError } from '../SwapError';
import type { AskWitness, DexQuote } from '../types';
import type { AllowedSwap } from './allow';
import { checkCoinPath } from './checkCoinPath';
import { tryOut } from './tryOut';

/** A node may be some blocks behind: what it objects to counts only if it still does so then. */
const CATCHES_UP_MS = 3000;

interface Nodes {
  provider: ChainProvider;
  askWitness: AskWitness;
  held: readonly string[];
}

/** Has the chain work out what the swap does. A node that hides a theft is contradicted by a second one. */
export async function tryOnAllNodes(
  quote: DexQuote,
  written: AllowedSwap,
  { provider, askWitness, held }: Nodes,
): Promise<void> {
  const look = async (node: ChainProvider) => {
    await tryOut(quote, written, node, held);
    await checkCoinPath(quote, node);
  };
  const hear = () =>
    askWitness(async witness => {
      const objection = await look(witness).then(() => undefined, toObjection);
      return { objection: objection && !(await standsStill(witness)) ? objection : undefined };
    });
  const hearWitness = async () => {
    const first = await hear();
    if (!first?.objection) return;
    await new Promise(resolve => setTimeout(resolve, CATCHES_UP_MS));
    // Its silence takes nothing back: whoever steals may have brought that about.
    const { objection } = (await hear()) ?? first;
    if (objection) throw objection;
  };
  await Promise.all([look(provider), hearWitness()]);
}

/** Of a second node only what the chain says counts: without data it comes from a node that can't or won't tell. */
function toObjection(error: unknown): Error | undefined {
  if (error instanceof ChainUnavailableError) throw error;
  const isObjection =
    error instanceof SwapError || (isError(error, 'CALL_EXCEPTION') && error.data !== null);
  return isObjection ? error : undefined;
}
