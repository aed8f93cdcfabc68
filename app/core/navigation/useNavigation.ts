import { useNavigation as useAnyNavigation } from '@react-navigation/native';
import type { NativeStackNavigationProp } from '@react-navigation/native-stack';
import type { AuthParams, HomeParams, MainParams, RootParams } from './routes';

/** The calling screen's navigation; the four differ only in the routes that they know. */
export const useNavigation = () =>
  useAnyNavigation<NativeStackNavigationProp<MainParams & AuthParams & HomeParams & RootParams>>();
export const useCompositedMainNavigation = () =>
  useAnyNavigation<NativeStackNavigationProp<MainParams & HomeParams>>();
export const useAuthNavigation = () => useAnyNavigation<NativeStackNavigationProp<AuthParams>>();
export const useRootNavigation = () => useAnyNavigation<NativeStackNavigationProp<RootParams>>();
