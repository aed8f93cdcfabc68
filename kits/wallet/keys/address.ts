import { InvalidSecretError } from '../errors';

const ADDRESS_FORM = /^(0x)?([0-9a-fA-F]{40})$/;

/**
 * Returns an address in lower case. "0x" may be missing. A mixed-case address must have the right checksum: it is the
 * only sign of a mistyped one.
 */
export async function toAddress(text: string): Promise<string> {
  const digits = ADDRESS_FORM.exec(text.trim())?.[2];
  if (!digits) throw new InvalidSecretError('This is not an address');
  const isMixed = digits !== digits.toLowerCase() && digits !== digits.toUpperCase();
  if (isMixed) {
    const { getAddress } = await import('ethers');
    if (getAddress(digits.toLowerCase()).slice(2) !== digits) {
      throw new InvalidSecretError('The checksum of this address is wrong');
    }
  }
  return `0x${digits.toLowerCase()}`;
}
