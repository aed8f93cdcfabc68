import { trimMarks } from 'kits/trimMarks';
import { straighten } from '../../rules/typedPassword';
import { COMMON_PASSWORDS } from './commonPasswords';

export const LEAST_LENGTH = 6;

/** The rules that a changed recovery password can break. */
export const PasswordValidateCode = {
  WEEK_PASSWORD: 0,
  MIN_LENGTH_REQUIRED: 1,
  MISSING_UPPER_CASE: 2,
  MISSING_LOWER_CASE: 3,
  MISSING_SPECIAL_CHARACTER: 4,
  MISSING_NUMBER: 5,
} as const;
export type PasswordValidateCode = (typeof PasswordValidateCode)[keyof typeof PasswordValidateCode];

const TESTS: [code: PasswordValidateCode, passes: (password: string) => boolean][] = [
  [PasswordValidateCode.MIN_LENGTH_REQUIRED, password => password.length >= 8],
  [PasswordValidateCode.WEEK_PASSWORD, password => !COMMON_PASSWORDS.has(password)],
  [PasswordValidateCode.MISSING_NUMBER, password => /[0-9]/.test(password)],
  [PasswordValidateCode.MISSING_LOWER_CASE, password => /[a-z]/.test(password)],
  [PasswordValidateCode.MISSING_UPPER_CASE, password => /[A-Z]/.test(password)],
  // An accented letter counts as special, an underscore doesn't.
  [PasswordValidateCode.MISSING_SPECIAL_CHARACTER, password => /\W/.test(password)],
];

/** The rules that a password breaks; an empty one breaks them all. */
export const passwordValidator = (password: string): PasswordValidateCode[] =>
  TESTS.filter(([, passes]) => !password || !passes(password)).map(([code]) => code);

export type PasswordLevel = 'tooWeak' | 'weak' | 'fair' | 'strong';

/** The strength that the user sees. No password is refused because of it. Letters of every alphabet count. */
export function getPasswordLevel(password: string): PasswordLevel {
  const kinds = [
    password !== password.toUpperCase(),
    password !== password.toLowerCase(),
    /[0-9]/.test(password),
    /[ -/:-@[-`{-~]/.test(password),
  ].filter(Boolean).length;
  if (password.length < LEAST_LENGTH) return 'tooWeak';
  if (password.length < 8 || kinds <= 1) return 'weak';
  return kinds === 4 ? 'strong' : 'fair';
}

/** Ignores how keyboards encode accented letters, and the smart punctuation of iPhones. */
export const isSamePassword = (a: string, b: string): boolean =>
  toComparable(a) === toComparable(b);

const toComparable = (password: string) => straighten(trimMarks(password).normalize('NFKC'));
