/*
 * Chooses the onboarding screens from two facts: whether the introduction was seen, which the
 * store knows, and whether a legacy wallet exists, which is detected after mounting.
 */
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { useAppSelector } from 'app/core/store/hooks';
import { detectLegacyWallet } from 'app/wallets/detectLegacyWallet';
import { useEffect, useState } from 'react';
import { RouteScreen } from './RouteScreen';
import { ScreenLayout } from './StandIn';
import { authScreens } from './screens';
import { useRouteLooks } from './useRouteLooks';

const Stack = createNativeStackNavigator();

const { ExploreNewWallet, LegacyUnlock, GeneralIntroduction, ...usual } = authScreens;

/** The way to a first wallet; whoever comes from an older install meets only the move of theirs. */
export function AuthNavigator() {
  const isIntroduced = useAppSelector(state => state.introduction.introduced);
  // Until the detection answers, this is false, so the usual screens are shown first and are
  // replaced if a legacy wallet turns up.
  const [hasLegacy, setHasLegacy] = useState(false);
  const toOptions = useRouteLooks();

  useEffect(() => {
    void detectLegacyWallet().then(answer => setHasLegacy(answer.hasLegacy));
  }, []);

  // Spread first below, because the stack starts with its first screen.
  const introduction = isIntroduced ? {} : { GeneralIntroduction };
  const present = hasLegacy ? { ExploreNewWallet, LegacyUnlock } : { ...introduction, ...usual };
  return (
    <Stack.Navigator screenLayout={ScreenLayout}>
      {Object.entries(present).map(([name, screen]) => (
        <Stack.Screen key={name} name={name} component={RouteScreen} options={toOptions(screen)} />
      ))}
    </Stack.Navigator>
  );
}
