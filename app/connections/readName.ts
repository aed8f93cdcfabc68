import { toLine, toName } from 'app/core/untrustedTexts/untrustedTexts';

/** Finds a host such as "bank.example", but neither "2.0" nor "Repeat...". */
const HOST = /[^\s.]\.[^\s.\p{N}]{2}/u;

/** Matches a text that is only a host or URL, maybe with symbols around it: "🔒 bank.example". */
const ADDRESS_ONLY =
  /^[^\p{L}\p{N}]*(?:https?:\/\/)?[\p{L}\p{M}\p{N}.-]+(?::\d+)?(?:[/?#]\S*)?[^\p{L}\p{N}]*$/iu;

/**
 * A site's or dApp's own name as one short line. `undefined` if it contains a host: that may be another site's host,
 * and the true one is shown next to the name anyway.
 */
export const readName = (name?: string): string | undefined =>
  HOST.test(toLine(name)) ? undefined : toName(name) || undefined;

/**
 * A page's title as one short line, shown above its true host. Shops and newspapers often begin their titles with their
 * host, so only a title that is nothing but a host is dropped.
 */
export function readTitle(title?: string): string | undefined {
  // Only the start of a title is shown, and hundreds of dots would make the pattern slow.
  const line = toLine(title).slice(0, 100);
  return HOST.test(line) && ADDRESS_ONLY.test(line) ? undefined : toName(title) || undefined;
}
