import { isAddress } from 'kits/chains';
import { trimMarks } from 'kits/trimMarks';
import { getStandardEvmAddress } from './formatAddress';

/** What was typed or pasted where an address belongs, or a name that leads to one. */
export function readTypedAddress(text: string): string {
  const typed = trimMarks(text);
  // Names may need what is dropped here: some emoji hold such letters. U+202E shows an address backwards.
  const address = typed.normalize('NFKC').replace(/(?!\u202e)[\p{Cf}\s]/gu, '');
  if (isAddress(getStandardEvmAddress(address))) return address;
  // iPhones make it of two hyphens. Names take it for one, and another name is another person's.
  return typed.replaceAll('—', '--');
}
