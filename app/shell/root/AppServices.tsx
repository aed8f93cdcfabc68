import { useAppDimensions } from 'app/core/app/useAppDimensions';
import { useAppSelector } from 'app/core/store/hooks';
import { requestAnalyticsPermissions, trackingManager } from 'app/core/tracking/trackingManager';
import { splash } from 'app/platform/splash';
import { useEffect, useState } from 'react';
import { useDeeplink } from '../links/useDeeplink';
import { screensLoaded } from '../navigation/loadingScreens';
import { VersionSheet } from '../version/VersionSheet';

/**
 * What runs beside the screens for as long as the app does. It stands apart from the navigation
 * root, so that its news don't draw all screens again.
 */
export function AppServices() {
  const isReady = useAppSelector(state => state.app.isReady);
  const [isShown, setIsShown] = useState(false);
  useDeeplink();
  useAppDimensions();

  useEffect(() => {
    if (isReady) void showFirstScreen().then(() => setIsShown(true));
  }, [isReady]);

  return isShown ? <VersionSheet isForceUpdate /> : null;
}

async function showFirstScreen(): Promise<void> {
  await screensLoaded();
  await splash.hide({ fade: true });
  trackingManager.startSession();
  void requestAnalyticsPermissions();
}
