/*
 * Mounts the navigation tree and drives the app's start from it. When the container is ready it
 * dispatches `bootstrap`, and the saga that takes this action sets `isReady`. That flag runs
 * `onAppReady`, and the intro sheet mounts only after it resolves. Route changes pass through
 * `followRoute`, which both navigation callbacks share.
 */
import { DarkTheme, NavigationContainer } from '@react-navigation/native';
import { crashReports } from 'app/platform/crashReports';
import { splash } from 'app/platform/splash';
import { lazy, Suspense, useEffect, useRef, useState } from 'react';
import { useAppDimensions } from '../app/useAppDimensions';
import { linkingOptions } from '../links/linkingOptions';
import { useDeeplink } from '../links/useDeeplink';
import { LoadingModal } from '../loading/LoadingModal';
import { screensLoaded } from '../navigation/loadingScreens';
import { navigationRef } from '../navigation/navigationRef';
import { RootNavigator } from '../navigation/RootNavigator';
import { bootstrap } from '../start/bootstrap';
import { useAppDispatch, useAppSelector } from '../store/hooks';
import { ToastContainer } from '../toast/ToastContainer';
import { requestAnalyticsPermissions } from '../tracking/requestAnalyticsPermissions';
import { trackingManager } from '../tracking/trackingManager';

const theme = { ...DarkTheme, colors: { ...DarkTheme.colors, background: '#000000' } };

/**
 * `lazy` needs a default export, so the named one is wrapped. The import starts at the first
 * render, which `isShown` holds back.
 */
const FeatureIntroSheet = lazy(async () => ({
  default: (await import('../version/FeatureIntroSheet')).FeatureIntroSheet,
}));

/** The navigation root, which starts the app once it can show a screen. */
export function NavigationWrapper() {
  const dispatch = useAppDispatch();
  const isReady = useAppSelector(state => state.app.isReady);
  // A ref, so that remembering a route causes no render.
  const lastRoute = useRef<string>(undefined);
  useDeeplink();
  useAppDimensions();

  const [isShown, setIsShown] = useState(false);

  useEffect(() => {
    if (isReady) void onAppReady().then(() => setIsShown(true));
  }, [isReady]);

  /** Gives the route's name, unless it is the same as before. */
  const followRoute = () => {
    const name = navigationRef.getCurrentRoute()?.name;
    const isNew = name !== lastRoute.current;
    lastRoute.current = name;
    // State changes that keep the route's name, such as new params, yield nothing and so send no
    // second view.
    if (!name || !isNew) return undefined;
    crashReports.recordRoute(name);
    return name;
  };

  // The first route goes to the crash reports but isn't sent as a view, since the tracking session
  // starts later, in `onAppReady`.
  const onReady = () => {
    followRoute();
    dispatch(bootstrap());
  };

  const onStateChange = () => {
    const name = followRoute();
    if (name) trackingManager.sendView(name);
  };

  return (
    <NavigationContainer
      ref={navigationRef}
      theme={theme}
      linking={linkingOptions}
      documentTitle={{ formatter: () => 'Kestrel Wallet' }}
      onReady={onReady}
      onStateChange={onStateChange}
    >
      <RootNavigator />
      <LoadingModal />
      <ToastContainer />
      {isShown && (
        <Suspense fallback={null}>
          <FeatureIntroSheet isForceUpdate />
        </Suspense>
      )}
    </NavigationContainer>
  );
}

/** Analytics begin, and the person is asked for them, once the first screen is there. */
async function onAppReady(): Promise<void> {
  await screensLoaded();
  await splash.hide({ fade: true });
  trackingManager.startSession();
  // Not awaited, so the intro sheet doesn't wait for the person's answer.
  void requestAnalyticsPermissions();
}
