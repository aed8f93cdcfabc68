/*
 * Declares the root stack with its header hidden and a single route, `Auth`, which shows
 * `StartScreen`.
 */
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { StartScreen } from 'app/features/onboarding/ui/StartScreen';

const Stack = createNativeStackNavigator();

export function RootNavigator() {
  return (
    <Stack.Navigator screenOptions={{ headerShown: false }}>
      <Stack.Screen name="Auth" component={StartScreen} />
    </Stack.Navigator>
  );
}
