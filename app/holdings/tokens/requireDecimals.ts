import { ChainUnavailableError } from 'kits/chains';
import { askNodes } from './askTokens';

interface Token {
  chainId: number;
  address: string;
  decimals: number;
}

export class WrongDecimalsError extends Error {
  readonly code = 'WRONG_DECIMALS';

  constructor() {
    super('The token has other decimals');
  }
}

/**
 * Asks the token itself: with the decimals of a wrong list, a thousand times the amount that is shown would be signed.
 * Contracts needn't tell them. Rejects with a `WrongDecimalsError` when a node names others, and with a
 * `ChainUnavailableError` while the network doesn't answer.
 */
export async function requireDecimals({ chainId, address, decimals }: Token): Promise<void> {
  const [told = []] = await askNodes(chainId, [address]);
  if (!told[0]) throw new ChainUnavailableError(chainId, 'says nothing of the token');
  if (told.some(token => (token?.decimals ?? decimals) !== decimals)) {
    throw new WrongDecimalsError();
  }
}
