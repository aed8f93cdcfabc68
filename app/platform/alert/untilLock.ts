import type { AlertContent } from './types';

let locks = 0;

/** Makes all open alerts answer "Cancel" from now on, whichever button is pressed. */
export function cancelOpenAlerts(): void {
  locks += 1;
}

/**
 * Phones can't close an alert from code, so it stays open when the app locks. Somebody else may press its buttons then:
 * each of them acts as "Cancel". An alert with a single button asks nothing and stays as it is.
 */
export function untilLock(content: AlertContent): AlertContent {
  const { buttons = [], onDismiss, outlivesLock } = content;
  if (outlivesLock || buttons.length < 2) return content;
  const asked = locks;
  const cancel = buttons.find(({ style }) => style === 'cancel')?.onPress ?? onDismiss;
  return {
    ...content,
    buttons: buttons.map(button => ({
      ...button,
      onPress: () => (locks === asked ? button.onPress : cancel)?.(),
    })),
  };
}
