/*
 * Turns a swap question into one quote per provider by asking the chain's quoter contract. The
 * route checks the question and finds both tokens, then askProviders picks the path, askPools
 * prices it for each provider, and limit, tellFee and tellWay fill in the rest. Swaps between the
 * coin and its wrapped form skip the pools. A provider whose pools can't serve the trade drops
 * out, and if no quote remains the answer is a 404.
 */
import { randomUUID } from 'node:crypto';
import { formatUnits, Interface, isAddress, ZeroAddress } from 'ethers';
import { z } from 'zod';
import {
  encodePath,
  type RouterSwap,
  reverse,
  writeRouterCall,
} from '../../../kits/swap/protocols/writeRouterCall.ts';
import type { Chain } from '../../chains/Chain.ts';
import { planExchange, quoterAbi } from '../../chains/exchange.ts';
import { json, readAs } from '../../http/answers.ts';
import type { Routes } from '../../http/routes.ts';
import type { World } from '../World.ts';
import { listTokens, requireChain, type TokenDescription, toLogo } from './listTokens.ts';

const $address = z.string().refine(text => isAddress(text));

/**
 * The amount is in the smallest unit of token_in for exactIn and of token_out for exactOut. Its
 * pattern refuses zero, signs, fractions and leading zeros. The slippage is in hundredths of a
 * percent, so 10000 is 100%.
 */
const $question = z.object({
  chain_id: z.number(),
  account: $address,
  direction: z.enum(['exactIn', 'exactOut']),
  amount: z.string().regex(/^[1-9]\d*$/),
  token_in: $address,
  token_out: $address,
  slippage_bps: z.int().min(0).max(10_000),
});

type Question = z.infer<typeof $question>;
type Path = RouterSwap['path'];

/** Each provider uses the pools of one fee, so the best provider depends on the amount. */
const PROVIDERS = [
  {
    id: 'sluice',
    poolFee: 3_000,
    isWrittenByWallet: true,
    shares: { protocol: 5, development: 1 },
  },
  { id: 'kyberswap', poolFee: 500, isWrittenByWallet: false, shares: { protocol: 1 } },
  { id: 'relay', poolFee: 10_000, isWrittenByWallet: false, shares: {} },
];

type Provider = (typeof PROVIDERS)[number];

/**
 * Seconds from the quote to the deadline of its swap, 1200 in all.
 */
const VALID_S = 20 * 60;
/** Added to the gas that the pools use: for the transaction itself, the allowance check and the native coin. */
const BASE_GAS = 90_000;
/**
 * Used as it stands for wrapping and unwrapping, where no pool reports its gas.
 */
const WRAP_GAS = '50000';

const quoter = new Interface(quoterAbi);

/** Swap quotes from the chain's pools, one per provider. */
export function swapQuoteRoutes(world: World): Routes {
  return {
    'POST /proxy/v3/public/swap/quotes': async request => {
      const question = readAs($question, request);
      const chain = requireChain(world, question.chain_id);
      const { coin, exchange } = chain.plan;
      const tokens = listTokens(chain);
      const find = (address: string) =>
        tokens.find(token => token.address.toLowerCase() === address.toLowerCase());
      const tokenIn = find(question.token_in);
      const tokenOut = find(question.token_out);

      // A chain without an exchange, an unknown token and a token swapped for itself all give an
      // empty list, and so the same 404 as a trade that no pool can serve. Comparing the objects
      // is enough, because both come from the same list.
      const quotes =
        exchange && tokenIn && tokenOut && tokenIn !== tokenOut
          ? await askProviders(
              chain,
              exchange.wrappedCoin,
              question,
              tokenIn,
              tokenOut,
              request.origin,
            )
          : [];
      if (quotes.length === 0) {
        return json({ code: 'ROUTE_NOT_FOUND', message: 'No provider swaps these tokens' }, 404);
      }
      return json({ data: { coin: { symbol: coin.symbol, price_usd: coin.usdPrice }, quotes } });
    },
  };
}

