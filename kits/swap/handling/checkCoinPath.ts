import { Contract } from 'ethers';
import type { ChainProvider } from 'kits/chains';
import { SwapError } from '../SwapError';
import type { DexQuote } from '../types';

const abi = ['function WETH9() view returns (address)'];

/**
 * Fails unless the pools for a coin begin or end with the token that the router wraps it in. With any other
 * one, the router would take that from what the account has allowed it before.
 */
export async function checkCoinPath(
  { way, params: { tokenIn, tokenOut } }: DexQuote,
  provider: ChainProvider,
): Promise<void> {
  if (way.protocol !== 'universal' || !way.pools) return;
  const { router, tokens } = way.pools;
  const ends = [tokenIn.isNative && tokens[0], tokenOut.isNative && tokens.at(-1)].filter(Boolean);
  if (ends.length === 0) return;
  const wrapped: string = await new Contract(router, abi, provider).getFunction('WETH9')();
  if (ends.every(end => end === wrapped.toLowerCase())) return;
  throw new SwapError('WRONG_QUOTE', 'The provider asks for something else than a swap');
}
