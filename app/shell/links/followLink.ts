import { getActionFromState } from '@react-navigation/native';
import { getLinkPath } from 'app/core/links/linkPrefixes';
import { navigationRef } from 'app/core/navigation/rootNavigate';
import { parseLinkPath } from './linkPaths';
import { linkTable } from './linkTable';

/** Opens the screen of a link. Links of others and wrong ones open nothing. */
export function followLink(link: URL): void {
  const path = getLinkPath(link);
  const state = path === undefined ? undefined : parseLinkPath(path);
  const action = state && getActionFromState(state, linkTable);
  if (!action || !navigationRef.isReady()) return;
  // Before there is a wallet the screens of links aren't there.
  if (navigationRef.getRootState()?.routeNames.includes('Main')) navigationRef.dispatch(action);
}
