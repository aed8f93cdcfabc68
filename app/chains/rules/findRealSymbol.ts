import { ChainId } from 'kits/chains';
import { CHAIN_CONFIGS } from '../defaultChainConfigs';

/** Coins that have been renamed. Lists may still have the old symbol. */
const NEW_SYMBOLS: Readonly<Record<number, string | undefined>> = { [ChainId.POLYGON]: 'POL' };

/**
 * What the wallet itself knows a chain's coin as, if `symbol` is another: a list may give it the name of a cheap
 * token. Coins of test networks have many names.
 */
export function findRealSymbol(chainId: number, symbol: string): string | undefined {
  const known = CHAIN_CONFIGS.get(chainId);
  if (!known?.isMainnet) return undefined;
  const real = known.nativeToken.symbol;
  return [real, NEW_SYMBOLS[chainId]].includes(symbol.trim().toUpperCase()) ? undefined : real;
}
