import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { useWalletConnect } from 'app/connections/walletConnect';
import { useInternetReachable } from 'app/core/app/useInternetReachable';
import { useWarmBrowserTab } from 'app/core/links/openLinks';
import { useAppSelector } from 'app/core/store/hooks';
import { usePushMessages } from 'app/features/main/notifications/ui/usePushMessages';
import { useAutoLock } from 'app/lock/useAutoLock';
import { useEffect } from 'react';
import { LogBox } from 'react-native';
import { BiometricTypeWatcher } from './BiometricTypeWatcher';
import { HomeNavigator } from './HomeNavigator';
import { RouteScreen } from './RouteScreen';
import { ScreenLayout } from './StandIn';
import { mainScreens } from './screens';
import { stackOptions, useRouteLooks } from './useRouteLooks';

const Stack = createNativeStackNavigator();

const { Unlock, ...openScreens } = mainScreens;

/** The wallet behind its lock: while it is locked there is no other route than "Unlock". */
export function MainNavigator() {
  const isOpen = useAppSelector(({ auth, app }) => !auth.appLockEnabled || app.isUnlocked);
  const toOptions = useRouteLooks();
  useWalletConnect();
  useInternetReachable();
  useAutoLock();
  useIgnoreMessages();
  usePushMessages();
  useWarmBrowserTab();
  return (
    <>
      <Stack.Navigator screenLayout={ScreenLayout} screenOptions={stackOptions}>
        {isOpen && <Stack.Screen name="Home" component={HomeNavigator} options={toOptions({})} />}
        {Object.entries(isOpen ? openScreens : { Unlock }).map(([name, screen]) => (
          <Stack.Screen
            key={name}
            name={name}
            component={RouteScreen}
            options={toOptions(screen)}
          />
        ))}
      </Stack.Navigator>
      <BiometricTypeWatcher />
    </>
  );
}

/** Hides two warnings of development builds that tell of no fault. */
function useIgnoreMessages(): void {
  useEffect(() => {
    LogBox.ignoreLogs([
      'Non-serializable values were found in the navigation state',
      '[Reanimated] The view with tag',
    ]);
  }, []);
}
