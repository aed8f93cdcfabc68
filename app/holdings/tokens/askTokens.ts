import { askWitness } from 'app/chains/providers/askWitness';
import { getProvider } from 'app/chains/providers/getProvider';
import { $decimals, $name } from 'app/core/api/fields';
import { type ChainProvider, ChainUnavailableError } from 'kits/chains';
import { readShortText } from './readShortText';

/** What a token's contract says of itself. It needn't say anything. */
export interface TokenAnswer {
  decimals?: number;
  symbol?: string;
}

const QUESTIONS = { decimals: '0x313ce567', symbol: '0x95d89b41' };

const asked = new WeakMap<ChainProvider, Map<string, Promise<TokenAnswer | undefined>>>();

/**
 * What each node that knows their chain says of these tokens, in one request to each. The first is the one that the
 * wallet goes by; the other may be silent. What a node has told once it isn't asked again.
 */
export async function askNodes(
  chainId: number,
  addresses: readonly string[],
): Promise<readonly [TokenAnswer | undefined, TokenAnswer | undefined][]> {
  const ask = (node: ChainProvider) =>
    Promise.all(addresses.map(address => askToken(node, address)));
  const [answers, witnessed] = await Promise.all([
    ask(getProvider({ chainId })),
    askWitness(chainId, ask),
  ]);
  return answers.map((answer, index) => [answer, witnessed?.[index]]);
}

/**
 * Asks tokens themselves: lists may err, and with other decimals an amount is another. Of whom the chain says nothing
 * yet, or its nodes say different things, there is no answer.
 */
export async function askTokens(
  chainId: number,
  addresses: readonly string[],
): Promise<ReadonlyMap<string, TokenAnswer>> {
  const told = await askNodes(chainId, addresses);
  const agreed = new Map<string, TokenAnswer>();
  for (const [index, address] of addresses.entries()) {
    const [answer, witnessed] = told[index] ?? [];
    if (!answer) continue;
    const decimals = witnessed?.decimals ?? answer.decimals;
    if (decimals !== (answer.decimals ?? decimals)) continue;
    // The server has no hand in what the witness says.
    agreed.set(address, { decimals, symbol: witnessed?.symbol ?? answer.symbol });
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
  // A node that is some blocks behind knows neither, and may later.
  reading.then(answer => answer?.decimals ?? answer?.symbol ?? forget(), forget);
  return reading;
}

/** Nothing when the node has no answer to it. Rejects when it is out of reach. */
async function readToken(node: ChainProvider, to: string): Promise<TokenAnswer | undefined> {
  const { AbiCoder, isError } = await import('ethers');
  const read = async (data: string, type: string): Promise<unknown> => {
    const answer = await node.call({ to, data }).catch(error => {
      if (isError(error, 'CALL_EXCEPTION')) return '0x';
      throw error;
    });
    try {
      return AbiCoder.defaultAbiCoder().decode([type], answer)[0];
    } catch {
      // Some contracts answer whatever they are asked.
      return type === 'string' ? readShortText(answer) : undefined;
    }
  };
  try {
    const [decimals, symbol] = await Promise.all([
      read(QUESTIONS.decimals, 'uint256'),
      read(QUESTIONS.symbol, 'string'),
    ]);
    return {
      decimals: $decimals.safeParse(String(decimals)).data,
      symbol: $name.safeParse(symbol).data,
    };
  } catch (error) {
    if (error instanceof ChainUnavailableError) throw error;
    return undefined;
  }
}
