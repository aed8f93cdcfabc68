import type { AlertContent } from './types';

let locks = 0;

/** Has each alert that is open now answered by its "Cancel" only, whatever is pressed. */
export function cancelOpenAlerts(): void {
  locks += 1;
}

/**
 * An alert stays when the app locks itself below it: phones can't take it away. Whoever answers it then may be
 * somebody else. One with a single button asks nothing.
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
