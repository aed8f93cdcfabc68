/** Bidirectional control characters. They can make a text read as a different one. */
export const BIDI_CONTROLS = /[\u061c\u200e\u200f\u202a-\u202e\u2066-\u2069]/g;

/**
 * All characters that look blank, for the brackets of a regular expression: white space, control characters, the empty
 * Braille cell, those that Unicode lets fonts ignore, and others that fonts render as nothing.
 */
export const BLANK =
  '\\s\\0-\\x1f\\x7f-\\x9f\\u2800\\xad\\u034f\\u061c\\u115f\\u1160\\u17b4\\u17b5\\u180b-\\u180f' +
  '\\u200b-\\u200f\\u202a-\\u202e\\u2060-\\u206f\\u3164\\ufe00-\\ufe0f\\ufeff\\uffa0\\ufff0-\\ufffc' +
  '\\u{1bca0}-\\u{1bca3}\\u{1d159}\\u{1d173}-\\u{1d17a}\\u{e0000}-\\u{e0fff}';
