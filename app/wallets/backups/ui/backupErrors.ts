import { store } from 'app/core/store/access';
import { toastDestroy } from 'app/core/toast/toasts';
import appLabels from 'app/design-system/labels/appLabels';
import { device } from 'app/platform/device';
import { SignInCancelledError, SignInRequiredError } from 'app/platform/googleAccount/SignInError';
import { CloudError, OtherAccountError } from '../CloudStore';

const { cloudBackup, formatString, message } = appLabels;
const texts: Record<string, string | undefined> = cloudBackup.exceptions;

const SHOWN_MS = 4000;

export const CLOUD_NAME = device.isIOS ? 'iCloud' : 'Google Drive';

const UNKNOWN = `${message.somethingWrong}. ${message.tryAgain}`;
export const NOT_WRITTEN = formatString(cloudBackup.exceptions.UNABLE_TO_WRITE_BAK, CLOUD_NAME);

function findText(error: unknown): string | undefined {
  if (error instanceof CloudError) return texts[error.code];
  if (error instanceof OtherAccountError) {
    return formatString(cloudBackup.inOtherAccount, error.account);
  }
  const isSignedOut = error instanceof SignInCancelledError || error instanceof SignInRequiredError;
  return isSignedOut ? texts.GOOGLE_NOT_AVAILABLE : undefined;
}

/** The text for a failed backup or restore. `otherwise` is used if the error has no text of its own. */
export const toBackupMessage = (error: unknown, otherwise = UNKNOWN): string =>
  findText(error) ?? otherwise;

let lastWarning = '';

/** Shows the text of `toBackupMessage` in a toast, but nothing if the user closed the sign-in. */
export function showBackupError(error: unknown, otherwise?: string): void {
  if (error instanceof SignInCancelledError) return;
  lastWarning = toBackupMessage(error, otherwise);
  Toast.arise({ content: lastWarning, intent: 'warning', duration: SHOWN_MS });
}

/**
 * Closes the toast of `showBackupError`. Call this when the user tries again: the old warning would look like the new
 * result.
 */
export function closeBackupError(): void {
  for (const { id, content } of store.getState().toast.toasts) {
    if (content === lastWarning) toastDestroy(id);
  }
}
