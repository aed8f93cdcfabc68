import type { FungibleToken } from 'app/holdings/tokens/FungibleToken';
import { trimMarks } from 'kits/trimMarks';

/** The tokens with a balance, hidden or not, whose name or symbol contains the keyword. */
export function listSendable(tokens: FungibleToken[], keyword: string): FungibleToken[] {
  const sought = trimMarks(keyword).toLowerCase();
  return tokens.filter(
    ({ balance, name, symbol }) =>
      Number(balance) > 0 && [name, symbol].some(text => text.toLowerCase().includes(sought)),
  );
}