async function askProviders(
  chain: Chain,
  wrappedCoin: string,
  question: Question,
  tokenIn: TokenDescription,
  tokenOut: TokenDescription,
  origin: string,
) {
  // The price impact is the share of the dollar value that is lost: 100 in and 98 out give 0.02.
  // It is null if the input has no dollar value, which also avoids a division by zero.
  const describe = (amountIn: bigint, amountOut: bigint) => {
    const inUsd = toDollars(tokenIn, amountIn);
    const outUsd = toDollars(tokenOut, amountOut);
    return {
      quote_id: randomUUID(),
      amount_in: `${amountIn}`,
      amount_out: `${amountOut}`,
      amount_in_usd: inUsd,
      amount_out_usd: outUsd,
      price_impact: inUsd > 0 ? 1 - outUsd / inUsd : null,
      logo_uri: toLogo(tokenOut, origin),
    };
  };

  // Pools hold the wrapped coin, not the native one, so the zero address is replaced for the path.
  // The tokens themselves stay as they were, because the checks for paysCoin and wantsCoin still
  // need the zero address.
  const [start, end] = [tokenIn, tokenOut].map(({ address }) =>
    address === ZeroAddress ? wrappedCoin : address,
  ) as [string, string];
  // The two tokens differ, so equal ends mean that one is the native coin and the other its
  // wrapped form. These trade one to one, without a pool or a fee.
  if (start === end) {
    const amount = BigInt(question.amount);
    const provider = tokenIn.address === ZeroAddress ? 'wrap' : 'unwrap';
    const way = { protocol: 'universal' };
    return [{ ...describe(amount, amount), provider, pair_id: provider, gas: WRAP_GAS, way }];
  }

  // Every token has its pools with the wrapped coin only.
  const tokens = [start, end].includes(wrappedCoin) ? [start, end] : [start, wrappedCoin, end];
  const { router, quoter: to } = planExchange(wrappedCoin);
  // The providers are asked at the same time. Each returns a list of one quote or none, which lets
  // flat drop the missing ones while the rest keep the order of PROVIDERS.
  const offers = PROVIDERS.map(async provider => {
    // One fee for each step between neighbouring tokens: three tokens need two pools and so two
    // fees.
    const path = { tokens, fees: tokens.slice(1).map(() => provider.poolFee) };
    const trade = await askPools(chain, to, question, path);
    if (!trade) return [];
    const { amountIn, amountOut, gas } = trade;
    // The amounts here are the limits for the router, while the quote itself shows the expected
    // amounts.
    const swap = {
      path,
      direction: question.direction,
      ...limit(question, amountIn, amountOut),
      recipient: question.account,
      deadline: Math.floor(Date.now() / 1000) + VALID_S,
      paysCoin: tokenIn.address === ZeroAddress,
      wantsCoin: tokenOut.address === ZeroAddress,
    };
    return [
      {
        ...describe(amountIn, amountOut),
        provider: provider.id,
        pair_id: [provider.id, ...tokens].join('-'),
        gas: `${gas + BASE_GAS}`,
        fee: tellFee(provider, toDollars(tokenIn, amountIn), path.fees.length),
        way: tellWay(provider, swap, router),
      },
    ];
  });
  return (await Promise.all(offers)).flat();
}

/** Quotes a trade with the pools. Returns `undefined` if a pool is missing or too small. */
async function askPools(chain: Chain, to: string, { direction, amount }: Question, path: Path) {
  const isExactIn = direction === 'exactIn';
  const method = isExactIn ? 'quoteExactInput' : 'quoteExactOutput';
  // For an exact output the quoter walks the path from the last token back to the first, so the
  // path is reversed before it is encoded.
  const data = quoter.encodeFunctionData(method, [
    encodePath(isExactIn ? path : reverse(path)),
    amount,
  ]);
  // Any failure of the call, such as a revert for a missing pool, becomes undefined. Without this,
  // one provider's failure would reject Promise.all and lose the quotes of the others.
  const answer = await chain.call('eth_call', { to, data }, 'latest').catch(() => undefined);
  if (!answer) return undefined;
  // The first value is the amount that the question left open: the output for exactIn, the input
  // for exactOut. The fourth is the gas estimate.
  const [other, , , gas] = quoter.decodeFunctionResult(method, `${answer}`);
  return {
    amountIn: isExactIn ? BigInt(amount) : (other as bigint),
    amountOut: isExactIn ? (other as bigint) : BigInt(amount),
    gas: Number(gas),
  };
}

/** Both amounts, the one that isn't exact at the worst price that the user accepts. */
function limit({ direction, slippage_bps }: Question, amountIn: bigint, amountOut: bigint) {
  // With 50 bps, an expected output of 1000 becomes at least 995, and an expected input of 1000
  // becomes at most 1005. The division rounds down.
  const bps = BigInt(slippage_bps);
  return direction === 'exactIn'
    ? { amountIn, amountOut: (amountOut * (10_000n - bps)) / 10_000n }
    : { amountIn: (amountIn * (10_000n + bps)) / 10_000n, amountOut };
}

/** Returns either the pools, from which the wallet builds the transaction itself, or the finished transaction. */
function tellWay({ isWrittenByWallet }: Provider, swap: RouterSwap, router: string) {
  if (isWrittenByWallet) return { protocol: 'universal', pools: { router, ...swap.path } };
  // The value comes from the limited amounts, so with exactOut it covers the highest input that
  // the user accepts, not just the expected one.
  const transaction = {
    to: router,
    data: writeRouterCall(swap),
    value: `${swap.paysCoin ? swap.amountIn : 0n}`,
    spender: router,
  };
  return { protocol: 'proxy', transaction };
}

function tellFee({ poolFee, shares }: Provider, dollars: number, pools: number) {
  // Each pool takes its fee from what the previous one left, so fees compound. With 100 dollars
  // and two pools of 3000, the total is 100 * (1 - 0.997 ** 2), about 0.599 dollars.
  const total = dollars * (1 - (1 - poolFee / 1_000_000) ** pools);
  const parts = Object.entries(shares);
  // Shares are relative weights: 5 and 1 split the total into five sixths and one sixth. Without
  // shares this is 0, but then there are no parts to divide either.
  const all = parts.reduce((sum, [, share]) => sum + share, 0);
  return {
    total_usd: total,
    allocation: parts.map(([type, share]) => ({ type, amount_usd: (total * share) / all })),
  };
}

const toDollars = ({ usdPrice = 0, decimal }: TokenDescription, units: bigint): number =>
  Number(formatUnits(units, decimal)) * usdPrice;
