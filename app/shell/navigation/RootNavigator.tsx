/*
 * Switches the whole app between onboarding and the wallet, depending on whether the store holds a
 * wallet. Only one of "Main" and "Auth" is registered at a time, so the first wallet replaces
 * onboarding without a call to navigate, and there is no way back to it. The top screens are
 * registered in both cases.
 */
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { useAppSelector } from 'app/core/store/hooks';
import { selectHasLegacyWallet, selectHasWallet } from 'app/wallets/state/selectWallets';
import { useEffect } from 'react';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { MainNavigator } from './MainNavigator';
import { RouteScreen } from './RouteScreen';
import { ScreenLayout } from './ScreenLayout';
import { authScreens, topScreens } from './screens';
import { stackOptions, useRouteLooks } from './useRouteLooks';

const Stack = createNativeStackNavigator();

/** Onboarding until there is a wallet, then the wallet. */
export function RootNavigator() {
  const hasWallet = useAppSelector(selectHasWallet);
  const { top, bottom, left, right } = useSafeAreaInsets();

  // Copies the insets to a global, where code that can't call the hook can read them. Effects run
  // after rendering, so a component that reads the global during the first render doesn't find
  // these values yet.
  useEffect(() => {
    globalThis.SafeInset = { top, bottom, left, right };
  }, [top, bottom, left, right]);

  return (
    <Stack.Navigator
      screenLayout={ScreenLayout}
      screenOptions={{ ...stackOptions, headerShown: false }}
    >
      {hasWallet ? (
        <Stack.Screen name="Main" component={MainNavigator} />
      ) : (
        <Stack.Screen name="Auth" component={AuthNavigator} />
      )}
      {Object.keys(topScreens).map(name => (
        <Stack.Screen key={name} name={name} component={RouteScreen} />
      ))}
    </Stack.Navigator>
  );
}

/**
 * These three depend on conditions, so they are taken out of the list here and added back in
 * `AuthNavigator`.
 */
const { ExploreNewWallet, LegacyUnlock, GeneralIntroduction, ...usualScreens } = authScreens;

/** The screens that lead to a first wallet. Users of an older install see only the screens that migrate its wallets. */
function AuthNavigator() {
  const isIntroduced = useAppSelector(state => state.introduction.introduced);
  const hasLegacy = useAppSelector(selectHasLegacyWallet);
  const toOptions = useRouteLooks();

  const introduction = isIntroduced ? {} : { GeneralIntroduction };
  // The order counts, because the stack starts with its first screen: without a legacy wallet, a
  // user who hasn't been introduced starts at "GeneralIntroduction".
  const present = hasLegacy
    ? { ExploreNewWallet, LegacyUnlock }
    : { ...introduction, ...usualScreens };
  return (
    <Stack.Navigator screenLayout={ScreenLayout} screenOptions={stackOptions}>
      {Object.entries(present).map(([name, screen]) => (
        <Stack.Screen key={name} name={name} component={RouteScreen} options={toOptions(screen)} />
      ))}
    </Stack.Navigator>
  );
}
