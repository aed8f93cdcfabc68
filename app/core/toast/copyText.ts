import { commonLabel } from 'app/design-system/labels/appLabels';
import { clipboard } from 'app/platform/clipboard';
import type { CopyOptions } from 'app/platform/clipboard/types';
import type { ToastOptions } from './toastSlice';

/** Copies a text, and shows a toast that says whether that worked. Returns whether the text was copied. */
export async function copyText(
  text: string,
  toast: ToastOptions,
  options?: CopyOptions,
): Promise<boolean> {
  try {
    await clipboard.setText(text, options);
  } catch (error) {
    Log.error('copyText', error);
    Toast.arise({ ...toast, content: commonLabel.errorMessage, intent: 'danger' });
    return false;
  }
  Toast.arise({ ...toast, intent: 'success' });
  return true;
}
