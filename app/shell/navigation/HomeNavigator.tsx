import { createBottomTabNavigator } from '@react-navigation/bottom-tabs';
import { useDisabledBottomTabs } from 'app/core/navigation/bottomTabs';
import type { HomeParams } from 'app/core/navigation/routes';
import { useAppSelector } from 'app/core/store/hooks';
import { VersionSheet } from 'app/shell/version/VersionSheet';
import { WalletType } from 'kits/wallet/WalletType';
import { RouteScreen } from './RouteScreen';
import { ScreenLayout } from './StandIn';
import { BottomTabs } from './tabBar/BottomTabs';
import { selectHomeTabs } from './tabBar/homeTabs';

const Tab = createBottomTabNavigator<HomeParams>();

export function HomeNavigator() {
  const isViewOnly = useAppSelector(
    state => state.auth.currentAccount?.type === WalletType.ADDRESS,
  );
  const hidden = useDisabledBottomTabs();
  return (
    <>
      <Tab.Navigator
        tabBar={props => <BottomTabs {...props} />}
        screenLayout={ScreenLayout}
        screenOptions={{ headerShown: false }}
      >
        {selectHomeTabs(isViewOnly, hidden).map(name => (
          <Tab.Screen key={name} name={name} component={RouteScreen} />
        ))}
      </Tab.Navigator>
      <VersionSheet isForceUpdate={false} />
    </>
  );
}
