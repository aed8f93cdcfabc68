import { keccak_256 } from '@noble/hashes/sha3.js';
import { bytesToHex, utf8ToBytes } from '@noble/hashes/utils.js';

const ADDRESS_FORM = /^0x[0-9a-fA-F]{40}$/;

/** Writes an address with its EIP-55 checksum, without loading ethers. */
export function toChecksumAddress(address: string): string {
  if (!isAddress(address)) throw new Error('This is not an address');
  return addChecksum(address);
}

/** A mixed-case address must have the right checksum: it is the only sign of a mistyped one. */
export function isAddress(text: string): boolean {
  if (!ADDRESS_FORM.test(text)) return false;
  const digits = text.slice(2);
  const isMixed = digits !== digits.toLowerCase() && digits !== digits.toUpperCase();
  return !isMixed || addChecksum(text) === text;
}

function addChecksum(address: string): string {
  const digits = address.slice(2).toLowerCase();
  const hash = bytesToHex(keccak_256(utf8ToBytes(digits)));
  const marked = [...digits].map((digit, index) =>
    Number.parseInt(hash.charAt(index), 16) >= 8 ? digit.toUpperCase() : digit,
  );
  return `0x${marked.join('')}`;
}
