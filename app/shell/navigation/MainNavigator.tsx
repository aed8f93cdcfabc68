/*
 * Builds the stack of the wallet and runs the hooks that must live as long as it does. The lock
 * state decides which screens are registered at all, so locking removes the open screens instead
 * of covering them. The hooks and the biometric watcher sit outside that choice and keep running
 * while the wallet is locked.
 */
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { useWalletConnect } from 'app/connections/walletConnect/startWalletConnect';
import { useInternetReachable } from 'app/core/app/useInternetReachable';
import { useWarmBrowserTab } from 'app/core/links/openLinks';
import { setBiometricType } from 'app/core/settings/settingsSlice';
import { useAppDispatch, useAppSelector } from 'app/core/store/hooks';
import { useAppFocus } from 'app/design-system/screen/useAppFocus';
import { usePushMessages } from 'app/features/main/notifications/ui/usePushMessages';
import { useAutoLock } from 'app/lock/ui/useAutoLock';
import { credentials } from 'app/platform/credentials';
import type { BiometryType } from 'app/platform/credentials/types';
import { useEffect, useRef } from 'react';
import { LogBox } from 'react-native';
import { HomeNavigator } from './HomeNavigator';
import { RouteScreen } from './RouteScreen';
import { ScreenLayout } from './ScreenLayout';
import { mainScreens } from './screens';
import { stackOptions, useRouteLooks } from './useRouteLooks';

const Stack = createNativeStackNavigator();

/**
 * Kept apart so that the locked and the open set share no screen. If "Unlock" were in both, its
 * route would stay in the stack after unlocking.
 */
const { Unlock, ...openScreens } = mainScreens;

/** All screens of the wallet. While it is locked, "Unlock" is the only one. */
export function MainNavigator() {
  // Without an app lock, `isUnlocked` doesn't matter: with `appLockEnabled` false and `isUnlocked`
  // false, the wallet is still open.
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

/** Hides two harmless warnings, for developers who let `startApp` show warnings again. */
function useIgnoreMessages(): void {
  // LogBox hides a message that contains one of these strings, so the beginning of a warning is
  // enough.
  useEffect(() => {
    LogBox.ignoreLogs([
      'Non-serializable values were found in the navigation state',
      '[Reanimated] The view with tag',
    ]);
  }, []);
}

/** Updates the type of the biometric sensor in the settings. It may change while the app is in the background. */
function BiometricTypeWatcher() {
  const dispatch = useAppDispatch();
  const isFocused = useAppFocus();
  const lastSeen = useRef<BiometryType>(undefined);

  // Runs on mount if the app has focus, and again each time the focus returns.
  useEffect(() => {
    if (!isFocused) return;
    credentials.getBiometryType().then(
      type => {
        // A ref remembers the answer without causing a render. An unchanged type stops here, so
        // returning to the app doesn't touch the store.
        if (type === lastSeen.current) return;
        lastSeen.current = type;
        dispatch(setBiometricType(type ?? null));
      },
      error => Log.error('BiometricTypeWatcher', error),
    );
  }, [isFocused, dispatch]);

  return null;
}
