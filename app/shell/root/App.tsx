import { DarkTheme, NavigationContainer } from '@react-navigation/native';
import { useAppDimensions } from 'app/core/app/useAppDimensions';
import { SENTRY_DSN } from 'app/core/config/buildConfig';
import { filterCrashEvent } from 'app/core/crash/filterCrashEvent';
import { LoadingModal } from 'app/core/loading/LoadingModal';
import { useWhenNeeded } from 'app/core/loading/useWhenNeeded';
import { navigationRef } from 'app/core/navigation/rootNavigate';
import { useAppDispatch, useAppSelector } from 'app/core/store/hooks';
import { ToastContainer } from 'app/core/toast/ToastContainer';
import { requestAnalyticsPermissions, trackingManager } from 'app/core/tracking/trackingManager';
import { whenIdle } from 'app/design-system/time/waiting';
import { SiteSignOut } from 'app/features/main/browser/ui/SiteSignOut';
import { crashReports } from 'app/platform/crashReports';
import { splash } from 'app/platform/splash';
import { useEffect, useRef, useState } from 'react';
import { linkingOptions } from '../links/linkPaths';
import { useDeeplink } from '../links/useDeeplink';
import { screensLoaded } from '../navigation/loadingScreens';
import { RootNavigator } from '../navigation/RootNavigator';
import { bootstrap } from '../start/appStart';
import { VersionSheet } from '../version/VersionSheet';
import { AppProviders } from './AppProviders';

splash.preventAutoHide();
crashReports.start({ dsn: SENTRY_DSN, beforeSend: filterCrashEvent });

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

  /** Adds the current route to crash reports. Returns its name if it has changed. */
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
      <LittleBrowserLayer />
      <LoadingModal />
      <ToastContainer />
      <AppServices />
    </NavigationContainer>
  );
}

/**
 * Services that run next to the screens for as long as the app runs. They are separate from the navigation root, so
 * that their state changes don't re-render all screens.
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
      <SiteSignOut />
    </>
  ) : null;
}

/** Handles requests of dApps and of Kestrel's own pages. Its code is loaded when the first request arrives. */
function SiteRequests() {
  const isAsked = useAppSelector(
    ({ actionQueue, app }) =>
      actionQueue.currentAction !== null ||
      app.backToDAppModal.isVisible ||
      app.chainsNotEnabledModal.isVisible,
  );
  const Sheets = useWhenNeeded(isAsked, loadSheets);
  const Handler = useWhenNeeded(isAsked, loadHandler);
  return (
    <>
      {Sheets && <Sheets />}
      {Handler && <Handler />}
    </>
  );
}

const loadSheets = () =>
  import('app/features/main/dapps/ui/DappSheets').then(module => module.DappSheets);
const loadHandler = () =>
  import('app/features/main/browser/ui/firstParty/CustomActionsHandler').then(
    module => module.CustomActionsHandler,
  );
const loadLittleBrowser = () =>
  import('app/features/main/browser/ui/little/LittleBrowserSheet').then(
    module => module.LittleBrowserSheet,
  );

/** The browser sheet that can open above any screen. */
function LittleBrowserLayer() {
  const request = useAppSelector(({ app, browser }) =>
    app.isUnlocked ? browser.littleBrowser : null,
  );
  const Sheet = useWhenNeeded(request !== null, loadLittleBrowser);
  return request && Sheet ? <Sheet request={request} /> : null;
}

async function showFirstScreen(): Promise<void> {
  await screensLoaded();
  await splash.hide({ fade: true });
  trackingManager.startSession();
  void requestAnalyticsPermissions();
  // Preloads the code of sheets and gestures, for which the next screen would otherwise wait.
  void whenIdle().then(() => import('app/design-system/sheet/BottomSheet'));
}
