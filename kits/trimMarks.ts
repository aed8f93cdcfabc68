/**
 * They set the direction of a text, or take no room. Without U+202E: a text that it shows backwards, such as
 * "evil.example/moc.knab", is read as another one.
 */
const MARK = '[\\s\\u061c\\u200b\\u200e\\u200f\\u202a-\\u202d\\u2060\\u2066-\\u2069\\ufeff]';
/** Looks back, so that a hundred thousand blanks within a pasted text aren't counted anew from each of them. */
const AROUND = new RegExp(`^${MARK}+|(?<!${MARK})${MARK}+$`, 'g');

/** Like `trim()`, but also without the marks that some apps put around a text when it is copied. Nobody sees them. */
export const trimMarks = (text: string): string => text.replace(AROUND, '');
