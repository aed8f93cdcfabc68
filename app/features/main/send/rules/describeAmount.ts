import { groupTyped } from 'app/amounts/formatNumbers';
import { toLabel, toUnit } from 'app/core/strangers/strangerTexts';
import { shortenItemId } from 'app/holdings/collections/shortenItemId';
import type { Transmission } from 'app/transactions/transfer/Transmission';

type Asset = Pick<Transmission, 'standard' | 'name' | 'symbol' | 'itemId'>;

/** Exactly what is sent, also where no scan tells it. */
export function describeAmount(asset: Asset, amount: string): string {
  const { standard, symbol } = asset;
  if (standard === 'erc721') return namePiece(asset);
  const exact = groupTyped(amount);
  return standard === 'erc1155' ? `${exact} × ${namePiece(asset)}` : `${exact} ${toUnit(symbol)}`;
}

/** The server tells the name, and the id is what is signed. */
function namePiece({ name, itemId = '' }: Asset): string {
  const shown = toLabel(name);
  return shown.endsWith(`#${itemId}`) ? shown : `${shown} #${shortenItemId(itemId)}`;
}
