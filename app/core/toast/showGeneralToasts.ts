/*
 * Raises toasts with fixed texts, one for errors, whose intent the caller may change, and one for
 * success.
 */
import { commonLabel } from 'app/design-system/labels/appLabels';
import type { ToastOptions } from './toastTypes';

export const showGeneralError = (intent: ToastOptions['intent'] = 'danger'): void =>
  Toast.arise({ content: commonLabel.errorMessage, intent });

export const showGeneralSuccess = (): void =>
  Toast.arise({ content: commonLabel.successful, intent: 'success' });
