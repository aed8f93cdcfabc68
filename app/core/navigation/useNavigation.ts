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

// The calling screen's navigation. The four differ only in the routes that they know, which are those
// that the screen can reach.

/** For what stands in several navigators. */
export const useNavigation = () =>
  useAnyNavigation<NativeStackNavigationProp<SharedParams & TopParams>>();

/** For the screens of the open wallet. */
export const useCompositedMainNavigation = () =>
  useAnyNavigation<
    NativeStackNavigationProp<Omit<MainParams & HomeParams & RootParams, 'Auth' | 'Unlock'>>
  >();

/** For the screens on the way to a first wallet. */
export const useAuthNavigation = () =>
  useAnyNavigation<NativeStackNavigationProp<Omit<AuthParams & RootParams, 'Main'>>>();

/** For what opens above everything. */
export const useRootNavigation = () => useAnyNavigation<NativeStackNavigationProp<RootParams>>();
