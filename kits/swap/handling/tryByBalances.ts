import type { ChainProvider } from 'kits/chains';
import { erc20 } from '../erc20';
import { type CallResult, callAsAccount, sendCoins } from './callAsAccount';
import type { Trial, TriedSwap } from './Trial';

/** For nodes that tell no logs: looks whether the account has less of another token after the swap. */
export async function tryByBalances(
  { account, calls, tokens, ...swap }: TriedSwap,
  provider: ChainProvider,
): Promise<Trial | undefined> {
  const held = swap.held.filter(address => !tokens.includes(address));
  const callData = erc20.encodeFunctionData('balanceOf', [account]);
  const run = async (some: readonly string[]): Promise<Trial | undefined> => {
    const balances = some.map(target => ({ target, callData }));
    const groups = { heldBefore: balances, ...calls, heldAfter: balances };
    const results = await callAsAccount(account, groups, provider);
    if (!results) return undefined;
    const taken = listFallen(some, results);
    return { ...results, takesOthers: taken.length > 0 && !(await areCoins(taken)) };
  };
  /** Some chains' coin is a token, too, and that has gone with it. */
  const areCoins = async (taken: readonly string[]) => {
    const { value = 0n } = calls.swap[0];
    if (value === 0n) return false;
    const balances = taken.map(target => ({ target, callData }));
    const groups = { heldBefore: balances, sent: [sendCoins(value)], heldAfter: balances };
    const results = await callAsAccount(account, groups, provider);
    return results !== undefined && listFallen(taken, results).length === taken.length;
  };
  const isWhole = (trial: Trial | undefined) =>
    trial !== undefined &&
    [trial.pairBefore, trial.swap, trial.pairAfter, trial.allowedAfter]
      .flat()
      .every(it => it.success);

  // One bad token can use up all gas, and anybody can give an account one. Then those before it are looked at, which
  // are worth more.
  const whole = await run(held);
  if (held.length === 0 || isWhole(whole)) return whole;
  let trial = await run([]);
  if (!isWhole(trial)) return trial;
  let good = 0;
  let bad = held.length;
  while (bad - good > 1) {
    const middle = Math.floor((good + bad) / 2);
    const next = await run(held.slice(0, middle));
    if (isWhole(next)) {
      trial = next;
      good = middle;
    } else {
      bad = middle;
    }
  }
  return trial;
}

interface HeldResults {
  heldBefore: readonly CallResult[];
  heldAfter: readonly CallResult[];
}

const listFallen = (tokens: readonly string[], { heldBefore, heldAfter }: HeldResults) =>
  tokens.filter((_, index) => hasFallen(heldBefore[index], heldAfter[index]));

/** A token that doesn't tell both its balances proves nothing. */
function hasFallen(before: CallResult | undefined, after: CallResult | undefined): boolean {
  const [had, has] = [before, after].map(result =>
    result?.success && result.returnData.length === 66 ? BigInt(result.returnData) : undefined,
  );
  return had !== undefined && has !== undefined && has < had;
}
