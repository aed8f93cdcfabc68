import type { LinkingOptions } from '@react-navigation/native';
import { linkPrefixes } from 'app/core/links/linkPrefixes';
import type { RootParams } from 'app/core/navigation/routes';
import { store } from 'app/core/store/access';
import { formatLinkPath, parseLinkPath } from './linkPaths';
import { linkTable } from './linkTable';

/**
 * Ties the path table to the navigation root. The root only keeps a browser's address and its back
 * button in step with the screens: links from outside come in through `useDeeplink`.
 */
export const linkingOptions: LinkingOptions<RootParams> = {
  prefixes: linkPrefixes,
  config: linkTable,
  getInitialURL: () => null,
  subscribe: () => () => undefined,
  // While the wallet is locked no path opens anything, not even the page's own.
  getStateFromPath: path => (store.getState().app.isUnlocked ? parseLinkPath(path) : undefined),
  getPathFromState: formatLinkPath,
};
