import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { useWalletConnect } from 'app/connections/useWalletConnect';
import type { MainParams } from 'app/core/navigation/routes';
import { useAppSelector } from 'app/core/store/hooks';
import { usePushMessages } from 'app/features/main/notifications/ui/usePushMessages';
import { useAutoLock } from 'app/lock/useAutoLock';
import { useIgnoreMessages } from 'app/lock/useIgnoreMessages';
import { useInternetReachable } from 'app/lock/useInternetReachable';
import { useWarmBrowserTab } from 'app/shell/links/useWarmBrowserTab';
import { BiometricTypeWatcher } from './BiometricTypeWatcher';
import { HomeNavigator } from './HomeNavigator';
import { mainRoutes } from './mainRoutes';
import { ScreenLayout } from './ScreenLayout';
import { getScreen } from './screens';
import { useRouteLooks } from './useRouteLooks';

const Stack = createNativeStackNavigator<MainParams>();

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
