/*
 * Builds the native stack of the wallet and swaps its whole set of screens on one boolean. The
 * lock state decides whether the stack gets the entries of `mainRoutes` or the single unlock
 * screen, and the function from `useRouteLooks` turns an entry's look and title into its options.
 * The other hooks are called before that choice, so they stay mounted in both states, as does
 * `BiometricTypeWatcher`.
 */
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { useWarmBrowserTab } from 'app/core/links/useWarmBrowserTab';
import { useAutoLock } from 'app/core/lock/useAutoLock';
import { useIgnoreMessages } from 'app/core/lock/useIgnoreMessages';
import { useInternetReachable } from 'app/core/lock/useInternetReachable';
import { useAppSelector } from 'app/core/store/hooks';
import { useWalletConnect } from 'app/features/main/dapps/ui/useWalletConnect';
import { usePushMessages } from 'app/features/main/notifications/ui/usePushMessages';
import { BiometricTypeWatcher } from './BiometricTypeWatcher';
import { HomeNavigator } from './HomeNavigator';
import { mainRoutes } from './mainRoutes';
import type { MainParams } from './routes';
import { ScreenLayout } from './ScreenLayout';
import { getScreen } from './screens';
import { useRouteLooks } from './useRouteLooks';

const Stack = createNativeStackNavigator<MainParams>();

/** The wallet behind its lock: while it is locked there is no other route than "Unlock". */
export function MainNavigator() {
  // With the app lock switched off, `isUnlocked` has no say. With it on, the wallet opens only
  // once `isUnlocked` is true. When the value flips to false, React Navigation drops the routes
  // that are no longer declared, so no wallet screen stays beneath the unlock screen.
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
      <Stack.Navigator screenLayout={ScreenLayout}>
        {isOpen ? (
          mainRoutes.map(({ name, look, title }) => (
            <Stack.Screen
              key={name}
              name={name}
              getComponent={() => (name === 'Home' ? HomeNavigator : getScreen(name))}
              options={toOptions(look, title)}
            />
          ))
        ) : (
          <Stack.Screen
            name="Unlock"
            getComponent={() => getScreen('Unlock')}
            options={toOptions('modal')}
          />
        )}
      </Stack.Navigator>
      <BiometricTypeWatcher />
    </>
  );
}
