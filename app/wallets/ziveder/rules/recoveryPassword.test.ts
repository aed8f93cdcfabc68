/*
 * Checks which rules a recovery password breaks, how strong it is rated, and when two spellings
 * count as the same password. Rules and rating are separate judgements, so each row states both: a
 * common password breaks a rule and is still rated strong.
 */
import { COMMON_PASSWORDS } from './commonPasswords';
import {
  getPasswordLevel,
  isSamePassword,
  PasswordValidateCode,
  passwordValidator,
} from './recoveryPassword';

const {
  WEEK_PASSWORD,
  MIN_LENGTH_REQUIRED,
  MISSING_UPPER_CASE,
  MISSING_LOWER_CASE,
  MISSING_SPECIAL_CHARACTER,
  MISSING_NUMBER,
} = PasswordValidateCode;

// The codes must come in this order. Seven characters are too few and eight suffice. A blank or an
// accented letter counts as a special character, an underscore doesn't.
test.each([
  ['an empty password', '', [1, 0, 5, 3, 2, 4], 'tooWeak'],
  ['a good password', 'Kestrel-7 flies', [], 'strong'],
  ['a short password with all kinds of characters', 'Ab1-xyz', [MIN_LENGTH_REQUIRED], 'weak'],
  [
    'a password of digits only',
    '48201759',
    [MISSING_LOWER_CASE, MISSING_UPPER_CASE, MISSING_SPECIAL_CHARACTER],
    'weak',
  ],
  ['a password of letters only', 'abcdEFGH', [MISSING_NUMBER, MISSING_SPECIAL_CHARACTER], 'fair'],
  ['a password with an underscore', 'Kestrel_7', [MISSING_SPECIAL_CHARACTER], 'strong'],
  ['a password with an accented letter', 'Kestrél77', [], 'fair'],
  ['a password with a blank', 'Kestrel 77', [], 'strong'],
  ['a common password', 'P@ssw0rd', [WEEK_PASSWORD], 'strong'],
  ['a common password with other capitals', 'p@ssW0rd', [], 'strong'],
])('checks the strength of %s', (_what, password, broken, level) => {
  expect(passwordValidator(password)).toEqual(broken);
  expect(getPasswordLevel(password)).toBe(level);
});

test('each common password passes all other rules', () => {
  expect(COMMON_PASSWORDS.size).toBe(455);
  // An array with one code turns into the same text as the code itself, so a password that breaks
  // a second rule is listed.
  const others = [...COMMON_PASSWORDS].filter(
    password => String(passwordValidator(password)) !== String(WEEK_PASSWORD),
  );
  expect(others).toEqual([]);
});

test.each([
  ['differently encoded accents', 'Kestre\u0301l', 'Kestr\u00e9l ', true],
  ['smart punctuation', 'it’s my “dog”—Rex', `it's my "dog"--Rex`, true],
  ['different capitals', 'Kestrel', 'kestrel', false],
])('whether passwords with %s are the same: %p, %p', (_what, a, b, isSame) => {
  expect(isSamePassword(a, b)).toBe(isSame);
});
