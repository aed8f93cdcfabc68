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
 * On phones, going back leads from any tab to the first one. In browsers, it leads to the tab that was open before. The
 * browser's history also contains the pages of the embedded sites, so a jump to the first tab would take such a site
 * back a page, too.
 */
const BACK_BEHAVIOR = device.isAndroid || device.isIOS ? 'firstRoute' : 'fullHistory';

/**
 * Keeps a tab from being scrolled as a whole. When a browser's text search finds a match, it scrolls the match to the
 * middle, and some buttons are hidden below the tab's edge. React Native has no type for "clip".
 */
const UNMOVED =
  device.isAndroid || device.isIOS ? undefined : ({ overflow: 'clip' } as object as ViewStyle);

/**
 * `arrivingStyle` makes a new screen ignore touches for a moment. The tab navigator overrides it for its tabs, so it is
 * set here again.
 */
const TabLayout = ({ children }: { children: ReactNode }) => (
  <View style={[arrivingStyle, UNMOVED]}>
    <ScreenLayout>{children}</ScreenLayout>
  </View>
);

const loadZivederSession = () =>
  import('app/wallets/ziveder/ui/ZivederSession').then(module => module.ZivederSession);

/**
 * Introduces a new version of the app. Waits until the tabs are visible and nothing covers them, so that it doesn't
 * interrupt the user.
 */
function VersionIntroduction() {
  const isFocused = useIsFocused();
  const isCovered = useIsCovered();
  return <VersionSheet isForceUpdate={false} isWelcome={isFocused && !isCovered} />;
}

/** The home tabs, which are shown while the wallet is unlocked. */
export function HomeNavigator() {
  const tabs = useAppSelector(selectHomeTabs);
  // Without a Ziveder wallet, `ZivederSession` is needed only to complete a sign-in whose screen was closed, because
  // the app has locked itself or was ended.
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
