import { ChainId, isAddress, toChecksumAddress } from 'kits/chains';

/** Addresses on the Kestrel chain may begin with this instead of "0x". */
export const KESTREL_PREFIX = 'kestrel:';

export function getStandardEvmAddress(address: string): string {
  const standard = address.startsWith(KESTREL_PREFIX)
    ? `0x${address.slice(KESTREL_PREFIX.length)}`
    : address;
  return standard.startsWith('0x') ? standard : `0x${standard}`;
}

/** The zero address is invalid, since whatever is sent there is lost. */
export function isValidAddress(address: string, chainId: number): boolean {
  if (chainId !== ChainId.KESTREL && address.startsWith(KESTREL_PREFIX)) return false;
  const standard = getStandardEvmAddress(address);
  return isAddress(standard) && standard !== NativeTokenAddress;
}

const PLAIN_DOTS = '···';
const BOLD_DOTS = '•••';

/** Keeps the first 6 characters, including "0x", and the last 6. */
export const DEFAULT_ADDRESS_FORMAT_OPTIONS = {
  numberStart: 6,
  numberEnd: 6,
  separator: '...',
  boldDot: true,
};

type AddressFormatOptions = Partial<typeof DEFAULT_ADDRESS_FORMAT_OPTIONS>;

const takeLast = (text: string, count: number): string => (count > 0 ? text.slice(-count) : '');

/** Shortens an address, such as "0xf39F•••b92266". Any other text, such as a name, is returned unchanged. */
export function formatAddress(
  address: string | null | undefined,
  options?: AddressFormatOptions,
): string {
  if (!address) return '';
  const { numberStart, numberEnd, separator, boldDot } = {
    ...DEFAULT_ADDRESS_FORMAT_OPTIONS,
    ...options,
  };
  try {
    const full = toChecksumAddress(getStandardEvmAddress(address));
    const mark = boldDot ? BOLD_DOTS : separator;
    return `${full.slice(0, numberStart)}${mark}${takeLast(full, numberEnd)}`;
  } catch (error) {
    Log.error('formatAddress', error);
    return address;
  }
}

export function formatTxHash(hash: string, { start = 6, end = 4, boldDot = false } = {}): string {
  if (typeof hash !== 'string') return hash;
  return `${hash.slice(0, start)}${boldDot ? BOLD_DOTS : PLAIN_DOTS}${takeLast(hash, end)}`;
}

/** Shortens any text, such as the token ID of an NFT. `headLength` doesn't count the "0x". */
export function truncateAddress(
  text: string,
  headLength = 4,
  tailLength = 4,
  prefix = '0x',
  suffix = '',
): string {
  const head = text.replace('0x', '').slice(0, headLength);
  return `${prefix}${head}${PLAIN_DOTS}${takeLast(text, tailLength)}${suffix}`;
}
