import { groupTyped } from 'app/amounts/formatNumbers';
import { toLabel, toUnit } from 'app/core/strangers/strangerTexts';
import { shortenItemId } from 'app/holdings/collections/shortenItemId';
import type { Transmission } from 'app/transactions/transfer/Transmission';

type Asset = Pick<Transmission, 'standard' | 'name' | 'symbol' | 'itemId'>;

/** The exact amount, such as "1,234.5 MDW" or "2 × Bead #7". Not every payment has a scan that shows it. */
export function describeAmount(asset: Asset, amount: string): string {
  const { standard, symbol } = asset;
  if (standard === 'erc721') return namePiece(asset);
  const exact = groupTyped(amount);
  return standard === 'erc1155' ? `${exact} × ${namePiece(asset)}` : `${exact} ${toUnit(symbol)}`;
}

/** Always contains the ID: that is what the user signs, while the name comes from the server. */
function namePiece({ name, itemId = '' }: Asset): string {
  const shown = toLabel(name);
  return shown.endsWith(`#${itemId}`) ? shown : `${shown} #${shortenItemId(itemId)}`;
}
