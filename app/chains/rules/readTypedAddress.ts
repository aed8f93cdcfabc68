import { isAddress } from 'kits/chains';
import { trimMarks } from 'kits/trimMarks';
import { getStandardEvmAddress } from './formatAddress';

/** Cleans up a typed or pasted address or name. From an address, it removes spaces and invisible characters. */
export function readTypedAddress(text: string): string {
  const typed = trimMarks(text);
  // Only for addresses: some emoji in names contain these characters. U+202E makes text run backwards. It is kept, so
  // that an address with it is refused.
  const address = typed.normalize('NFKC').replace(/(?!\u202e)[\p{Cf}\s]/gu, '');
  if (isAddress(getStandardEvmAddress(address))) return address;
  // iPhones replace two hyphens with "—". In a name, "—" counts as a single hyphen, so the name could be another
  // person's.
  return typed.replaceAll('—', '--');
}
