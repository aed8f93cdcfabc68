import { store } from 'app/core/store/access';
import { commonLabel } from 'app/design-system/labels/appLabels';
import { arise, destroy, flee, type ToastOptions } from './toastSlice';

/** Shows a toast. The oldest gives way when there are too many. */
export function toastArise(options: ToastOptions): void {
  const [oldest] = store.getState().toast.toasts;
  store.dispatch(arise(options));
  const isPushedOut = oldest && !store.getState().toast.toasts.some(({ id }) => id === oldest.id);
  if (isPushedOut) oldest.onDismiss?.();
}

export const toastFlee = (id: string) => void store.dispatch(flee(id));

export const toastDestroy = (id: string) => void store.dispatch(destroy(id));

export const showGeneralError = (intent: ToastOptions['intent'] = 'danger'): void =>
  Toast.arise({ content: commonLabel.errorMessage, intent });

/** An error whose message is a text for the person. */
export class ExplainedError extends Error {}

const EXPLANATION_SHOWN_MS = 8000;

/** Says what went wrong, or at least that something did. */
export function showError(error: unknown, intent: ToastOptions['intent'] = 'danger'): void {
  if (!(error instanceof ExplainedError)) showGeneralError(intent);
  else Toast.arise({ content: error.message, intent, duration: EXPLANATION_SHOWN_MS });
}

export const showGeneralSuccess = (): void =>
  Toast.arise({ content: commonLabel.successful, intent: 'success' });

/** For failures that the person can do nothing about but try again. */
export const showGenericWarning = (): void =>
  Toast.arise({ content: commonLabel.tryAgainLater, intent: 'warning' });
