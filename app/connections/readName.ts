import { toName } from 'app/core/strangers/strangerTexts';

/** Narrow or without any width: they would part a host for the test below only, not for the eye. */
const NARROW = /[\u2000-\u200a\u2028\u2029\u202f\u205f\ufeff]/g;
/** A dot, also one of another script, between what is no number. */
const HOST = /[^\s.][.\u0660\u06f0\u0701\u0702\u3002\ua4f8\ua60e][^\s.\p{N}]{2}/u;

/**
 * What a site or a dApp calls itself, as one short line. Nothing for a name that reads as a host: it may be another's,
 * and the true one stands beside it anyway. Some letters only look like a dot.
 */
export const readName = (name = ''): string | undefined =>
  HOST.test(name.replace(NARROW, '').normalize('NFKC')) ? undefined : toName(name) || undefined;
