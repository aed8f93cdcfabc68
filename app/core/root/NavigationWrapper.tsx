import { DarkTheme, NavigationContainer } from '@react-navigation/native';
import { crashReports } from 'app/platform/crashReports';
import { splash } from 'app/platform/splash';
import { useEffect, useRef } from 'react';
import { navigationRef } from '../navigation/navigationRef';
import { RootNavigator } from '../navigation/RootNavigator';
import { bootstrap } from '../start/bootstrap';
import { useAppDispatch, useAppSelector } from '../store/hooks';

const theme = { ...DarkTheme, colors: { ...DarkTheme.colors, background: '#000000' } };

/** The navigation root, which starts the app once it can show a screen. */
export function NavigationWrapper() {
  const dispatch = useAppDispatch();
  const isReady = useAppSelector(state => state.app.isReady);
  const lastRoute = useRef<string>(undefined);

  useEffect(() => {
    if (isReady) void splash.hide({ fade: true });
  }, [isReady]);

  const recordRoute = () => {
    const name = navigationRef.getCurrentRoute()?.name;
    if (name && name !== lastRoute.current) crashReports.recordRoute(name);
    lastRoute.current = name;
  };

  const onReady = () => {
    recordRoute();
    dispatch(bootstrap());
  };

  return (
    <NavigationContainer
      ref={navigationRef}
      theme={theme}
      documentTitle={{ formatter: () => 'Kestrel Wallet' }}
      onReady={onReady}
      onStateChange={recordRoute}
    >
      <RootNavigator />
    </NavigationContainer>
  );
}
