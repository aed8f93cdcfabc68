import { store } from 'app/core/store/access';
import { arise, destroy, flee } from './toastSlice';
import type { ToastOptions } from './toastTypes';

/** Shows a toast. The oldest gives way when there are too many. */
export function toastArise(options: ToastOptions): void {
  const [oldest] = store.getState().toast.toasts;
  store.dispatch(arise(options));
  const isPushedOut = oldest && !store.getState().toast.toasts.some(({ id }) => id === oldest.id);
  if (isPushedOut) oldest.onDismiss?.();
}

export const toastFlee = (id: string) => void store.dispatch(flee(id));

export const toastDestroy = (id: string) => void store.dispatch(destroy(id));
