import { ChainId, isAddress } from 'kits/chains';

/** How addresses are also written on the Kestrel chain, in place of "0x". */
export const KESTREL_PREFIX = 'kestrel:';

export function getStandardEvmAddress(address: string): string {
  const standard = address.startsWith(KESTREL_PREFIX)
    ? `0x${address.slice(KESTREL_PREFIX.length)}`
    : address;
  return standard.startsWith('0x') ? standard : `0x${standard}`;
}

export function isValidAddress(address: string, chainId: number): boolean {
  if (chainId !== ChainId.KESTREL && address.startsWith(KESTREL_PREFIX)) return false;
  return isAddress(getStandardEvmAddress(address));
}
