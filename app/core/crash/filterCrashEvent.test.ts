import { FetchError } from 'expo/src/winter/fetch/FetchErrors';
import { filterCrashEvent } from './filterCrashEvent';

const NO_NETWORK = 'TypeError: Network request failed';

test.each([
  ['a fatal event, whatever its message', { level: 'fatal' }, NO_NETWORK, true],
  ['an error', { level: 'error' }, new Error('Boom'), true],
  ['an error of a failed request', { level: 'error' }, new Error(NO_NETWORK), false],
  [
    'a request that failed on a phone',
    { level: 'error' },
    new FetchError('Unable to resolve host'),
    false,
  ],
  ['a failed request thrown as a text', { level: 'error' }, NO_NETWORK, false],
  ['a warning', { level: 'warning' }, new Error('Boom'), false],
  ['an event whose cause has no message', { level: 'error' }, undefined, true],
])('%s', (_what, event, originalException, isSent) => {
  expect(filterCrashEvent(event, { originalException })).toBe(isSent ? event : null);
});
