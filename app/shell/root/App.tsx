import { DarkTheme, NavigationContainer } from '@react-navigation/native';
import { useAppDimensions } from 'app/core/app/useAppDimensions';
import { SENTRY_DSN } from 'app/core/config/buildConfig';
import { filterCrashEvent } from 'app/core/crash/filterCrashEvent';
import { LoadingModal } from 'app/core/loading/LoadingModal';
import { navigationRef } from 'app/core/navigation/rootNavigate';
import { useAppDispatch, useAppSelector } from 'app/core/store/hooks';
import { ToastContainer } from 'app/core/toast/ToastContainer';
import { requestAnalyticsPermissions, trackingManager } from 'app/core/tracking/trackingManager';
import { crashReports } from 'app/platform/crashReports';
import { splash } from 'app/platform/splash';
import { type ComponentType, useEffect, useRef, useState } from 'react';
import { linkingOptions } from '../links/linkPaths';
import { useDeeplink } from '../links/useDeeplink';
import { screensLoaded } from '../navigation/loadingScreens';
import { RootNavigator } from '../navigation/RootNavigator';
import { bootstrap } from '../start/rootSaga';
import { VersionSheet } from '../version/VersionSheet';
import { AppProviders } from './AppProviders';

splash.preventAutoHide();
crashReports.start({ dsn: SENTRY_DSN, beforeSend: filterCrashEvent });

/** The root component, mounted by the platform. */
export const App = crashReports.wrap(function App() {
  return (
    <AppProviders>
      <NavigationWrapper />
    </AppProviders>
  );
});

const theme = { ...DarkTheme, colors: { ...DarkTheme.colors, background: '#000000' } };

/** The navigation root, which starts the app once it can show a screen. */
function NavigationWrapper() {
  const dispatch = useAppDispatch();
  const lastRoute = useRef<string>(undefined);

  /** Gives the route's name, unless it is the same as before. */
  const followRoute = () => {
    const name = navigationRef.getCurrentRoute()?.name;
    const isNew = name !== lastRoute.current;
    lastRoute.current = name;
    if (!name || !isNew) return undefined;
    crashReports.recordRoute(name);
    return name;
  };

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
      <AppServices />
    </NavigationContainer>
  );
}

/**
 * What runs beside the screens for as long as the app does. It stands apart from the navigation
 * root, so that its news don't draw all screens again.
 */
function AppServices() {
  const isReady = useAppSelector(state => state.app.isReady);
  const [isShown, setIsShown] = useState(false);
  useDeeplink();
  useAppDimensions();

  useEffect(() => {
    if (isReady) void showFirstScreen().then(() => setIsShown(true));
  }, [isReady]);

  return isShown ? (
    <>
      <VersionSheet isForceUpdate />
      <SiteRequests />
    </>
  ) : null;
}

/** Their sheets are loaded with the first request. */
function SiteRequests() {
  const isAsked = useAppSelector(
    ({ actionQueue, app }) =>
      actionQueue.currentAction !== null ||
      app.backToDAppModal.isVisible ||
      app.chainsNotEnabledModal.isVisible,
  );
  const [Sheets, setSheets] = useState<ComponentType>();
  useEffect(() => {
    if (!isAsked || Sheets) return;
    import('app/features/main/dapps/ui/DappSheets').then(
      ({ DappSheets }) => setSheets(() => DappSheets),
      error => Log.error('DappSheets', error),
    );
  }, [isAsked, Sheets]);
  return Sheets ? <Sheets /> : null;
}

async function showFirstScreen(): Promise<void> {
  await screensLoaded();
  await splash.hide({ fade: true });
  trackingManager.startSession();
  void requestAnalyticsPermissions();
}
