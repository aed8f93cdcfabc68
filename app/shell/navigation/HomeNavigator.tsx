import { createBottomTabNavigator } from '@react-navigation/bottom-tabs';
import { useDisabledBottomTabs } from 'app/core/navigation/bottomTabs';
import { useAppSelector } from 'app/core/store/hooks';
import { WalletType } from 'kits/wallet/WalletType';
import { enableScreens } from 'react-native-screens';
import { VersionSheet } from '../version/VersionSheet';
import { RouteScreen } from './RouteScreen';
import { ScreenLayout } from './StandIn';
import { BottomTabs } from './tabBar/BottomTabs';
import { selectHomeTabs } from './tabBar/homeTabs';

// Browsers need to be told: else the keyboard would reach the buttons of tabs that nobody sees.
enableScreens();

const Tab = createBottomTabNavigator();

/** The tabs of the open wallet. */
export function HomeNavigator() {
  const isViewOnly = useAppSelector(
    state => state.auth.currentAccount?.type === WalletType.ADDRESS,
  );
  const hidden = useDisabledBottomTabs();
  return (
    <>
      <Tab.Navigator
        // The navigator's other properties change with each drawing, and would draw the bar anew.
        tabBar={({ state, navigation }) => <BottomTabs state={state} navigation={navigation} />}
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
