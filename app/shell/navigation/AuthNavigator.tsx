import { createNativeStackNavigator } from '@react-navigation/native-stack';
import type { AuthParams } from 'app/core/navigation/routes';
import { useAppSelector } from 'app/core/store/hooks';
import appLabels from 'app/design-system/labels/appLabels';
import { detectLegacyWallet } from 'app/wallets/detectLegacyWallet';
import { useEffect, useState } from 'react';
import type { RouteLook } from './mainRoutes';
import { ScreenLayout } from './ScreenLayout';
import { getScreen } from './screens';
import { useRouteLooks } from './useRouteLooks';

const Stack = createNativeStackNavigator<AuthParams>();

type AuthRoute = { name: keyof AuthParams; look?: RouteLook; title?: string };

const legacyRoutes: AuthRoute[] = [
  { name: 'ExploreNewWallet' },
  { name: 'LegacyUnlock', look: 'header' },
];

const routes: AuthRoute[] = [
  { name: 'Welcome' },
  { name: 'Login' },
  { name: 'Register' },
  { name: 'RegisterEmailSocial' },
  { name: 'SetupRecoveryPassword' },
  { name: 'EnterRecoveryPassword' },
  { name: 'BackupFailed' },
  { name: 'ViewRecoveryPassword', look: 'header', title: appLabels.viewPassword.title },
  { name: 'EnableBiometric' },
  { name: 'SetupPINCode' },
  { name: 'ImportSeed', look: 'header' },
  { name: 'EnterSeed', look: 'header' },
  { name: 'CloudSync' },
  { name: 'CloudSyncList' },
  {
    name: 'AddWatchOnlyWallet',
    look: 'header',
    title: appLabels.manageWallet.addWatchOnlyWallet,
  },
  { name: 'WatchAddress' },
  { name: 'DiscoverAddresses' },
];

/** The way to a first wallet; whoever comes from an older install meets only the move of theirs. */
export function AuthNavigator() {
  const isIntroduced = useAppSelector(state => state.introduction.introduced);
  const [hasLegacy, setHasLegacy] = useState(false);
  const toOptions = useRouteLooks();

  useEffect(() => {
    void detectLegacyWallet().then(answer => setHasLegacy(answer.hasLegacy));
  }, []);

  const introduction: AuthRoute[] = isIntroduced ? [] : [{ name: 'GeneralIntroduction' }];
  const present = hasLegacy ? legacyRoutes : [...introduction, ...routes];
  return (
    <Stack.Navigator screenLayout={ScreenLayout}>
      {present.map(({ name, look = 'plain', title }) => (
        <Stack.Screen
          key={name}
          name={name}
          getComponent={() => getScreen(name)}
          options={toOptions(look, title)}
        />
      ))}
    </Stack.Navigator>
  );
}
