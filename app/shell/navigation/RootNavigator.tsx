import { createNativeStackNavigator } from '@react-navigation/native-stack';
import type { RootParams } from 'app/core/navigation/routes';
import { useAppSelector } from 'app/core/store/hooks';
import { selectHasWallet } from 'app/wallets/state/selectWallets';
import { useEffect } from 'react';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { AuthNavigator } from './AuthNavigator';
import { MainNavigator } from './MainNavigator';
import { RouteScreen } from './RouteScreen';
import { ScreenLayout } from './StandIn';

const Stack = createNativeStackNavigator<RootParams>();

/** Onboarding until there is a wallet, then the wallet. */
export function RootNavigator() {
  const hasWallet = useAppSelector(selectHasWallet);
  const { top, bottom, left, right } = useSafeAreaInsets();

  useEffect(() => {
    globalThis.SafeInset = { top, bottom, left, right };
  }, [top, bottom, left, right]);

  return (
    <Stack.Navigator screenLayout={ScreenLayout} screenOptions={{ headerShown: false }}>
      {hasWallet ? (
        <Stack.Screen name="Main" component={MainNavigator} />
      ) : (
        <Stack.Screen name="Auth" component={AuthNavigator} />
      )}
      <Stack.Screen name="WebView" component={RouteScreen} />
      <Stack.Screen name="SetupCompleted" component={RouteScreen} />
    </Stack.Navigator>
  );
}
