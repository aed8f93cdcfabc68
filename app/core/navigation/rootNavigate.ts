import {
  CommonActions,
  createNavigationContainerRef,
  StackActions,
} from '@react-navigation/native';
import type { HomeParams, RootParams } from './routes';

// Navigation for code outside the screens. It does nothing before the first screen is mounted.

/** The ref of the navigation root. `isReady()` returns whether it has a route yet. */
export const navigationRef = createNavigationContainerRef<RootParams>();

type RootRoute = {
  [Name in keyof RootParams]: [name: Name, params?: RootParams[Name]];
}[keyof RootParams];

/** Opens a root route, or returns to it if it is already open: there is never a second wallet above the first. */
export function rootNavigate(...[name, params]: RootRoute): void {
  if (!navigationRef.isReady()) return;
  navigationRef.dispatch(CommonActions.navigate(name, params, { pop: true }));
}

export function rootReplace(...[name, params]: RootRoute): void {
  if (navigationRef.isReady()) navigationRef.dispatch(StackActions.replace(name, params));
}

type HomeTarget = {
  [Tab in keyof HomeParams]: { screen: Tab; params?: HomeParams[Tab] };
}[keyof HomeParams];

function attempt(name: string, navigate: () => void, done?: () => void): void {
  try {
    navigate();
  } catch (error) {
    Log.error(`Navigate | ${name}() | e: `, error);
  }
  done?.();
}

/** Opens the main screens of the app. `done` is called even after an error. */
export const Navigate = {
  auth: (params?: RootParams['Auth'], done?: () => void) =>
    attempt('auth', () => rootNavigate('Auth', params), done),
  main: (params?: RootParams['Main'], done?: () => void) =>
    attempt('main', () => rootNavigate('Main', params), done),
  home: (params?: HomeTarget, done?: () => void) =>
    attempt(
      'home',
      // Closes the screens above the tabs, instead of opening a second home screen.
      () => rootNavigate('Main', { screen: 'Home', params: params as HomeTarget, pop: true }),
      done,
    ),
  webView: (params: RootParams['WebView'], done?: () => void) =>
    attempt('webView', () => rootNavigate('WebView', params), done),
};
