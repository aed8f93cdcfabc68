/*
 * Plays a haptic, a light impact unless the caller names another type.
 */
import { device } from 'app/platform/device';
import { haptics } from 'app/platform/haptics';
import type { HapticType } from 'app/platform/haptics/types';

type TrembleOptions = {
  type?: HapticType;
  /** Android phones don't vibrate. */
  iOSOnly?: boolean;
};

export const Haptick = {
  tremble({ type = 'impactLight', iOSOnly = false }: TrembleOptions = {}): void {
    // `iOSOnly` silences Android alone; elsewhere the haptic still plays.
    if (!iOSOnly || !device.isAndroid) haptics.play(type);
  },
};
