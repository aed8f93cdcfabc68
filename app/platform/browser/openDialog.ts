import { dialogStyles } from './dialogStyles';

export interface DialogButton<Answer> {
  text: string;
  look: 'primary' | 'secondary' | 'critical' | 'quiet';
  answer: Answer;
}

interface DialogContent<Answer> {
  title: string;
  message?: string;
  buttons: DialogButton<Answer>[];
  /** The answer if the user presses Escape. Without it, Escape does nothing. */
  escapeAnswer?: Answer;
  /** The answer if the user presses beside the dialog. Without it, such a press does nothing. */
  outsideAnswer?: Answer;
}

let count = 0;

function element<Tag extends keyof HTMLElementTagNameMap>(tag: Tag, className = '', text = '') {
  const made = document.createElement(tag);
  made.className = className;
  made.textContent = text;
  return made;
}

export function addDialogStyles(): void {
  if (document.getElementById('system-dialog-styles')) return;
  const style = element('style', '', dialogStyles);
  style.id = 'system-dialog-styles';
  document.head.append(style);
}

/**
 * Shows a dialog like a system alert of a phone, above everything in the page. The browser's own modal dialog keeps the
 * focus inside and restores it afterwards.
 */
export function openDialog<Answer>(content: DialogContent<Answer>): Promise<Answer> {
  addDialogStyles();
  count += 1;
  const dialog = element('dialog', 'system-dialog');
  dialog.setAttribute('role', 'alertdialog');
  // Otherwise a second Escape would close the dialog, even though the page prevents it.
  dialog.setAttribute('closedby', 'none');

  const body = element('div', 'content');
  const title = element('h2', '', content.title);
  title.id = `system-dialog-title-${count}`;
  dialog.setAttribute('aria-labelledby', title.id);
  body.append(title);
  if (content.message) {
    const message = element('p', '', content.message);
    message.id = `system-dialog-message-${count}`;
    dialog.setAttribute('aria-describedby', message.id);
    body.append(message);
  }
  const buttons = element('div', 'buttons');
  body.append(buttons);
  dialog.append(body);
  document.body.append(dialog);

  return new Promise(resolve => {
    const close = (answer: Answer) => {
      dialog.close();
      dialog.remove();
      resolve(answer);
    };
    for (const { text, look, answer } of content.buttons) {
      const button = element('button', look, text);
      button.type = 'button';
      button.addEventListener('click', () => close(answer));
      buttons.append(button);
    }
    dialog.addEventListener('keydown', event => {
      if (event.key !== 'Escape') return;
      event.preventDefault();
      event.stopPropagation();
      if (content.escapeAnswer !== undefined) close(content.escapeAnswer);
    });
    dialog.addEventListener('click', event => {
      const isOutside = event.target === dialog;
      if (isOutside && content.outsideAnswer !== undefined) close(content.outsideAnswer);
    });
    dialog.showModal();
  });
}
