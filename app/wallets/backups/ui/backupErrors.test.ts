/*
 * Checks which text a failed backup puts into the toast. The error's own text wins over the
 * caller's fallback, and the general text is the last choice.
 */
import { SignInCancelledError, SignInRequiredError } from 'app/platform/googleAccount/SignInError';
import { CloudError } from '../CloudStore';
import { NOT_WRITTEN, showBackupError } from './backupErrors';

const unwritten = 'Unable to write data to your Google Drive. Please try again!';
const signedOut = 'Please log in to your Google Drive account in order to proceed further.';

test.each([
  ['a cloud without a backup', new CloudError('UNABLE_TO_FIND_BAK'), undefined, /^This wallet is/],
  ['a phrase that is gone', new CloudError('UNABLE_TO_RETRIEVE_SECRET_WORDS'), NOT_WRITTEN, /seed/],
  ['an account that is signed out', new SignInRequiredError(), undefined, signedOut],
  ['an interrupted upload', new TypeError('Failed to fetch'), NOT_WRITTEN, unwritten],
  ['an unknown error', 'oops', undefined, 'Something went wrong. Please try again later'],
  ['a sign-in that the user closed', new SignInCancelledError(), NOT_WRITTEN, undefined],
])('shows the right text for %s', (_what, error, otherwise, text) => {
  const arise = jest.spyOn(Toast, 'arise').mockImplementation();
  showBackupError(error, otherwise);
  const said = arise.mock.calls.map(([{ content }]) => content);
  // Restored before the assertion, so that a failing row can't leave the spy to the next one.
  arise.mockRestore();
  // `undefined` means no toast at all. A string becomes an unanchored pattern here, so it needn't
  // be the whole text.
  expect(said).toEqual(text === undefined ? [] : [expect.stringMatching(text)]);
});
