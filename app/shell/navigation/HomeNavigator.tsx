import { createBottomTabNavigator } from '@react-navigation/bottom-tabs';
import type { HomeParams } from 'app/core/navigation/routes';
import { useDisabledBottomTabs } from 'app/core/navigation/useDisabledBottomTabs';
import { useAppSelector } from 'app/core/store/hooks';
import { VersionSheet } from 'app/shell/version/VersionSheet';
import { WalletType } from 'kits/wallet/WalletType';
import { selectHomeTabs } from './homeTabs';
import { ScreenLayout } from './ScreenLayout';
import { getScreen } from './screens';
import { BottomTabs } from './tabBar/BottomTabs';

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
          <Tab.Screen key={name} name={name} getComponent={() => getScreen(name)} />
        ))}
      </Tab.Navigator>
      <VersionSheet isForceUpdate={false} />
    </>
  );
}
