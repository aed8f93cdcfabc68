import { isError } from 'ethers';
import { type ChainProvider, ChainUnavailableError } from 'kits/chains';
import { standsStill } from '../../chains/standsStill';
import type { WrittenSwap } from '../protocols/Protocol';
import { SwapError } from '../SwapError';
import type { AskWitness, DexQuote } from '../types';
import { readAllowance } from './allow';
import { checkCoinPath } from './checkCoinPath';
import { letCatchUp } from './nodesBehind';
import { tryOut } from './tryOut';

interface Nodes {
  provider: ChainProvider;
  askWitness: AskWitness;
  held: readonly string[];
}

/**
 * Has the chain work out what the swap does. A node that hides a theft is contradicted by a second one. Gives what the
 * spender may take already.
 */
export async function tryOnAllNodes(
  quote: DexQuote,
  written: WrittenSwap,
  { provider, askWitness, held }: Nodes,
): Promise<bigint> {
  const { maximumAmountIn, params } = quote;
  const look = async (node: ChainProvider) => {
    // Of each node: one that denies an old allowance would hide from the other who takes all of it.
    const allowed = await readAllowance(maximumAmountIn, written, params.account, node);
    await tryOut(quote, { ...written, allowed }, node, held);
    await checkCoinPath(quote, node);
    return allowed;
  };
  const hear = () =>
    askWitness(async witness => {
      const objection = await look(witness).then(() => undefined, toObjection);
      return { objection: objection && !(await standsStill(witness)) ? objection : undefined };
    });
  const hearWitness = async () => {
    const first = await hear();
    if (!first?.objection) return undefined;
    await letCatchUp();
    // Its silence takes nothing back: whoever steals may have brought that about.
    const { objection } = (await hear()) ?? first;
    if (objection instanceof SwapError) throw objection;
    return objection;
  };
  // Where the first node refuses the swap, too, its reason is told.
  const [allowed, refusal] = await Promise.all([look(provider), hearWitness()]);
  if (!refusal) return allowed;
  throw new SwapError(
    'NODES_DISAGREE',
    "The network's nodes disagree about it. Try again in a minute. Nothing was swapped.",
    { cause: refusal },
  );
}

/** Of a second node only what the chain says counts: without data it comes from a node that can't or won't tell. */
function toObjection(error: unknown): Error | undefined {
  if (error instanceof ChainUnavailableError) throw error;
  const isObjection =
    error instanceof SwapError || (isError(error, 'CALL_EXCEPTION') && error.data !== null);
  return isObjection ? error : undefined;
}
