import type { FungibleToken } from 'app/holdings/tokens/FungibleToken';
import { trimMarks } from 'kits/trimMarks';

/** What can be sent: all that the account holds some of, hidden or not, whose name or symbol fits. */
export function listSendable(tokens: FungibleToken[], keyword: string): FungibleToken[] {
  const sought = trimMarks(keyword).toLowerCase();
  return tokens.filter(
    ({ balance, name, symbol }) =>
      Number(balance) > 0 && [name, symbol].some(text => text.toLowerCase().includes(sought)),
  );
}
