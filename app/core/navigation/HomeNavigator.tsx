/*
 * Builds the bottom tabs of the home screen from the account's type and the tabs that are
 * disabled, and places the optional version sheet beside them. The tab bar is the app's own, and
 * the shared header is off.
 */
import { createBottomTabNavigator } from '@react-navigation/bottom-tabs';
import { useAppSelector } from 'app/core/store/hooks';
import { VersionSheet } from 'app/core/version/VersionSheet';
import { WalletType } from 'kits/wallet/WalletType';
import { selectHomeTabs } from './homeTabs';
import type { HomeParams } from './routes';
import { ScreenLayout } from './ScreenLayout';
import { getScreen } from './screens';
import { BottomTabs } from './tabBar/BottomTabs';
import { useDisabledBottomTabs } from './useDisabledBottomTabs';

const Tab = createBottomTabNavigator<HomeParams>();

export function HomeNavigator() {
  // Selects a boolean, so switching between two accounts that aren't view-only doesn't render the
  // tabs again. Without a current account it is false.
  const isViewOnly = useAppSelector(
    state => state.auth.currentAccount?.type === WalletType.ADDRESS,
  );
  const hidden = useDisabledBottomTabs();
  // A tab that isn't in the list has no route here at all. `getComponent` puts off fetching a
  // screen's component until that tab is rendered.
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
