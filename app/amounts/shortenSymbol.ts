const LONGEST_SYMBOL = 8;

/** Whoever makes a token chooses its symbol, and its length. */
export const shortenSymbol = (symbol: string): string =>
  symbol.length > LONGEST_SYMBOL
    ? `${symbol.slice(0, LONGEST_SYMBOL).toUpperCase()}...`
    : symbol.toUpperCase();
