/*
 * Decides when the version sheet opens and with what content. The first effect loads the news once
 * the app is far enough along, and puts them into React state; the second presents them when the
 * user may be interrupted. Presenting an introduction records its version in the store, which
 * keeps both effects from showing it again. A mandatory update skips that record and loads its
 * news anew whenever the app becomes active.
 */
import { useAppDispatch, useAppSelector } from 'app/core/store/hooks';
import {
  TrackingActionType,
  TrackingCategory,
  trackingManager,
} from 'app/core/tracking/trackingManager';
import { useBottomSheetModal } from 'app/design-system';
import { requestInteractions, whenIdle } from 'app/design-system/time/waiting';
import { addIntroducedVersion } from 'app/features/onboarding/state/introductionSlice';
import { appState } from 'app/platform/appState';
import { useEffect, useState } from 'react';
import { FeatureIntroSheetView, SheetType } from './FeatureIntroSheetView';
import {
  getCurrentVersionBanner,
  getLatestVersionBanner,
  type VersionNews,
} from './versionBanners';
import { getSemverVersion } from './versionsApi';

const SETTLE_MS = 1000;

export interface FeatureIntroSheetProps {
  isForceUpdate: boolean;
  /** False while the sheet would interrupt the user. */
  isWelcome?: boolean;
}

/**
 * Shows once per version what is new in it. With `isForceUpdate`, it blocks the app for as long as the server requires
 * an update.
 */
export function FeatureIntroSheet({ isForceUpdate, isWelcome = true }: FeatureIntroSheetProps) {
  const dispatch = useAppDispatch();
  const sheet = useBottomSheetModal();
  const [news, setNews] = useState<VersionNews>();
  // A mandatory update doesn't wait for the user to unlock the app, but an introduction does.
  const isOpen = useAppSelector(({ app }) => (isForceUpdate ? app.isReady : app.isUnlocked));
  const introducedVersions = useAppSelector(state => state.introduction.introducedVersions);

  useEffect(() => {
    const isDue = isForceUpdate || !introducedVersions.includes(getSemverVersion());
    if (!isOpen || !isDue) return;
    // Belongs to one run of the effect. The cleanup clears it, so a slow request can't set news
    // for outdated props.
    let isWanted = true;

    const load = async () => {
      // The screen below the sheet renders first.
      await whenIdle();
      // Checked before the request as well, because the props may have changed during the wait.
      if (!isWanted) return;
      const getNews = isForceUpdate ? getLatestVersionBanner : getCurrentVersionBanner;
      const found = await dispatch(getNews()).unwrap();
      // An empty result leaves the earlier news in place, so a sheet that is already open stays.
      if (found && isWanted) setNews(found);
    };

    // Failures are only logged. For a mandatory update, the next return to the app tries again.
    const fetchNews = () =>
      void load().catch(error => Log.error('FeatureIntroSheet - init', error));
    fetchNews();
    // A React state would miss a return to the app right after leaving it.
    const stop = isForceUpdate
      ? appState.subscribe(status => status === 'active' && fetchNews())
      : undefined;
    return () => {
      isWanted = false;
      stop?.();
    };
  }, [isForceUpdate, isOpen, introducedVersions, dispatch]);

  // Compares the version of the loaded news, which needn't have been checked by the first effect.
  // A mandatory update never counts as told, so that it can be presented again.
  const isTold = !isForceUpdate && news && introducedVersions.includes(news.version);
  useEffect(() => {
    if (!news || isTold || !isWelcome) return;
    const { version, banner } = news;
    // News without a banner closes the sheet that earlier news may have opened.
    if (!banner) {
      sheet.current?.dismiss();
      return;
    }
    let isWanted = true;
    requestInteractions(() => {
      // The effect may have been cleaned up while the callback was waiting, for example because
      // `isWelcome` became false.
      if (!isWanted) return;
      sheet.current?.present(banner);
      // Recorded only now, not on loading, so an introduction that was cancelled before it
      // appeared is still due. The dispatch makes `isTold` true if the store adds the version, and
      // the effect then stops early.
      if (!isForceUpdate) dispatch(addIntroducedVersion(version));
      trackingManager.sendEvent(TrackingActionType.Access, TrackingCategory.FeatureIntro, '', {
        action_properties: {
          banner_id: banner.id,
          type: isForceUpdate ? SheetType.FORCE_UPDATE : SheetType.INTRO,
        },
      });
    }, SETTLE_MS);
    return () => {
      isWanted = false;
    };
  }, [news, isTold, isWelcome, isForceUpdate, dispatch, sheet]);

  return (
    <FeatureIntroSheetView
      ref={sheet}
      isMandatory={isForceUpdate}
      bannerId={news?.banner?.id ?? ''}
      ctaLabel={news?.banner?.ctaLabel ?? ''}
      redirectUrl={news?.banner?.redirectUrl ?? ''}
    />
  );
}
