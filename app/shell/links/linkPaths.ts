import {
  findFocusedRoute,
  getPathFromState,
  getStateFromPath,
  type NavigationState,
  type PartialState,
} from '@react-navigation/native';
import type { RouteName } from 'app/core/navigation/routes';
import { linkParameters, linkTable } from './linkTable';

type Screens = PartialState<NavigationState>;
type ShownScreens = Parameters<typeof getPathFromState>[0];

/** No parameter of a link is longer. */
export const MAX_VALUE_LENGTH = 2048;

const getReaders = (route: string) => linkParameters[route as RouteName] ?? {};

/** The screens that a path such as "dex/2020" opens, or nothing when any of it is wrong. */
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
  // With its path a route would put the text of the link into the address bar as it came.
  Object.assign(route, { params: Object.fromEntries(params), path: undefined });
  return state;
}

/**
 * The path of the shown screen, for a browser's address bar. Routes carry PINs, phrases and
 * functions: only what a link could have brought is written out.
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
