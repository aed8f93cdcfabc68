import type { AlertContent } from './types';

let locks = 0;

/** Makes all open alerts answer "Cancel" from now on, whichever button is pressed. */
export function cancelOpenAlerts(): void {
  locks += 1;
}

/**
 * Makes every button of an alert act as "Cancel" once the app has locked itself. Phones can't close an alert from code,
 * and somebody else may press its buttons then. An alert with a single button asks nothing and stays as it is.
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
