import { ens_normalize } from '@adraffy/ens-normalize';

// A hyphen only between letters or digits: "--" may begin an encoded name, which the tables refuse.
const PLAIN_NAME = /^[a-z0-9]+(?:-[a-z0-9]+)*(?:\.[a-z0-9]+(?:-[a-z0-9]+)*)*$/;

/** Whether a name is its own normal form at first sight. The tables for the others take long to unpack. */
export const isPlainName = (text: string): boolean => PLAIN_NAME.test(text);

const normalize = (text: string) => (isPlainName(text) ? text : ens_normalize(text));

/** The one form in which a name is looked up; a text that can't be a name comes back unchanged. */
export function safeNormalizeName(text: string): string {
  try {
    return normalize(text);
  } catch {
    return text;
  }
}

/** Whether a text is a name such as "alice.kel". Names below one, as in "pay.alice.kel", are none. */
export function isKnsName(text: string): boolean {
  try {
    const [label, ending, ...rest] = normalize(text).split('.');
    return Boolean(label) && ending === 'kel' && rest.length === 0;
  } catch {
    return false;
  }
}
