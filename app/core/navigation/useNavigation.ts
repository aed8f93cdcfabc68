import { useNavigation as useAnyNavigation } from '@react-navigation/native';
import type { NativeStackNavigationProp } from '@react-navigation/native-stack';
import type {
  AuthParams,
  HomeParams,
  MainParams,
  RootParams,
  SharedParams,
  TopParams,
} from './routes';

// The navigation of the calling screen. These hooks differ only in their types, which contain the routes that the
// screen can reach.

/** For screens that belong to several navigators. */
export const useNavigation = () =>
  useAnyNavigation<NativeStackNavigationProp<SharedParams & TopParams>>();

/** For the screens of the unlocked wallet. */
export const useCompositedMainNavigation = () =>
  useAnyNavigation<
    NativeStackNavigationProp<Omit<MainParams & HomeParams & RootParams, 'Auth' | 'Unlock'>>
  >();

/** For the screens that lead to a first wallet. */
export const useAuthNavigation = () =>
  useAnyNavigation<NativeStackNavigationProp<Omit<AuthParams & RootParams, 'Main'>>>();

/** For screens that open above all others. */
export const useRootNavigation = () => useAnyNavigation<NativeStackNavigationProp<RootParams>>();
