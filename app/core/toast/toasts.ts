import { store } from 'app/core/store/access';
import { commonLabel } from 'app/design-system/labels/appLabels';
import { arise, destroy, flee, type ToastOptions } from './toastSlice';

/** Shows a toast. If there are too many, the oldest is removed. */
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

/** An error whose message can be shown to the user. */
export class ExplainedError extends Error {}

const EXPLANATION_SHOWN_MS = 8000;

/** Shows the message of an `ExplainedError`. For all other errors, it shows a general one. */
export function showError(error: unknown, intent: ToastOptions['intent'] = 'danger'): void {
  if (!(error instanceof ExplainedError)) showGeneralError(intent);
  else Toast.arise({ content: error.message, intent, duration: EXPLANATION_SHOWN_MS });
}

export const showGeneralSuccess = (): void =>
  Toast.arise({ content: commonLabel.successful, intent: 'success' });

/** For failures where the user can only try again. */
export const showGenericWarning = (): void =>
  Toast.arise({ content: commonLabel.tryAgainLater, intent: 'warning' });
