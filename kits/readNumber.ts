/**
 * The code points of zero in the scripts in which phones type numbers: Arabic, Persian, nine Indian scripts, Thai, Lao,
 * Burmese, Khmer and full-width digits. The digits 1 to 9 follow each zero.
 */
const ZEROS = [
  0x660, 0x6f0, 0x966, 0x9e6, 0xa66, 0xae6, 0xb66, 0xbe6, 0xc66, 0xce6, 0xd66, 0xe50, 0xed0, 0x1040,
  0x17e0, 0xff10,
];

/** Arabic and East Asian characters that mean a point or a comma, and others that look like one. */
const POINTS = /[\u00b7\u066b\u2024\u3002\ufe52\uff0e\uff61]/g;
const COMMAS = /[\u060c\u201a\ufe50\uff0c]/g;
/**
 * The Arabic thousands separator and invisible characters: copied numbers may contain marks for the writing direction.
 */
const EMPTY = /[\u066c\p{Cf}\p{M}]/gu;

/**
 * Numbers with thousands separators, such as "1,234.5", "1.234,5" or the Indian "12,34,567". The capture group is the
 * separator.
 */
const GROUPED =
  /^[1-9]\d{0,2}(?:(,)(?:\d{2,3},)*\d{3}\.\d+|(\.)\d{3}(?:\.\d{3})*,\d+|(,)(?:\d{2,3},)+\d{3}|(\.)\d{3}(?:\.\d{3})+)$/;

function toPlainDigit(digit: string): string {
  const zero = ZEROS.find(it => digit.charCodeAt(0) >= it && digit.charCodeAt(0) < it + 10);
  return zero === undefined ? digit : `${digit.charCodeAt(0) - zero}`;
}

/** Replaces the digits, points and commas of all scripts with ASCII characters. Removes invisible ones. */
export const toPlainSigns = (text: string): string =>
  text
    .replace(EMPTY, '')
    .replace(POINTS, '.')
    .replace(COMMAS, ',')
    .replace(/\p{Nd}/gu, toPlainDigit);

/**
 * Such as "1234.5" for "1,234.5" or "1.234,5". A separator that could mean either counts as the decimal one: "1,234"
 * becomes "1.234". Text that isn't a number doesn't become one.
 */
export function readNumber(text: string): string {
  const plain = toPlainSigns(text);
  const separator = GROUPED.exec(plain)?.slice(1).find(Boolean);
  return (separator ? plain.replaceAll(separator, '') : plain).replaceAll(',', '.');
}

/**
 * Whether a change to a number adds a character that doesn't belong there, such as a letter or a second decimal point.
 * A point typed into "1.234567" must not make it "1.234.567", which reads as a million.
 */
export const isStray = (before: string, typed: string): boolean =>
  typed.length <= before.length + 1 &&
  [...typed.matchAll(/\P{Nd}/gu)].some(({ 0: sign, index }) => {
    const [start, end] = [typed.slice(0, index), typed.slice(index + sign.length)];
    const rest = `${start}${end}`;
    if (rest === before && !/[.,]/.test(toPlainSigns(sign))) return true;
    return before.startsWith(start) && before.endsWith(end) && rest.includes('.');
  });
