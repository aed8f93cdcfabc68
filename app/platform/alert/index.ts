import { type DialogButton, openDialog } from '../browser/openDialog';
import { openAlerts } from './openAlerts';
import type { AlertButton, AlertContent, ShowAlert } from './types';
import { untilLock } from './untilLock';

const looks = { default: 'primary', cancel: 'secondary', destructive: 'critical' } as const;

type Answer = AlertButton | 'dismissed';

async function draw({ title, message, buttons, cancelable, onDismiss }: AlertContent) {
  const shown: AlertButton[] = buttons?.length ? buttons : [{ text: 'OK' }];
  const dismissed = cancelable ? 'dismissed' : undefined;
  const answer = await openDialog<Answer>({
    title,
    message,
    buttons: shown.map(
      (button): DialogButton<Answer> => ({
        text: button.text,
        look: looks[button.style ?? 'default'],
        answer: button,
      }),
    ),
    escapeAnswer: shown.find(button => button.style === 'cancel') ?? dismissed,
    outsideAnswer: dismissed,
  });
  if (answer === 'dismissed') onDismiss?.();
  else answer.onPress?.();
}

export const alert: ShowAlert = content => {
  const shown = untilLock(content);
  if (typeof document === 'undefined') openAlerts.push(shown);
  else void draw(shown);
};
