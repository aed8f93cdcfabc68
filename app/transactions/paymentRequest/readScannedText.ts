import { getStandardEvmAddress } from 'app/chains/rules/formatAddress';
import { getLinkPath } from 'app/core/links/linkPrefixes';
import { isAddress } from 'kits/chains';
import { type PaymentRequest, parseERC681URL } from './erc681';

/** The kinds of codes that the wallet can use. */
type ScannedCode =
  | { type: 'address'; payload: string }
  | { type: 'walletconnect'; payload: string }
  /** A link to a screen of the app. */
  | { type: 'deeplink'; payload: string }
  | { type: 'erc681'; payload: PaymentRequest };

/** The only screens that a code may open. */
const ALLOWED_INTERNAL_PATHS = ['in_app_browser'];

/** Doesn't match within a longer word, such as a private key or a transaction hash. */
const ADDRESSES_WITHIN = /(?<![\da-zA-Z])0x[\da-fA-F]{40}(?![\da-zA-Z])/g;

/** ERC-3770 short names, as in "arb1:0x…". */
const CHAINS: Partial<Record<string, number>> = {
  eth: 1,
  oeth: 10,
  bnb: 56,
  gno: 100,
  matic: 137,
  pol: 137,
  zksync: 324,
  base: 8453,
  arb1: 42161,
  celo: 42220,
  avax: 43114,
  linea: 59144,
  sep: 11155111,
};

const ADDRESS_ON_CHAIN = /(?<!\w)(?:eip155:(\d+):|(\w+):)?0x[\da-f]{40}(?![\da-z])(?:@(\d+)\b)?/i;

function readChain(text: string): number | undefined {
  const [, before, name = '', behind] = ADDRESS_ON_CHAIN.exec(text) ?? [];
  const id = before ?? behind;
  return id ? Number(id) : CHAINS[name.toLowerCase()];
}

/** Recognises a scanned text. `undefined` if the wallet can't use it. */
export function readScannedText(scanned: string): ScannedCode | undefined {
  // Other wallets write "ethereum:" before a plain address.
  const text = scanned.trim().replace(/^ethereum:(?=0x[\da-f]{40}$)/i, '');
  // A payment request may be anywhere in the text. If it were overlooked, a token's contract in it could be taken for
  // the recipient.
  if (/ethereum:\S/i.test(text)) {
    try {
      return { type: 'erc681', payload: parseERC681URL(text) };
    } catch {
      return undefined;
    }
  }
  const address = findAddress(text);
  if (address) {
    const chainId = readChain(text);
    // The address may be a contract that exists only on this chain.
    return chainId === undefined
      ? { type: 'address', payload: address }
      : { type: 'erc681', payload: { address, chainId, parameters: {} } };
  }
  if (text.startsWith('wc:')) return { type: 'walletconnect', payload: text };
  const path = URL.canParse(text) ? getLinkPath(new URL(text)) : undefined;
  const [place = ''] = path?.split(/[/?#]/) ?? [];
  return path && ALLOWED_INTERNAL_PATHS.includes(place)
    ? { type: 'deeplink', payload: path }
    : undefined;
}

/** A page about a token, an NFT or an exchange. Its address is a contract, and money sent there would be lost. */
const ASSET_PAGE =
  /^https?:.*(\/(token|nft|asset|item|item-detail|collect|collection|contract|pool)s?\/|currency=0x)/i;

/** The only address in a text. `undefined` if there are several, since the recipient would be a guess. */
export function findAddress(text: string): string | undefined {
  if (ASSET_PAGE.test(text)) return undefined;
  const [first = text, ...others] = text.match(ADDRESSES_WITHIN) ?? [];
  const isOne = others.every(other => other.toLowerCase() === first.toLowerCase());
  const address = getStandardEvmAddress(first);
  return isOne && isAddress(address) && address !== NativeTokenAddress ? address : undefined;
}
