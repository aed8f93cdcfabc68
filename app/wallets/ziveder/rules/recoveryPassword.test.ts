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

test.each([
  ['nothing at all', '', [1, 0, 5, 3, 2, 4], 'tooWeak'],
  ['a good one', 'Kestrel-7 flies', [], 'strong'],
  ['a short one with everything', 'Ab1-xyz', [MIN_LENGTH_REQUIRED], 'weak'],
  [
    'digits alone',
    '48201759',
    [MISSING_LOWER_CASE, MISSING_UPPER_CASE, MISSING_SPECIAL_CHARACTER],
    'weak',
  ],
  ['letters alone', 'abcdEFGH', [MISSING_NUMBER, MISSING_SPECIAL_CHARACTER], 'fair'],
  ['an underscore', 'Kestrel_7', [MISSING_SPECIAL_CHARACTER], 'strong'],
  ['an accented letter', 'Kestrél77', [], 'fair'],
  ['a blank', 'Kestrel 77', [], 'strong'],
  ['one that everybody has', 'P@ssw0rd', [WEEK_PASSWORD], 'strong'],
  ['the same in another case', 'p@ssW0rd', [], 'strong'],
])('judges %s', (_what, password, broken, level) => {
  expect(passwordValidator(password)).toEqual(broken);
  expect(getPasswordLevel(password)).toBe(level);
});

test('each common password passes all other rules', () => {
  expect(COMMON_PASSWORDS.size).toBe(455);
  const others = [...COMMON_PASSWORDS].filter(
    password => String(passwordValidator(password)) !== String(WEEK_PASSWORD),
  );
  expect(others).toEqual([]);
});

test.each([
  ['accents in two pieces', 'Kestre\u0301l', 'Kestr\u00e9l ', true],
  ['signs that an iPhone has bent', 'it’s my “dog”—Rex', `it's my "dog"--Rex`, true],
  ['another case', 'Kestrel', 'kestrel', false],
])('compares passwords with %s: %p, %p', (_what, a, b, isSame) => {
  expect(isSamePassword(a, b)).toBe(isSame);
});
