/**
 * White space, invisible characters and marks for the writing direction. U+202E isn't included: it shows a text
 * backwards. If it were removed, "evil.example/moc.knab" would open for a user who has read "bank.com/elpmaxe.live".
 */
const MARK = '[\\s\\u061c\\u200b\\u200e\\u200f\\u202a-\\u202d\\u2060\\u2066-\\u2069\\ufeff]';
/**
 * The lookbehind keeps this fast. Without it, a hundred thousand spaces inside a pasted text would be counted again
 * from each of them.
 */
const AROUND = new RegExp(`^${MARK}+|(?<!${MARK})${MARK}+$`, 'g');

/** Like `trim()`, but also removes the invisible marks that some apps put around copied text. */
export const trimMarks = (text: string): string => text.replace(AROUND, '');
