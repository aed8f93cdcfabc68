import { askRealChain } from 'app/chains/providers/askRealChain';
import { askWitness, hasWitness, isRefusedCall } from 'app/chains/providers/askWitness';
import { getCustomNetwork, getProvider } from 'app/chains/providers/getProvider';
import type { ChainProvider } from 'kits/chains';

interface Token {
  chainId: number;
  address: string;
  decimals: number;
}

const DECIMALS = '0x313ce567';
const proven = new Set<string>();

export class WrongDecimalsError extends Error {
  readonly code = 'WRONG_DECIMALS';

  constructor() {
    super('The token has other decimals');
  }
}

/**
 * Asks the token itself, once: with the decimals of a wrong list, a thousand times the amount that is shown
 * would be signed. Contracts needn't tell them. Rejects with a `WrongDecimalsError` when one that was asked names
 * others, and with another error while the network doesn't answer.
 */
export async function requireDecimals({ chainId, address, decimals }: Token): Promise<void> {
  const key = `${chainId} ${address.toLowerCase()} ${decimals}`;
  if (proven.has(key)) return;
  const read = (provider: ChainProvider) => readDecimals(provider, address);
  const answers = await Promise.all([
    read(getProvider({ chainId })).catch(cause => {
      throw new Error("The token can't be asked", { cause });
    }),
    askRealChain(chainId, read),
    askWitness(chainId, read),
  ]);
  if (answers.some(answer => answer !== undefined && answer !== BigInt(decimals))) {
    throw new WrongDecimalsError();
  }
  const [, real, witnessed] = answers;
  // A witness that was silent is asked again with the next payment. What only a node of the user's own has said doesn't
  // count once the real chain is paid on.
  const isAlone = !hasWitness(chainId) && (real !== undefined || !getCustomNetwork(chainId));
  if (witnessed !== undefined || isAlone) proven.add(key);
}

async function readDecimals(provider: ChainProvider, to: string): Promise<bigint | undefined> {
  try {
    const answer = await provider.call({ to, data: DECIMALS });
    return answer === '0x' ? undefined : BigInt(answer);
  } catch (error) {
    if (isRefusedCall(error)) return undefined;
    throw error;
  }
}
