import { getStandardEvmAddress } from 'app/chains/rules/formatAddress';
import { getLinkPath } from 'app/core/links/linkPrefixes';
import { isAddress } from 'kits/chains';
import { type PaymentRequest, parseERC681URL } from './erc681';

/** What a code can be. */
type ScannedCode =
  | { type: 'address'; payload: string }
  | { type: 'walletconnect'; payload: string }
  /** A place in the app. */
  | { type: 'deeplink'; payload: string }
  | { type: 'erc681'; payload: PaymentRequest };

/** The places that a code may open. */
const ALLOWED_INTERNAL_PATHS = ['in_app_browser'];

/** Not the beginning of something longer, such as a private key or a transaction's hash. */
const ADDRESSES_WITHIN = /(?<![\da-zA-Z])0x[\da-fA-F]{40}(?![\da-zA-Z])/g;

/** Chains as others name them before an address: "arb1:0x…". */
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

/** Tells what a scanned text is; nothing for what the wallet has no use for. */
export function readScannedText(scanned: string): ScannedCode | undefined {
  // Other wallets' codes have this before an address that asks for nothing.
  const text = scanned.trim().replace(/^ethereum:(?=0x[\da-f]{40}$)/i, '');
  // Wherever it stands: the first address in a request may be that of a token.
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
    // It may be a contract that is on no other chain.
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

/** A page of a token, an NFT or an exchange. Whoever paid its contract would lose the money. */
const ASSET_PAGE =
  /^https?:.*(\/(token|nft|asset|item|item-detail|collect|collection|contract|pool)s?\/|currency=0x)/i;

/** The one address in a text. Of two, nobody can tell who is to be paid. */
export function findAddress(text: string): string | undefined {
  if (ASSET_PAGE.test(text)) return undefined;
  const [first = text, ...others] = text.match(ADDRESSES_WITHIN) ?? [];
  const isOne = others.every(other => other.toLowerCase() === first.toLowerCase());
  const address = getStandardEvmAddress(first);
  return isOne && isAddress(address) ? address : undefined;
}
