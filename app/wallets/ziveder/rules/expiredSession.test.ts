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
  const claims = btoa(JSON.stringify({ exp: now / 1000 + left, name: '>>>???' }));
  const token = `head.${claims.replaceAll('+', '-').replaceAll('/', '_').replaceAll('=', '')}.sign`;
  expect(endsSoon(token, now)).toBe(isDue);
});

test.each([
  ['a refused token', DoHTTPFailedCode, 'status code is 401', 'token'],
  ['the same over a socket', DialSocketFailedCode, 'bad handshake: 401', 'token'],
  ['no token', UnauthenticatedCode, '', 'token'],
  ['a replaced half', MPCBadResultCode, JSON.stringify({ code: MPCBadResultCode }), 'password'],
  ['a service that is away', DialSocketFailedCode, 'The service does not answer', undefined],
  ['a service in trouble', DoHTTPFailedCode, 'status code is 503', undefined],
  ['a JSON text that is no record', DoHTTPFailedCode, 'null', undefined],
])('after %s the user gets the prompt that helps', (_what, code, errorMessage, type) => {
  const error = { code, errorMessage, serverErrorCode: null, closedReason: '' };
  expect(toExpiredSession(error)).toBe(type);
});

test.each([
  ['another device has made new halves', new ShareError(-1, 'replaced'), 'password'],
  ['the sign-in is over', new ShareError(DoHTTPFailedCode, 'status code is 401'), 'token'],
  ['too many tries', new ShareError(DoHTTPFailedCode, 'status code is 429'), undefined],
  ['something else', new TypeError('Failed to fetch'), undefined],
])('a failed check of the backup: %s', (_why, error, type) => {
  expect(toExpiredBackup(error)).toBe(type);
});
