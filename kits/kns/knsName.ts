import { ens_beautify } from '@adraffy/ens-normalize';

// Hyphens only between letters or digits: "--" may belong to an encoded name such as "xn--alice", which `ens_beautify`
// rejects.
const PLAIN_NAME = /^[a-z0-9]+(?:-[a-z0-9]+)*(?:\.[a-z0-9]+(?:-[a-z0-9]+)*)*$/;

/** The normalised form of a name. Throws if the text can't be a name. */
export function normalizeName(text: string): string {
  // An obviously normalised name. This saves unpacking the tables of `ens_beautify`, which takes long.
  if (PLAIN_NAME.test(text)) return text;
  // Not `ens_normalize`: it rejects emoji on phones, whose engine lacks `Symbol.species`. The results differ only in these
  // two characters.
  return ens_beautify(text).replaceAll('\ufe0f', '').replaceAll('Ξ', 'ξ');
}

/** The normalised form of a name, for lookups. Returns a text that can't be a name unchanged. */
export function safeNormalizeName(text: string): string {
  try {
    return normalizeName(text);
  } catch {
    return text;
  }
}

/** Whether a text is a name such as "alice.kel". Subnames such as "pay.alice.kel" don't count. */
export function isKnsName(text: string): boolean {
  // An ASCII text that doesn't end in ".kel" is no name. Without this line, an address in mixed case would unpack the
  // tables of `ens_beautify`.
  if (!/\.kel$|[^ -~]/i.test(text)) return false;
  try {
    const [label, ending, ...rest] = normalizeName(text).split('.');
    return Boolean(label) && ending === 'kel' && rest.length === 0;
  } catch {
    return false;
  }
}
