import { commonLabel } from 'app/design-system/labels/appLabels';
import { clipboard } from 'app/platform/clipboard';
import type { ToastOptions } from './toastSlice';

/** Copies a text and says so, or that it failed. Answers whether it is copied. */
export async function copyText(text: string, toast: ToastOptions): Promise<boolean> {
  try {
    await clipboard.setText(text);
  } catch (error) {
    Log.error('copyText', error);
    Toast.arise({ ...toast, content: commonLabel.errorMessage, intent: 'danger' });
    return false;
  }
  Toast.arise({ ...toast, intent: 'success' });
  return true;
}
