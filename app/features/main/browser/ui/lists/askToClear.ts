import appLabels, { commonLabel } from 'app/design-system/labels/appLabels';
import { alert } from 'app/platform/alert';

/** What is cleared can't be brought back. */
export const askToClear = (message: string, clear: () => void): void =>
  alert({
    title: commonLabel.areYouSure,
    message,
    buttons: [
      { text: appLabels.browserRecents.sure, onPress: clear },
      { text: commonLabel.cancel, style: 'cancel' },
    ],
  });
