import { toLikelySpellings } from './typedPassword';

test.each<[string, typed: string, onIPhones: string[], elsewhere: string[]]>([
  ['has no quotation marks or dashes', 'Heron-9', ['Heron-9'], ['Heron-9']],
  ['may be stored with smart punctuation', "it's--", ["it's--", 'it’s—'], ["it's--", 'it’s—']],
  ['has quotation marks', `"a" 'b'`, [`"a" 'b'`, '“a” ‘b’'], [`"a" 'b'`, '“a” ‘b’']],
  ['is typed with smart punctuation', 'it’s—', ["it's--", 'it’s—'], ['it’s—', "it's--"]],
  ['is typed with German quotation marks', '„a“', ['"a"', '„a“'], ['„a“', '"a"']],
  [
    'was copied with an invisible mark',
    '\u200eHeron',
    ['Heron', '\u200eHeron'],
    ['Heron', '\u200eHeron'],
  ],
  ['has an en dash', "it's – a", ["it's -- a", "it's – a"], ["it's – a", "it's -- a"]],
  // The service treats "…" and "..." as equal.
  ['ends in an ellipsis', 'Heron…', ['Heron...'], ['Heron…']],
])(
  'a password that %s takes no more attempts than necessary',
  (_what, typed, onIPhones, elsewhere) => {
    expect(toLikelySpellings(typed, true)).toEqual(onIPhones);
    expect(toLikelySpellings(typed, false)).toEqual(elsewhere);
  },
);
