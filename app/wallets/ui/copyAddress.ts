import { commonLabel } from 'app/design-system/labels/appLabels';
import { nextFrame } from 'app/design-system/time/waiting';
import { clipboard } from 'app/platform/clipboard';
import { isAddress, toChecksumAddress } from 'kits/chains';

const TOAST_MS = 700;

/** Copies an address with its checksum. The toast appears in the sheet or dialog that is open. */
export async function copyAddress(address: string): Promise<void> {
  if (!isAddress(address)) return;
  try {
    await clipboard.setText(toChecksumAddress(address));
  } catch (error) {
    Log.error('copyAddress', error);
    Toast.arise({ content: commonLabel.errorMessage, intent: 'danger', $custom: true });
    return;
  }
  await nextFrame();
  Toast.arise({
    content: commonLabel.copiedToClipboard,
    intent: 'success',
    duration: TOAST_MS,
    $custom: true,
  });
}
