import {
  CommonActions,
  createNavigationContainerRef,
  StackActions,
} from '@react-navigation/native';
import type { HomeParams, RootParams } from './routes';

// Navigation from code outside the screens. It does nothing before there are any.

/** The one reference to the navigation root; `isReady()` tells whether it holds a route yet. */
export const navigationRef = createNavigationContainerRef<RootParams>();

type RootRoute = {
  [Name in keyof RootParams]: [name: Name, params?: RootParams[Name]];
}[keyof RootParams];

/** Opens a root route, or goes back to it: there is never a second wallet above the first. */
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

/** Opens the places of the app; `done` runs after failures too. */
export const Navigate = {
  auth: (params?: RootParams['Auth'], done?: () => void) =>
    attempt('auth', () => rootNavigate('Auth', params), done),
  main: (params?: RootParams['Main'], done?: () => void) =>
    attempt('main', () => rootNavigate('Main', params), done),
  home: (params?: HomeTarget, done?: () => void) =>
    attempt(
      'home',
      // What lies over the tabs goes, instead of a second home screen coming over it.
      () => rootNavigate('Main', { screen: 'Home', params: params as HomeTarget, pop: true }),
      done,
    ),
  webView: (params: RootParams['WebView'], done?: () => void) =>
    attempt('webView', () => rootNavigate('WebView', params), done),
};
