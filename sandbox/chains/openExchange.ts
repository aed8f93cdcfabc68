import { Interface, parseUnits } from 'ethers';
import code from '../contracts/code.json' with { type: 'json' };
import type { Chain } from './Chain.ts';
import { DEPLOYER, planExchange } from './exchange.ts';
import type { Erc20, Exchange } from './worldMap.ts';

/** The address of `SandboxLiquidity`, which opens the pools. */
export const LIQUIDITY = '0x11901d1700000000000000000000000000000000';
const liquidity = new Interface([
  'function open(address factory, address token0, address token1, uint24 fee, int24 edge, uint160 sqrtPriceX96, uint128 liquidity)',
]);

/** The kinds of pool: fee in millionths, outermost tick, and depth relative to `Exchange.depths`. */
const POOL_KINDS = [
  { fee: 500, edge: 887_270, depth: 0.1 },
  { fee: 3_000, edge: 887_220, depth: 1 },
  { fee: 10_000, edge: 887_200, depth: 5 },
] as const;

/** Deploys the exchange's contracts on a chain, and opens its pools at the servers' prices. */
export async function openExchange(
  chain: Chain,
  { wrappedCoin, depths }: Exchange,
  send: (to: string, data: string) => Promise<void>,
): Promise<void> {
  const { factory, deployments } = planExchange(wrappedCoin);
  await Promise.all([
    chain.call('anvil_setCode', LIQUIDITY, code.SandboxLiquidity),
    // Enough coins to unwrap the wrapped coins in the pools, which were minted without a deposit.
    chain.call('anvil_setBalance', wrappedCoin, `0x${(10n ** 30n).toString(16)}`),
  ]);
  for (const deployment of deployments) await send(DEPLOYER, deployment);

  const find = (address: string) => requireToken(chain.plan.erc20s, address);
  const coin = find(wrappedCoin);
  for (const [address, dollars] of Object.entries(depths)) {
    for (const { fee, edge, depth } of POOL_KINDS) {
      const pool = planPool(coin, find(address), dollars * depth);
      const args = [factory, ...pool.tokens, fee, edge, pool.sqrtPriceX96, pool.liquidity];
      await send(LIQUIDITY, liquidity.encodeFunctionData('open', args));
    }
  }
}

/** Plans a pool with this many US dollars of each of both tokens. */
function planPool(coin: Erc20, token: Erc20, dollars: number) {
  const [first, second] = [coin, token]
    .sort((a, b) => (BigInt(a.address) < BigInt(b.address) ? -1 : 1))
    .map(it => ({ address: it.address, amount: countTokens(it, dollars) }));
  if (!first || !second) throw new Error('A pool takes two tokens');
  return {
    tokens: [first.address, second.address],
    sqrtPriceX96: takeRoot((second.amount << 192n) / first.amount),
    liquidity: takeRoot(first.amount * second.amount),
  };
}

function countTokens({ name, usdPrice, decimals }: Erc20, dollars: number): bigint {
  if (!usdPrice) throw new Error(`${name} has no price, so no pool can be opened for it`);
  return parseUnits((dollars / usdPrice).toFixed(Math.min(decimals, 6)), decimals);
}

function requireToken(erc20s: readonly Erc20[], address: string): Erc20 {
  const token = erc20s.find(it => it.address === address);
  if (!token)
    throw new Error(`The exchange has a pool for ${address}, which isn't a token of its chain`);
  return token;
}

function takeRoot(square: bigint): bigint {
  let root = square;
  for (let next = (root + 1n) / 2n; next < root; next = (root + square / root) / 2n) root = next;
  return root;
}
