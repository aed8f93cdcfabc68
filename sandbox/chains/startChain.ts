/*
 * Takes a plan to a running chain: `startAnvil` supplies the URL, `settleChain` fills the chain,
 * and `keepStart` comes last, when the contents are complete.
 */
import { Chain } from './Chain.ts';
import type { Lifeline } from './Lifeline.ts';
import { settleChain } from './settleChain.ts';
import { startAnvil } from './startAnvil.ts';
import type { ChainPlan } from './worldMap.ts';

/** Starts a chain that holds what its plan says. */
export async function startChain(
  plan: ChainPlan,
  sandboxUrl: string,
  lifeline: Lifeline,
): Promise<Chain> {
  const chain = new Chain(plan, await startAnvil(plan.id, lifeline));
  await settleChain(chain, sandboxUrl);
  await chain.keepStart();
  return chain;
}
