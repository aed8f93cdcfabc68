import { createBottomTabNavigator } from '@react-navigation/bottom-tabs';
import { useIsFocused } from '@react-navigation/native';
import { useWhenNeeded } from 'app/core/loading/useWhenNeeded';
import { selectHomeTabs } from 'app/core/navigation/homeTabs';
import { useAppSelector } from 'app/core/store/hooks';
import { useIsCovered } from 'app/design-system/sheet/openLayers';
import { device } from 'app/platform/device';
import { selectAllWallets } from 'app/wallets/state/selectWallets';
import { WalletType } from 'kits/wallet/WalletType';
import type { ReactNode } from 'react';
import { View, type ViewStyle } from 'react-native';
import { enableScreens } from 'react-native-screens';
import { VersionSheet } from '../version/VersionSheet';
import { RouteScreen } from './RouteScreen';
import { ScreenLayout } from './ScreenLayout';
import { BottomTabs } from './tabBar/BottomTabs';
import { arrivingStyle } from './useRouteLooks';

// Needed in browsers: otherwise the keyboard would reach the buttons of hidden tabs.
enableScreens();

const Tab = createBottomTabNavigator();

/**
 * On phones, going back leads to the first tab. A browser has one history for the wallet and the pages in its frames:
 * returning to the first tab would go back in it, and take the site in the frame back a page, too. So in browsers, each
 * tab adds a step to the history.
 */
const BACK_BEHAVIOR = device.isAndroid || device.isIOS ? 'firstRoute' : 'fullHistory';

/**
 * When a browser's text search finds a match, it scrolls the match to the middle. It would move the whole tab, because
 * some buttons wait below the tab's edge. React Native has no type for "clip".
 */
const UNMOVED =
  device.isAndroid || device.isIOS ? undefined : ({ overflow: 'clip' } as object as ViewStyle);

/**
 * Sets `arrivingStyle` again: the tab navigator makes each tab touchable at once, whatever the stack around it sets for
 * its screens.
 */
const TabLayout = ({ children }: { children: ReactNode }) => (
  <View style={[arrivingStyle, UNMOVED]}>
    <ScreenLayout>{children}</ScreenLayout>
  </View>
);

const loadZivederSession = () =>
  import('app/wallets/ziveder/ui/ZivederSession').then(module => module.ZivederSession);

/** Waits until the tabs are visible and nothing covers them, so that it doesn't interrupt the user. */
function VersionIntroduction() {
  const isFocused = useIsFocused();
  const isCovered = useIsCovered();
  return <VersionSheet isForceUpdate={false} isWelcome={isFocused && !isCovered} />;
}

/** The tabs of the open wallet. */
export function HomeNavigator() {
  const tabs = useAppSelector(selectHomeTabs);
  // Also needed to continue a sign-in whose link comes back after the wallet has locked.
  const needsZiveder = useAppSelector(
    state =>
      state.auth.ssoResponseUrl !== undefined ||
      selectAllWallets(state).some(({ type }) => type === WalletType.MPC),
  );
  const ZivederSession = useWhenNeeded(needsZiveder, loadZivederSession);
  return (
    <>
      <Tab.Navigator
        // Passes only these two: the other properties change with each render, and would re-render the bar.
        tabBar={({ state, navigation }) => <BottomTabs state={state} navigation={navigation} />}
        screenLayout={TabLayout}
        backBehavior={BACK_BEHAVIOR}
        screenOptions={{ headerShown: false }}
      >
        {tabs.map(name => (
          <Tab.Screen key={name} name={name} component={RouteScreen} />
        ))}
      </Tab.Navigator>
      <VersionIntroduction />
      {needsZiveder && ZivederSession && <ZivederSession />}
    </>
  );
}
