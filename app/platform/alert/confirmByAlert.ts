import { alert } from 'app/platform/alert';

interface Question {
  title: string;
  message?: string;
  cancel: string;
  agree: string;
  /** iOS shows the `agree` button in bold. */
  isAgreePreferred?: boolean;
}

/** Asks for confirmation before an irreversible action. Resolves with `true` if the user agreed. */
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
