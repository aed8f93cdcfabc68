import { ens_normalize as normalize } from '@adraffy/ens-normalize';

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
