/*
 * Saves or shares an image of a mounted view under the owner's address as its name. Both actions
 * pass through `run`, which finds the view, logs failures and shows a warning instead of throwing.
 */
import { useOneAtATime } from 'app/core/loading/useOneAtATime';
import { showGenericWarning } from 'app/core/toast/toasts';
import appLabels from 'app/design-system/labels/appLabels';
import { DOUBLE_TAP_MS, sleepAsync } from 'app/design-system/time/waiting';
import { alert } from 'app/platform/alert';
import { links } from 'app/platform/links';
import { pictures } from 'app/platform/pictures';
import { useOwnerAddress } from 'app/wallets/ui/useWallets';
import type { RefObject } from 'react';
import type { HostInstance } from 'react-native';

const label = appLabels.myQr;

/** Saves or shares an image of the view. */
export function useQrPicture(view: RefObject<HostInstance | null>) {
  const name = useOwnerAddress();
  // One guard serves both actions, so that saving and sharing also exclude each other.
  const runAlone = useOneAtATime();
  const run = (action: string, work: (shown: HostInstance) => Promise<void>) =>
    runAlone(async () => {
      // The ref is null while the view isn't mounted, and then there is nothing to capture.
      if (!view.current) return;
      try {
        await work(view.current);
      } catch (error) {
        Log.error(action, error);
        showGenericWarning();
      }
    });
  return {
    save: () =>
      run('onPressSave', async shown => {
        // A refusal comes back as a value, not as an error, so it leads to the settings dialog
        // instead of the generic warning. It also skips the success toast and the pause.
        if ((await pictures.save(shown, name)) === 'denied') return askForPhotos();
        Toast.arise({ content: label.saved, intent: 'success' });
        // Saving may end before the second tap of a double tap, which would save another image.
        await sleepAsync(DOUBLE_TAP_MS);
      }),
    share: () =>
      run('onPressShare', async shown => {
        await pictures.share(shown, name);
      }),
  };
}

function askForPhotos(): void {
  const { title, cancel, settings } = label.photosRefused;
  alert({
    title,
    buttons: [
      { text: cancel, style: 'cancel' },
      { text: settings, onPress: () => void links.openSettings() },
    ],
  });
}
