import {
  findFocusedRoute,
  getActionFromState,
  getPathFromState,
  getStateFromPath,
  type LinkingOptions,
  type NavigationState,
  type PartialState,
} from '@react-navigation/native';
import { openWithoutTab } from 'app/core/links/LittleBrowser';
import { getLinkPath, linkPrefixes } from 'app/core/links/linkPrefixes';
import { navigationRef } from 'app/core/navigation/rootNavigate';
import type { HomeParams, RootParams, RouteName } from 'app/core/navigation/routes';
import { store } from 'app/core/store/access';
import { closePopOvers } from 'app/design-system/popover/openPopOvers';
import { closeScreenSheets } from 'app/design-system/sheet/screenSheets';
import { linkParameters, linkTable } from './linkTable';

type Screens = PartialState<NavigationState>;
type ShownScreens = Parameters<typeof getPathFromState>[0];

/** A link with a longer parameter is ignored. */
export const MAX_VALUE_LENGTH = 2048;

const getReaders = (route: string) => linkParameters[route as RouteName] ?? {};

/** The screens that a path such as "dex/2020" opens; `undefined` if any part of the path is invalid. */
export function parseLinkPath(path: string): Screens | undefined {
  const [place = '', ...query] = path.replace(/#.*$/, '').split('?');
  const given = [...new URLSearchParams(query.join('?'))];
  const isRepeated = new Set(given.map(([name]) => name)).size < given.length;
  if (isRepeated || given.some(([, value]) => value.length > MAX_VALUE_LENGTH)) return undefined;

  const state = getStateFromPath(place, linkTable);
  const route = state && findFocusedRoute(state);
  if (!route) return undefined;
  const texts: Record<string, string> = { ...Object.fromEntries(given), ...route.params };
  const params = Object.entries(getReaders(route.name))
    .filter(([name]) => texts[name] !== undefined)
    .map(([name, read]) => [name, read(texts[name] ?? '')]);
  if (params.some(([, value]) => value === undefined)) return undefined;
  // With `path`, the route would show the link's original text in the address bar.
  Object.assign(route, { params: Object.fromEntries(params), path: undefined });
  return state;
}

/**
 * The path of the current screen, for a browser's address bar. Routes contain PINs, recovery phrases and functions, so
 * only parameters that a link can set are included.
 */
export function formatLinkPath(state: ShownScreens): string {
  return getPathFromState(keepLinkParameters(state), linkTable);
}

function keepLinkParameters({ routes, index = routes.length - 1 }: ShownScreens): Screens {
  const { name = '', params = {}, state } = routes[index] ?? {};
  if (state) return { routes: [{ name, state: keepLinkParameters(state) }] };
  const allowed = Object.entries(params).filter(([key]) => Object.hasOwn(getReaders(name), key));
  return { routes: [{ name, params: Object.fromEntries(allowed) }] };
}

/**
 * Connects the link table with the navigation root. The root only keeps a browser's URL and its back button in step
 * with the screens: links from outside come in through `useDeeplink`.
 */
export const linkingOptions: LinkingOptions<RootParams> = {
  prefixes: linkPrefixes,
  config: linkTable,
  getInitialURL: () => null,
  subscribe: () => () => undefined,
  // While the wallet is locked, no path opens a screen, not even the page's own URL.
  getStateFromPath: path => (store.getState().app.isUnlocked ? parseLinkPath(path) : undefined),
  getPathFromState: formatLinkPath,
};

/** Opens the screen of a link. Does nothing if the link is invalid or not one of Kestrel's. */
export function followLink(link: URL): void {
  const path = getLinkPath(link);
  const state = path === undefined ? undefined : parseLinkPath(path);
  const action = state && getActionFromState(state, linkTable);
  if (!action || !navigationRef.isReady()) return;
  // The screens of links exist only once there is a wallet.
  if (!navigationRef.getRootState()?.routeNames.includes('Main')) return;
  closePopOvers();
  closeScreenSheets();
  const { url } = (findFocusedRoute(state)?.params ?? {}) as HomeParams['Browser'] & object;
  if (!url || !openWithoutTab(url)) navigationRef.dispatch(action);
}
