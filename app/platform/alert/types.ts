export interface AlertButton {
  text: string;
  style?: 'default' | 'cancel' | 'destructive';
  /** iOS shows this button in bold. */
  isPreferred?: boolean;
  onPress?: () => void;
}

export interface AlertContent {
  title: string;
  message?: string;
  /** A single "OK" when left out. */
  buttons?: AlertButton[];
  /** Whether the back button or a press beside the alert closes it. False when left out. */
  cancelable?: boolean;
  /** Whether a press still counts after the app has locked itself below the alert. False when left out. */
  outlivesLock?: boolean;
  /** Called when the alert was closed without one of its buttons. */
  onDismiss?: () => void;
}

/** Shows a system alert, above any that is already open. */
export type ShowAlert = (content: AlertContent) => void;
