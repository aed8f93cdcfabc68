import { rootNavigate } from './rootNavigate';
import type { HomeParams, RootParams } from './routes';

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

/** Opens the places of the app from code outside the screens; `done` runs after failures too. */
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
