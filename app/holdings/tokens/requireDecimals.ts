import { askWitness } from 'app/chains/providers/askWitness';
import { getCustomNetwork, getProvider, getProviderOn } from 'app/chains/providers/getProvider';
import { getDefaultChainConfig } from 'app/chains/state/readChains';
import { timeOutAsync } from 'app/design-system/time/waiting';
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
 * would be signed. Contracts needn't tell them. Rejects when one that was asked names others.
 */
export async function requireDecimals({ chainId, address, decimals }: Token): Promise<void> {
  const key = `${chainId} ${address.toLowerCase()} ${decimals}`;
  if (proven.has(key)) return;
  const read = (provider: ChainProvider) => readDecimals(provider, address);
  const answers = await Promise.all([
    read(getProvider({ chainId })),
    getCustomNetwork(chainId) && getDefaultChainConfig(chainId) && askRealChain(chainId, read),
    askWitness(chainId, read),
  ]);
  if (answers.some(answer => answer !== undefined && answer !== BigInt(decimals))) {
    throw new WrongDecimalsError();
  }
  proven.add(key);
}

async function readDecimals(provider: ChainProvider, to: string): Promise<bigint | undefined> {
  try {
    const answer = await provider.call({ to, data: DECIMALS });
    return answer === '0x' ? undefined : BigInt(answer);
  } catch (error) {
    if ((error as { code?: unknown }).code === 'CALL_EXCEPTION') return undefined;
    throw error;
  }
}

/**
 * A node that the user added may lie, and the real chain takes what is signed. Its silence is no objection, and
 * isn't waited for.
 */
async function askRealChain(
  chainId: number,
  read: (provider: ChainProvider) => Promise<bigint | undefined>,
): Promise<bigint | undefined> {
  try {
    const reading = read(getProviderOn(undefined, chainId));
    return await timeOutAsync([reading], undefined, { timeOut: 5000 });
  } catch {
    return undefined;
  }
}
