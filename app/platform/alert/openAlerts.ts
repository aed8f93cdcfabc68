import type { AlertContent } from './types';

/** The open alerts in tests, where there is no page to show them. The last one is on top. */
export const openAlerts: AlertContent[] = [];

/** Presses a button of the top alert, which closes it. */
export function pressAlertButton(text: string) {
  const content = openAlerts.at(-1);
  const button = content?.buttons?.find(candidate => candidate.text === text);
  if (!button) throw new Error(`No open alert has the button "${text}"`);
  openAlerts.pop();
  button.onPress?.();
}
