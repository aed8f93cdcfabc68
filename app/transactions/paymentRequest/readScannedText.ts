import { getStandardEvmAddress } from 'app/chains/rules/formatAddress';
import { getLinkPath } from 'app/core/links/linkPrefixes';
import { isAddress } from 'kits/chains';
import { type PaymentRequest, parseERC681URL } from './erc681';

/** What a code can be. */
export type ScannedCode =
  | { type: 'address'; payload: string }
  | { type: 'walletconnect'; payload: string }
  /** A place in the app. */
  | { type: 'deeplink'; payload: string }
  | { type: 'erc681'; payload: PaymentRequest };

/** The places that a code may open. */
const ALLOWED_INTERNAL_PATHS = ['in_app_browser'];

/** Not the beginning of something longer, such as a private key or a transaction's hash. */
const ADDRESS_WITHIN = /(?<![\da-zA-Z])0x[\da-fA-F]{40}(?![\da-zA-Z])/;

/** Tells what a scanned text is; nothing for what the wallet has no use for. */
export function readScannedText(text: string): ScannedCode | undefined {
  if (text.startsWith('ethereum:')) {
    try {
      return { type: 'erc681', payload: parseERC681URL(text) };
    } catch {
      return undefined;
    }
  }
  const address = getStandardEvmAddress(ADDRESS_WITHIN.exec(text)?.[0] ?? text.trim());
  if (isAddress(address)) return { type: 'address', payload: address };
  if (text.startsWith('wc:')) return { type: 'walletconnect', payload: text };
  const path = URL.canParse(text) ? getLinkPath(new URL(text)) : undefined;
  const [place = ''] = path?.split(/[/?#]/) ?? [];
  return path && ALLOWED_INTERNAL_PATHS.includes(place)
    ? { type: 'deeplink', payload: path }
    : undefined;
}
