import { toLine, toName } from 'app/core/strangers/strangerTexts';

/** A dot between what is no number. */
const HOST = /[^\s.]\.[^\s.\p{N}]{2}/u;

/** An address and nothing else, but for signs such as a lock. */
const ADDRESS_ONLY =
  /^[^\p{L}\p{N}]*(?:https?:\/\/)?[\p{L}\p{M}\p{N}.-]+(?::\d+)?(?:[/?#]\S*)?[^\p{L}\p{N}]*$/iu;

/**
 * What a site or a dApp calls itself, as one short line. Nothing for a name that reads as a host: it may be another's,
 * and the true one stands beside it anyway.
 */
export const readName = (name?: string): string | undefined =>
  HOST.test(toLine(name)) ? undefined : toName(name) || undefined;

/**
 * What a page calls itself, as one short line above its true host. Shops and papers often begin with their own host, so
 * only a title that is nothing else goes.
 */
export function readTitle(title?: string): string | undefined {
  // No more of it is shown, and the pattern would take its time with hundreds of dots.
  const line = toLine(title).slice(0, 100);
  return HOST.test(line) && ADDRESS_ONLY.test(line) ? undefined : toName(title) || undefined;
}
