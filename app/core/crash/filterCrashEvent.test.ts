/*
 * Runs the crash filter over a table of events and thrown values, and checks for each row whether
 * the report is kept or dropped.
 */
import { FetchError } from 'expo/src/winter/fetch/FetchErrors';
import { filterCrashEvent } from './filterCrashEvent';

/**
 * The name in front matters: the filter must find this message anywhere in the text, not just at
 * its start.
 */
const NO_NETWORK = 'TypeError: Network request failed';

test.each([
  ['a fatal event is sent, whatever its message', { level: 'fatal' }, NO_NETWORK, true],
  ['an error is sent', { level: 'error' }, new Error('Boom'), true],
  ['a failed request is not sent', { level: 'error' }, new Error(NO_NETWORK), false],
  [
    'a failed request on a phone is not sent',
    { level: 'error' },
    new FetchError('Unable to resolve host'),
    false,
  ],
  [
    'a failed request that is thrown as a string is not sent',
    { level: 'error' },
    NO_NETWORK,
    false,
  ],
  ['a warning is not sent', { level: 'warning' }, new Error('Boom'), false],
  ['an error without a known cause is sent', { level: 'error' }, undefined, true],
])('%s', (_what, event, originalException, isSent) => {
  // `toBe` compares identity, so a report that is sent must be the very object that came in, not a
  // copy.
  expect(filterCrashEvent(event, { originalException })).toBe(isSent ? event : null);
});
