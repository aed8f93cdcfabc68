/**
 * The zeros of the scripts in which phones type numbers: those of Arabic, Persian, nine of India, Thai, Lao, Burmese,
 * Khmer, and the wide ones of East Asia. Their other digits follow them.
 */
const ZEROS = [
  0x660, 0x6f0, 0x966, 0x9e6, 0xa66, 0xae6, 0xb66, 0xbe6, 0xc66, 0xce6, 0xd66, 0xe50, 0xed0, 0x1040,
  0x17e0, 0xff10,
];

/** Arabic and East Asian signs, and others that look like a point or a comma, as what they stand for. */
const POINTS = /[\u00b7\u066b\u2024\u3002\ufe52\uff0e\uff61]/g;
const COMMAS = /[\u060c\u201a\ufe50\uff0c]/g;
/** Arabic thousands, and what nobody sees: copied numbers bring marks for the writing direction. */
const EMPTY = /[\u066c\p{Cf}\p{M}]/gu;

/** Thousands set apart by either sign. India parts what is before them by two digits. */
const GROUPED =
  /^[1-9]\d{0,2}(?:(,)(?:\d{2,3},)*\d{3}\.\d+|(\.)\d{3}(?:\.\d{3})*,\d+|(,)(?:\d{2,3},)+\d{3}|(\.)\d{3}(?:\.\d{3})+)$/;

function toPlainDigit(digit: string): string {
  const zero = ZEROS.find(it => digit.charCodeAt(0) >= it && digit.charCodeAt(0) < it + 10);
  return zero === undefined ? digit : `${digit.charCodeAt(0) - zero}`;
}

/** The same text with plain digits, points and commas. */
export const toPlainSigns = (text: string): string =>
  text
    .replace(EMPTY, '')
    .replace(POINTS, '.')
    .replace(COMMAS, ',')
    .replace(/\p{Nd}/gu, toPlainDigit);

/**
 * A number as people write it, with plain digits and a point. Either sign is a decimal one, unless the text shows that
 * it sets thousands apart. What is no number stays none.
 */
export function readNumber(text: string): string {
  const plain = toPlainSigns(text);
  const separator = GROUPED.exec(plain)?.slice(1).find(Boolean);
  return (separator ? plain.replaceAll(separator, '') : plain).replaceAll(',', '.');
}

/**
 * Whether something was typed into a number that has no place there. A second point hasn't, even over some of its
 * digits: "1.234567" mustn't become a million on its way to "1234.567".
 */
export const isStray = (before: string, typed: string): boolean =>
  typed.length <= before.length + 1 &&
  [...typed.matchAll(/\P{Nd}/gu)].some(({ 0: sign, index }) => {
    const [start, end] = [typed.slice(0, index), typed.slice(index + sign.length)];
    const rest = `${start}${end}`;
    if (rest === before && !/[.,]/.test(toPlainSigns(sign))) return true;
    return before.startsWith(start) && before.endsWith(end) && rest.includes('.');
  });
