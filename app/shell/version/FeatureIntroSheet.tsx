import { useAppDispatch, useAppSelector } from 'app/core/store/hooks';
import {
  TrackingActionType,
  TrackingCategory,
  trackingManager,
} from 'app/core/tracking/trackingManager';
import { useBottomSheetModal } from 'app/design-system';
import { useAppFocus } from 'app/design-system/screen/useAppFocus';
import { requestInteractions, whenIdle } from 'app/design-system/time/waiting';
import { addIntroducedVersion } from 'app/features/onboarding/state/introductionSlice';
import { useEffect, useState } from 'react';
import { FeatureIntroSheetView, SheetType } from './FeatureIntroSheetView';
import { getCurrentVersionBanner, getLatestVersionBanner } from './versionBanners';
import { getSemverVersion } from './versionsApi';

const SETTLE_MS = 1000;

/**
 * Tells, once per version, what is new in it; or, when the server demands an update, blocks the app
 * until it is updated.
 */
export function FeatureIntroSheet({ isForceUpdate }: { isForceUpdate: boolean }) {
  const dispatch = useAppDispatch();
  const sheet = useBottomSheetModal();
  const [shown, setShown] = useState({ bannerId: '', ctaLabel: '', redirectUrl: '' });
  const isFocused = useAppFocus();
  const isOpen = useAppSelector(({ app }) => (isForceUpdate ? app.isReady : app.isUnlocked));
  const introducedVersions = useAppSelector(state => state.introduction.introducedVersions);

  useEffect(() => {
    const isDue = isForceUpdate ? isFocused : !introducedVersions.includes(getSemverVersion());
    if (!isOpen || !isDue) return;
    let isWanted = true;

    const show = async () => {
      // The screen that it comes over is drawn first.
      await whenIdle();
      if (!isWanted) return;
      const load = isForceUpdate ? getLatestVersionBanner : getCurrentVersionBanner;
      const found = await dispatch(load()).unwrap();
      if (!found || !isWanted) return;
      const { version, banner } = found;
      setShown({ bannerId: banner.id, ctaLabel: banner.ctaLabel, redirectUrl: banner.redirectUrl });
      requestInteractions(() => {
        if (!isWanted) return;
        sheet.current?.present(banner);
        if (!isForceUpdate) dispatch(addIntroducedVersion(version));
        trackingManager.sendEvent(TrackingActionType.Access, TrackingCategory.FeatureIntro, '', {
          action_properties: {
            banner_id: banner.id,
            type: isForceUpdate ? SheetType.FORCE_UPDATE : SheetType.INTRO,
          },
        });
      }, SETTLE_MS);
    };

    show().catch(error => Log.error('FeatureIntroSheet - init', error));
    return () => {
      isWanted = false;
    };
  }, [isForceUpdate, isOpen, isFocused, introducedVersions, dispatch, sheet]);

  return <FeatureIntroSheetView ref={sheet} isMandatory={isForceUpdate} {...shown} />;
}
