import { findRealSymbol } from 'app/chains/rules/findRealSymbol';
import { formatAddress } from 'app/chains/rules/formatAddress';
import { toSymbol } from 'app/core/strangers/strangerTexts';
import type { TokenAnswer } from './askTokens';

interface Listed {
  chainId: number;
  /** The zero address for a chain's coin. */
  address: string;
  symbol: string;
}

/**
 * What stands as a warning below a name that a list gives to another token: honest ones do that, too. Some tokens tell no
 * symbol, and then there is nothing to warn of.
 */
export function findOwnName(
  { chainId, address, symbol }: Listed,
  token: TokenAnswer | undefined,
): string | undefined {
  if (address === NativeTokenAddress) return findRealSymbol(chainId, symbol);
  const own = token?.symbol?.trim().toUpperCase();
  if (!own || own === symbol.trim().toUpperCase()) return undefined;
  return `${toSymbol(own)} ${formatAddress(address)}`;
}
