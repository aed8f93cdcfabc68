/*
 * Asks ERC-20 contracts for their name, symbol and decimals and joins the answers with the plan's
 * listings. `readTokens` does this for a whole chain and puts the native coin first; `readErc20s`
 * takes any addresses. The helpers below search such descriptions, build logo URLs and look up
 * chains.
 */
import { Interface, ZeroAddress } from 'ethers';
import type { Chain } from '../../chains/Chain.ts';
import type { Listing } from '../../chains/worldMap.ts';
import { Refusal } from '../../http/answers.ts';
import type { World } from '../World.ts';

const erc20 = new Interface([
  'function name() view returns (string)',
  'function symbol() view returns (string)',
  'function decimals() view returns (uint8)',
]);

export interface TokenDescription extends Listing {
  readonly address: string;
  readonly token_standard: 'native' | 'erc20';
  readonly decimal: number;
  readonly name: string;
  readonly symbol: string;
}

/** A chain's coin and its ERC-20s, as their contracts describe them. */
export async function readTokens(chain: Chain): Promise<TokenDescription[]> {
  const { coin, erc20s } = chain.plan;
  const read = await readErc20s(
    chain,
    erc20s.map(({ address }) => address),
  );
  // The contract's answers are spread last and win over the plan's fields of the same name; fields
  // that only the plan has remain. The pairing by index needs `read` in the order of `erc20s`.
  return [
    { ...coin, address: ZeroAddress, token_standard: 'native', decimal: 18 },
    ...read.map((token, index) => ({ ...erc20s[index], ...token })),
  ];
}

/** What ERC-20 contracts say about themselves; fails when one of them is something else. */
export async function readErc20s(
  chain: Chain,
  addresses: readonly string[],
): Promise<TokenDescription[]> {
  const answers = await chain.read(
    addresses.flatMap(target =>
      ['name', 'symbol', 'decimals'].map(method => ({ target, abi: erc20, method })),
    ),
  );
  // Three answers for each address, in the order of the methods above: the second token's name,
  // symbol and decimals are answers 3, 4 and 5.
  return addresses.map((address, index) => ({
    address,
    token_standard: 'erc20',
    decimal: Number(answers[index * 3 + 2]),
    name: String(answers[index * 3]),
    symbol: String(answers[index * 3 + 1]),
  }));
}

/** Keeps what a person may mean by a few letters. */
export function searchTokens(
  tokens: readonly TokenDescription[],
  pattern: string,
): TokenDescription[] {
  // An empty pattern keeps every token.
  const wanted = pattern.toLowerCase();
  return tokens.filter(token =>
    [token.name, token.symbol, token.address].some(it => it.toLowerCase().includes(wanted)),
  );
}

export const toLogo = ({ symbol, hasNoLogo }: TokenDescription, origin: string) =>
  hasNoLogo ? null : `${origin}/images/tokens/${encodeURIComponent(symbol)}.svg`;

export function requireChain({ chains }: World, id: unknown): Chain {
  // Compared as text, so the number 2020 and the string "2020" find the same chain.
  const chain = chains.find(({ plan }) => `${plan.id}` === `${id}`);
  if (!chain) throw new Refusal(400, `The sandbox has no chain ${id}`);
  return chain;
}
