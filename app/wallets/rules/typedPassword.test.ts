import { toLikelySpellings } from './typedPassword';

test.each<[string, typed: string, onIPhones: string[], elsewhere: string[]]>([
  ['has no such sign', 'Heron-9', ['Heron-9'], ['Heron-9']],
  ['may have been bent', "it's--", ["it's--", 'it’s—'], ["it's--", 'it’s—']],
  ['stands in quotation marks', `"a" 'b'`, [`"a" 'b'`, '“a” ‘b’'], [`"a" 'b'`, '“a” ‘b’']],
  ['is bent', 'it’s—', ["it's--", 'it’s—'], ['it’s—', "it's--"]],
  ['is bent in German', '„a“', ['"a"', '„a“'], ['„a“', '"a"']],
  ['was copied with a mark', '\u200eHeron', ['Heron', '\u200eHeron'], ['Heron', '\u200eHeron']],
  ['has a dash of its own', "it's – a", ["it's -- a", "it's – a"], ["it's – a", "it's -- a"]],
  // The service treats "…" and "..." as equal.
  ['ends in dots', 'Heron…', ['Heron...'], ['Heron…']],
])(
  'a password that %s takes no more attempts than necessary',
  (_what, typed, onIPhones, elsewhere) => {
    expect(toLikelySpellings(typed, true)).toEqual(onIPhones);
    expect(toLikelySpellings(typed, false)).toEqual(elsewhere);
  },
);
