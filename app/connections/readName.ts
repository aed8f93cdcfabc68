import { toLine, toName } from 'app/core/strangers/strangerTexts';

/** Narrow or without any width: they would part a host for the test below only, not for the eye. */
const NARROW = /[\u2000-\u200a\u2028\u2029\u202f\u205f\ufeff]/g;
/** A dot, also one of another script, between what is no number. */
const HOST = /[^\s.][.\u0660\u06f0\u0701\u0702\u3002\ua4f8\ua60e][^\s.\p{N}]{2}/u;

/** An address and nothing else, but for signs such as a lock. */
const ADDRESS_ONLY =
  /^[^\p{L}\p{N}]*(?:https?:\/\/)?[\p{L}\p{M}\p{N}.\u0701\u0702\u3002\ua60e-]+(?::\d+)?(?:[/?#]\S*)?[^\p{L}\p{N}]*$/iu;

const toPlain = (name: string) => name.replace(NARROW, '').normalize('NFKC');

/**
 * What a site or a dApp calls itself, as one short line. Nothing for a name that reads as a host: it may be another's,
 * and the true one stands beside it anyway. Some letters only look like a dot.
 */
export const readName = (name = ''): string | undefined =>
  HOST.test(toPlain(name)) ? undefined : toName(name) || undefined;

/**
 * What a page calls itself, as one short line above its true host. Shops and papers often begin with their own host, so
 * only a title that is nothing else goes.
 */
export function readTitle(title?: string): string | undefined {
  // No more of it is shown, and the pattern would take its time with hundreds of dots.
  const plain = toPlain(toLine(title)).slice(0, 100);
  return HOST.test(plain) && ADDRESS_ONLY.test(plain) ? undefined : toName(title) || undefined;
}
