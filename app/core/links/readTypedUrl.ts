import { trimMarks } from 'kits/trimMarks';

/** The web address that was typed or pasted. iPhones make one "—" of two hyphens, which no host has. */
export const readTypedUrl = (text: string): string =>
  trimMarks(text).replace(/^(https?:\/\/)?[^/?#\s]+/i, host => host.replaceAll('—', '--'));
