/*
 * Checks when a sign-in is due for renewal, and whether a refused request leads to the prompt for
 * a sign-in, for the password, or to none. Each row passes a made-up token or error straight to
 * one function, so no service is involved.
 */
import { MpcErrorCode, ShareError } from 'kits/ziveder/errors';
import { endsSoon, toExpiredBackup, toExpiredSession } from './expiredSession';

const { DialSocketFailedCode, DoHTTPFailedCode, UnauthenticatedCode, MPCBadResultCode } =
  MpcErrorCode;

test.each([
  [3 * 24 * 60 * 60, true],
  [3 * 24 * 60 * 60 + 1, false],
  [-1, true],
])('a sign-in with %d seconds left is renewed: %s', (left, isDue) => {
  const now = Date.UTC(2026, 11, 24);
  // Among three equal characters in a row, one ends a group of three bytes. There ">" becomes "+"
  // and "?" becomes "/", so the token contains both characters that a JWT replaces.
  const claims = btoa(JSON.stringify({ exp: now / 1000 + left, name: '>>>???' }));
  const token = `head.${claims.replaceAll('+', '-').replaceAll('/', '_').replaceAll('=', '')}.sign`;
  expect(endsSoon(token, now)).toBe(isDue);
});

test.each([
  ['a refused token', DoHTTPFailedCode, 'status code is 401', 'token'],
  ['a token refused over a socket', DialSocketFailedCode, 'bad handshake: 401', 'token'],
  ['a missing token', UnauthenticatedCode, '', 'token'],
  [
    'a replaced key share',
    MPCBadResultCode,
    JSON.stringify({ code: MPCBadResultCode }),
    'password',
  ],
  [
    "a service that doesn't respond",
    DialSocketFailedCode,
    'The service does not answer',
    undefined,
  ],
  ['a service that fails', DoHTTPFailedCode, 'status code is 503', undefined],
  ['an error text that is not a JSON object', DoHTTPFailedCode, 'null', undefined],
])('returns the right prompt, or none, for %s', (_what, code, errorMessage, type) => {
  const error = { code, errorMessage, serverErrorCode: null, closedReason: '' };
  expect(toExpiredSession(error)).toBe(type);
});

// `toExpiredBackup` reads the code from the message alone, so these rows also depend on how
// `ShareError` writes it.
test.each([
  ['another device has made new key shares', new ShareError(-1, 'replaced'), 'password'],
  ['the sign-in has expired', new ShareError(DoHTTPFailedCode, 'status code is 401'), 'token'],
  ['too many attempts', new ShareError(DoHTTPFailedCode, 'status code is 429'), undefined],
  ['no connection', new TypeError('Failed to fetch'), undefined],
])('the prompt after a failed check of the backup: %s', (_why, error, type) => {
  expect(toExpiredBackup(error)).toBe(type);
});
