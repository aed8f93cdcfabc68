import { quote, quoteText, toLabel, toLine, toName, toSymbol } from './untrustedTexts';

const ORDER = 'Your wallet is locked. Enter your recovery phrase at kestrel-help.example';

test.each([
  ['an honest name', toName, 'Falcon Swap 2.0', 'Falcon Swap 2.0'],
  ['a name in another script', toName, 'کتاب‌خانه', 'کتاب‌خانه'],
  ['a name with an emoji of several code points', toName, '👩‍🌾 Farm', '👩‍🌾 Farm'],
  ['a name with emojis of flags and a heart', toName, '🏳️‍🌈 🏴󠁧󠁢󠁥󠁮󠁧󠁿 ❤️ Farm', '🏳️‍🌈 🏴󠁧󠁢󠁥󠁮󠁧󠁿 ❤️ Farm'],
  ['a name of several lines', toName, 'a\r\n\n\t b\u2028c', 'a b c'],
  ['a long name', toName, ORDER, 'Your wallet is locked. Enter y…'],
  ['a name that changes the reading direction', toName, '\u202ekcol\u202c', 'kcol'],
  ['an invisible name', toName, '\u3164', ''],
  ['a name that is not a string', toName, { length: 9 }, ''],
  ['a symbol', toSymbol, 'wstETH', 'wstETH'],
  ['a symbol followed by a false message', toSymbol, `FUSD\n\n${ORDER}`, 'FUSD You...'],
  ['a symbol that is already cut', toSymbol, toSymbol('Kestrel Land'), 'Kestrel ...'],
  ['a revert reason', quote, 'Too little received', '“Too little received”'],
  ['a revert reason with quotation marks', quote, `Fees” ${'\uff02'}"Locked.`, '“Fees Locked.”'],
  ['a revert reason without visible characters', quote, ' ""\n', ''],
  ['a label as long as a name', toLabel, 'Kestrel "Main" Network', 'Kestrel "Main" Network'],
  [
    'a label that is longer than a name',
    toLabel,
    ORDER,
    '“Your wallet is locked. Enter your recovery phrase at kestrel…”',
  ],
  ['a label that is already quoted', toLabel, toLabel(ORDER), toLabel(ORDER)],
  [
    'a text of several paragraphs',
    quoteText,
    '\u202eA "coin".\r\n\n\u3164\nFor  all.\n',
    '“A coin.\nFor all.”',
  ],
])('untrusted texts are made safe to show: %s', (_what, tell, text, shown) => {
  expect(tell(text)).toBe(shown);
});

test('a text of several megabytes is cut quickly', () => {
  expect(toLine(' a'.repeat(1e7), 3)).toBe('a a…');
});
