import { ens_normalize } from '@adraffy/ens-normalize';

// Hyphens only between letters or digits: "--" may belong to an encoded name such as "xn--alice", which `ens_normalize`
// rejects.
const PLAIN_NAME = /^[a-z0-9]+(?:-[a-z0-9]+)*(?:\.[a-z0-9]+(?:-[a-z0-9]+)*)*$/;

/** Whether a name is obviously normalised. This saves unpacking the tables of `ens_normalize`, which takes long. */
export const isPlainName = (text: string): boolean => PLAIN_NAME.test(text);

const normalize = (text: string) => (isPlainName(text) ? text : ens_normalize(text));

/** The normalised form of a name, for lookups. Returns a text that can't be a name unchanged. */
export function safeNormalizeName(text: string): string {
  try {
    return normalize(text);
  } catch {
    return text;
  }
}

/** Whether a text is a name such as "alice.kel". Subnames such as "pay.alice.kel" don't count. */
export function isKnsName(text: string): boolean {
  // An ASCII text that doesn't end in ".kel" is no name. Without this line, an address in mixed case would unpack the
  // tables of `ens_normalize`.
  if (!/\.kel$|[^ -~]/i.test(text)) return false;
  try {
    const [label, ending, ...rest] = normalize(text).split('.');
    return Boolean(label) && ending === 'kel' && rest.length === 0;
  } catch {
    return false;
  }
}
