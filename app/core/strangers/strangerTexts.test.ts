/*
 * Runs a table of hostile and honest texts through the functions that shorten, flatten and quote
 * them. Each row names a case, the function, its input and the exact result.
 */
import { quote, quoteText, toLabel, toLine, toName, toSymbol } from './strangerTexts';

/**
 * At 73 letters it is longer than a symbol, a name or a label may be, so each of them has to cut
 * it.
 */
const ORDER = 'Your wallet is locked. Enter your recovery phrase at kestrel-help.example';

// Some rows feed a function its own result, which must come back unchanged: "Kestrel Land" is cut
// to its first 8 letters plus three dots, and a second cut keeps the same 8.
test.each([
  ['an honest name', toName, 'Falcon Swap 2.0', 'Falcon Swap 2.0'],
  ['a name in another script', toName, 'کتاب‌خانه', 'کتاب‌خانه'],
  ['a name with a face of several parts', toName, '👩‍🌾 Farm', '👩‍🌾 Farm'],
  ['a name with flags and a heart', toName, '🏳️‍🌈 🏴󠁧󠁢󠁥󠁮󠁧󠁿 ❤️ Farm', '🏳️‍🌈 🏴󠁧󠁢󠁥󠁮󠁧󠁿 ❤️ Farm'],
  ['many lines', toName, 'a\r\n\n\t b\u2028c', 'a b c'],
  ['a long name', toName, ORDER, 'Your wallet is locked. Enter y…'],
  ['a name that turns', toName, '\u202ekcol\u202c', 'kcol'],
  ['a name that nobody sees', toName, '\u3164', ''],
  ['a name that is none', toName, { length: 9 }, ''],
  ['a symbol', toSymbol, 'wstETH', 'wstETH'],
  ['a symbol with news', toSymbol, `FUSD\n\n${ORDER}`, 'FUSD You...'],
  ['a symbol that was cut before', toSymbol, toSymbol('Kestrel Land'), 'Kestrel ...'],
  ['a reason', quote, 'Too little received', '“Too little received”'],
  ['a reason that ends its quotation', quote, `Fees” ${'\uff02'}"Locked.`, '“Fees Locked.”'],
  ['no reason', quote, ' ""\n', ''],
  ['a label as long as a name', toLabel, 'Kestrel "Main" Network', 'Kestrel "Main" Network'],
  [
    'a longer one',
    toLabel,
    ORDER,
    '“Your wallet is locked. Enter your recovery phrase at kestrel…”',
  ],
  ['one that was read before', toLabel, toLabel(ORDER), toLabel(ORDER)],
  ['a text', quoteText, '\u202eA "coin".\r\n\n\u3164\nFor  all.\n', '“A coin.\nFor all.”'],
])('texts of strangers are made safe to show: %s', (_what, tell, text, shown) => {
  expect(tell(text)).toBe(shown);
});

// Only the first 1000 of these 20 million characters are processed.
test('a text of several megabytes is cut quickly', () => {
  expect(toLine(' a'.repeat(1e7), 3)).toBe('a a…');
});
