import appLabels, { commonLabel } from 'app/design-system/labels/appLabels';
import { alert } from 'app/platform/alert';

/** Asks the user before a list is cleared, since that can't be undone. */
export const askToClear = (message: string, clear: () => void): void =>
  alert({
    title: commonLabel.areYouSure,
    message,
    buttons: [
      { text: appLabels.browserRecents.sure, onPress: clear },
      { text: commonLabel.cancel, style: 'cancel' },
    ],
  });
