import { trimMarks } from 'kits/trimMarks';

/** Reads a URL that was typed or pasted. iPhones turn two hyphens into "—", which no host contains. */
export const readTypedUrl = (text: string): string =>
  trimMarks(text).replace(/^(https?:\/\/)?[^/?#\s]+/i, host => host.replaceAll('—', '--'));
