import { shortenSymbol } from 'app/amounts/shortenSymbol';
import { askRealChain } from 'app/chains/providers/askRealChain';
import { askWitness, isRefusedCall } from 'app/chains/providers/askWitness';
import { getProvider } from 'app/chains/providers/getProvider';
import { $decimals, $name } from 'app/core/api/fields';
import { type ChainProvider, ChainUnavailableError } from 'kits/chains';

/** What a token's contract says of itself. It needn't say anything. */
export interface TokenAnswer {
  decimals?: number;
  symbol?: string;
}

/** What a token calls itself, if a list has another symbol. Honest ones do that, too. Old tokens tell none. */
export function findOwnSymbol(token: TokenAnswer | undefined, symbol: string): string | undefined {
  const own = token?.symbol?.trim();
  return own && own.toUpperCase() !== symbol.trim().toUpperCase() ? shortenSymbol(own) : undefined;
}

const QUESTIONS = { decimals: '0x313ce567', symbol: '0x95d89b41' };

/** Contracts may write as much as they like. */
const LONGEST_SYMBOL = 100;

const asked = new WeakMap<ChainProvider, Map<string, Promise<TokenAnswer | undefined>>>();

/**
 * Asks tokens themselves, all in one request to each node that knows their chain: lists may err, and with other decimals
 * an amount is another. Of whom the chain says nothing yet, or its nodes say different things, there is no answer.
 */
export async function askTokens(
  chainId: number,
  addresses: readonly string[],
): Promise<ReadonlyMap<string, TokenAnswer>> {
  const ask = (node: ChainProvider) =>
    Promise.all(addresses.map(address => askToken(node, address)));
  const [answers, ...others] = await Promise.all([
    ask(getProvider({ chainId })),
    askWitness(chainId, ask),
    askRealChain(chainId, ask),
  ]);
  const agreed = new Map<string, TokenAnswer>();
  for (const [index, address] of addresses.entries()) {
    const answer = answers[index];
    if (!answer) continue;
    // The others first: the server has no hand in what they say.
    const told = [...others.flatMap(found => found?.[index] ?? []), answer];
    const decimals = new Set(told.flatMap(token => token.decimals ?? []));
    if (decimals.size > 1) continue;
    const [symbol] = told.flatMap(token => token.symbol ?? []);
    agreed.set(address, { decimals: [...decimals][0], symbol });
  }
  return agreed;
}

function askToken(node: ChainProvider, to: string): Promise<TokenAnswer | undefined> {
  const ofNode = asked.get(node) ?? new Map<string, Promise<TokenAnswer | undefined>>();
  asked.set(node, ofNode);
  const before = ofNode.get(to);
  if (before) return before;
  const reading = readToken(node, to);
  ofNode.set(to, reading);
  const forget = () => ofNode.delete(to);
  reading.then(answer => answer ?? forget(), forget);
  return reading;
}

/** Nothing when the node has no answer to it. Rejects when it is out of reach. */
async function readToken(node: ChainProvider, to: string): Promise<TokenAnswer | undefined> {
  const { AbiCoder } = await import('ethers');
  const read = async (data: string, type: string): Promise<unknown> => {
    const answer = await node.call({ to, data }).catch(error => {
      if (isRefusedCall(error)) return '0x';
      throw error;
    });
    try {
      return AbiCoder.defaultAbiCoder().decode([type], answer)[0];
    } catch {
      // Some contracts answer whatever they are asked, and old ones write their symbol in another way.
      return undefined;
    }
  };
  try {
    const [decimals, symbol] = await Promise.all([
      read(QUESTIONS.decimals, 'uint256'),
      read(QUESTIONS.symbol, 'string'),
    ]);
    return {
      decimals: $decimals.safeParse(String(decimals)).data,
      symbol: $name.safeParse(symbol).data?.slice(0, LONGEST_SYMBOL),
    };
  } catch (error) {
    if (error instanceof ChainUnavailableError) throw error;
    return undefined;
  }
}
