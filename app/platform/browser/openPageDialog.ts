import { addDialogStyles } from './openDialog';

/** Shows a web page over the app, with a "Done" button, like the in-app browser of a phone. */
export function openPageDialog(url: string, onClose: () => void) {
  addDialogStyles();
  const dialog = document.createElement('dialog');
  dialog.className = 'system-dialog page';
  dialog.setAttribute('role', 'dialog');
  dialog.setAttribute('aria-label', new URL(url).host);

  const bar = document.createElement('div');
  bar.className = 'bar';
  const host = document.createElement('span');
  host.textContent = new URL(url).host;
  const button = document.createElement('button');
  button.type = 'button';
  button.className = 'secondary';
  button.textContent = 'Done';
  bar.append(host, button);
  const frame = document.createElement('iframe');
  frame.title = 'Web page';
  frame.src = url;
  dialog.append(bar, frame);
  document.body.append(dialog);

  dialog.addEventListener('close', () => {
    dialog.remove();
    onClose();
  });
  const close = () => dialog.close();
  button.addEventListener('click', close);
  dialog.showModal();
  return { frame, close };
}
