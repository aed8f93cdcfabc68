/*
 * Mounts the navigation container with the screens, the loading modal, the toasts and the
 * background services inside it. When the container is ready, the first route goes to the crash
 * reports and `bootstrap` is dispatched. Later state changes pass through the same `followRoute`,
 * whose result decides whether a view is sent to tracking.
 */
import { DarkTheme, NavigationContainer } from '@react-navigation/native';
import { LoadingModal } from 'app/core/loading/LoadingModal';
import { navigationRef } from 'app/core/navigation/rootNavigate';
import { useAppDispatch } from 'app/core/store/hooks';
import { ToastContainer } from 'app/core/toast/ToastContainer';
import { trackingManager } from 'app/core/tracking/trackingManager';
import { crashReports } from 'app/platform/crashReports';
import { useRef } from 'react';
import { linkingOptions } from '../links/linkingOptions';
import { RootNavigator } from '../navigation/RootNavigator';
import { bootstrap } from '../start/bootstrap';
import { AppServices } from './AppServices';

const theme = { ...DarkTheme, colors: { ...DarkTheme.colors, background: '#000000' } };

/** The navigation root, which starts the app once it can show a screen. */
export function NavigationWrapper() {
  const dispatch = useAppDispatch();
  const lastRoute = useRef<string>(undefined);

  /** Gives the route's name, unless it is the same as before. */
  const followRoute = () => {
    const name = navigationRef.getCurrentRoute()?.name;
    // A state change that keeps the route's name, such as new params, gives undefined and is
    // neither recorded nor tracked.
    const isNew = name !== lastRoute.current;
    lastRoute.current = name;
    if (!name || !isNew) return undefined;
    crashReports.recordRoute(name);
    return name;
  };

  const onReady = () => {
    // The result is dropped, so the first route is recorded for crash reports but not sent as a
    // view.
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
