import { groupTyped } from 'app/amounts/formatNumbers';
import { toLabel, toUnit } from 'app/core/untrustedTexts/untrustedTexts';
import { shortenItemId } from 'app/holdings/collections/shortenItemId';
import type { Transmission } from 'app/transactions/transfer/Transmission';

type Asset = Pick<Transmission, 'standard' | 'name' | 'symbol' | 'itemId'>;

/**
 * The exact amount, such as "1,234.5 MDW" or "2 × Bead #7". The review always shows it, because some chains can't
 * simulate a payment.
 */
export function describeAmount(asset: Asset, amount: string): string {
  const { standard, symbol } = asset;
  if (standard === 'erc721') return namePiece(asset);
  const exact = groupTyped(amount);
  return standard === 'erc1155' ? `${exact} × ${namePiece(asset)}` : `${exact} ${toUnit(symbol)}`;
}

/** The name of an NFT, always with its ID. The user signs the ID, while the name comes from the server. */
function namePiece({ name, itemId = '' }: Asset): string {
  const shown = toLabel(name);
  return shown.endsWith(`#${itemId}`) ? shown : `${shown} #${shortenItemId(itemId)}`;
}
