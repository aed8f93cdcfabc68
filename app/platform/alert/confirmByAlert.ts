import { alert } from 'app/platform/alert';

interface Question {
  title: string;
  message?: string;
  cancel: string;
  agree: string;
  /** iOS draws the way to agree in bold. */
  isAgreePreferred?: boolean;
}

/** Asks before something that can't be taken back. Says whether it was agreed to. */
export const confirmByAlert = ({
  title,
  message,
  cancel,
  agree,
  isAgreePreferred: isPreferred,
}: Question): Promise<boolean> =>
  new Promise(resolve =>
    alert({
      title,
      message,
      buttons: [
        { text: cancel, style: 'cancel', onPress: () => resolve(false) },
        { text: agree, style: 'destructive', isPreferred, onPress: () => resolve(true) },
      ],
      onDismiss: () => resolve(false),
    }),
  );
