export interface AlertButton {
  text: string;
  style?: 'default' | 'cancel' | 'destructive';
  onPress?: () => void;
}

export interface AlertContent {
  title: string;
  message?: string;
  /** A single "OK" when left out. */
  buttons?: AlertButton[];
  /** Whether Escape, the back button or a press beside the alert closes it. False when left out. */
  cancelable?: boolean;
  /** Called when the alert was closed without one of its buttons. */
  onDismiss?: () => void;
}

/** Shows a system alert. Alerts that are raised while one is open follow it. */
export type ShowAlert = (content: AlertContent) => void;
