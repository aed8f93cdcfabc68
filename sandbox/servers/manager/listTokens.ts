import { ZeroAddress } from 'ethers';
import type { Chain } from '../../chains/Chain.ts';
import type { Listing } from '../../chains/worldMap.ts';
import { Refusal } from '../../http/answers.ts';
import type { World } from '../World.ts';

export interface TokenDescription extends Listing {
  readonly address: string;
  readonly token_standard: 'native' | 'erc20';
  readonly decimal: number;
  readonly name: string;
  readonly symbol: string;
}

/** A chain's native coin and its ERC-20s. They come from the plan, so they stay listed if a contract breaks. */
export function listTokens({ plan: { coin, erc20s } }: Chain): TokenDescription[] {
  return [
    { ...coin, address: ZeroAddress, token_standard: 'native', decimal: 18 },
    ...erc20s.map(token => ({
      ...token,
      token_standard: 'erc20' as const,
      decimal: token.decimals,
    })),
  ];
}

/** Finds the tokens whose name, symbol or address contains the text. */
export function searchTokens(
  tokens: readonly TokenDescription[],
  pattern: string,
): TokenDescription[] {
  const wanted = pattern.toLowerCase();
  return tokens.filter(token =>
    [token.name, token.symbol, token.address].some(it => it.toLowerCase().includes(wanted)),
  );
}

export const toLogo = ({ symbol, hasNoLogo }: TokenDescription, origin: string) =>
  hasNoLogo ? null : `${origin}/images/tokens/${encodeURIComponent(symbol)}.svg`;

export function requireChain({ chains }: World, id: unknown): Chain {
  const chain = chains.find(({ plan }) => `${plan.id}` === `${id}`);
  if (!chain) throw new Refusal(400, `The sandbox has no chain ${id}`);
  return chain;
}
