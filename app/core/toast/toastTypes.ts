import type { ReactElement } from 'react';

export type ToastIntent = 'common' | 'success' | 'warning' | 'danger';

export interface ToastOptions {
  content: string | ReactElement;
  intent?: ToastIntent;
  /** Milliseconds; 0 keeps the toast until it is tapped. */
  duration?: number;
  /** Whether a tap closes the toast. */
  closable?: boolean;
  onDismiss?: () => void;
  testID?: string;
  /** Leaves the toast to a container of the same kind, such as one in a sheet. */
  $custom?: boolean;
}

export interface ToastRecord extends ToastOptions {
  id: string;
  intent: ToastIntent;
  duration: number;
  closable: boolean;
  /** False once the toast has closed and waits for its removal. */
  open: boolean;
}

export interface ToastService {
  /** Shows a short message. */
  arise: (options: ToastOptions) => void;
}
