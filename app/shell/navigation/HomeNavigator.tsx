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

// Browsers need to be told: else the keyboard would reach the buttons of tabs that nobody sees.
enableScreens();

const Tab = createBottomTabNavigator();

/**
 * On phones the way back leads to the first tab. A browser has one history for the wallet and the pages in its
 * frames: whoever left a site for the first tab would take the site a page back. So there each tab is a step on.
 */
const BACK_BEHAVIOR = device.isAndroid || device.isIOS ? 'firstRoute' : 'fullHistory';

/**
 * A browser that finds a text brings it to the middle, and would move the whole tab for it: buttons that aren't
 * needed yet wait below its edge. React Native has no type for that.
 */
const UNMOVED =
  device.isAndroid || device.isIOS ? undefined : ({ overflow: 'clip' } as object as ViewStyle);

/** The navigator lets each tab be touched, whatever the stack around them says of its screens. */
const TabLayout = ({ children }: { children: ReactNode }) => (
  <View style={[arrivingStyle, UNMOVED]}>
    <ScreenLayout>{children}</ScreenLayout>
  </View>
);

const loadZivederSession = () =>
  import('app/wallets/ziveder/ui/ZivederSession').then(module => module.ZivederSession);

/** Interrupts nobody: it waits until the tabs are in front and nothing lies over them. */
function VersionIntroduction() {
  const isFocused = useIsFocused();
  const isCovered = useIsCovered();
  return <VersionSheet isForceUpdate={false} isWelcome={isFocused && !isCovered} />;
}

/** The tabs of the open wallet. */
export function HomeNavigator() {
  const tabs = useAppSelector(selectHomeTabs);
  // It also goes on with a sign-in that comes back to a wallet which has locked meanwhile.
  const needsZiveder = useAppSelector(
    state =>
      state.auth.ssoResponseUrl !== undefined ||
      selectAllWallets(state).some(({ type }) => type === WalletType.MPC),
  );
  const ZivederSession = useWhenNeeded(needsZiveder, loadZivederSession);
  return (
    <>
      <Tab.Navigator
        // The navigator's other properties change with each drawing, and would draw the bar anew.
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
