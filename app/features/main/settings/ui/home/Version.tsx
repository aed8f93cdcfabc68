import { ENV } from 'app/core/config/buildConfig';
import { setExperimentalEnabled } from 'app/core/settings/settingsSlice';
import { useAppDispatch, useAppSelector } from 'app/core/store/hooks';
import { KestrelNetwork } from 'app/design-system/icons/KestrelNetwork';
import appLabels from 'app/design-system/labels/appLabels';
import { OptionItem } from 'app/design-system/list/OptionItem';
import { nextFrame } from 'app/design-system/time/waiting';
import { device } from 'app/platform/device';
import { timeSince } from 'kits/timeSince';
import { useRef } from 'react';

const label = appLabels.addressSettings;

const TAPS = 10;
const TAP_PAUSE_MS = 1000;

const versionText =
  ENV === 'production' ? device.appVersion : `${device.appVersion} (${device.buildNumber})`;

/** The app's version. Ten quick taps switch the experimental mode on or off. */
export function Version() {
  const dispatch = useAppDispatch();
  const isExperimental = useAppSelector(state => state.settings.experimentalEnabled);
  const taps = useRef({ count: 0, lastAt: 0 });

  const tap = async () => {
    const isQuick = timeSince(taps.current.lastAt) < TAP_PAUSE_MS;
    taps.current = { count: isQuick ? taps.current.count + 1 : 1, lastAt: Date.now() };
    if (taps.current.count !== TAPS) return;
    dispatch(setExperimentalEnabled(!isExperimental));
    await nextFrame();
    Toast.arise({
      content: isExperimental ? label.experimentalDisabled : label.experimentalEnabled,
      intent: 'success',
    });
  };
  return (
    <OptionItem
      icon={<KestrelNetwork />}
      label={label.version}
      suffix={versionText}
      onPress={tap}
    />
  );
}
