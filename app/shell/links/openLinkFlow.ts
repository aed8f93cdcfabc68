import { setIsOpenedFromDeepLink } from 'app/connections/walletConnect/walletConnectSlice';
import { setAppLoading } from 'app/core/app/appSlice';
import { store } from 'app/core/store/access';

const LONGEST_MS = 60_000;

let newest: object | undefined;

/**
 * Shows that the app works on what another app sent, until the user is asked something, the flow is ended
 * or a minute has passed. A newer flow takes the overlay and the flag over.
 */
export function openLinkFlow(): { end(): void } {
  const flow = { end };
  newest = flow;
  store.dispatch(setIsOpenedFromDeepLink(true));
  store.dispatch(setAppLoading(true));

  const timer = setTimeout(end, LONGEST_MS);
  const stopWatching = store.subscribe(watch);
  let hasOverlay = true;
  // The request often arrives before the link that announces it.
  watch();

  function watch() {
    const { app, actionQueue } = store.getState();
    // Whoever ends the overlay may raise another: from then on it isn't this flow's to end.
    if (app.appLoading !== true) leaveOverlay();
    // It would keep the user from answering.
    else if (actionQueue.currentAction) store.dispatch(setAppLoading(false));
  }

  function leaveOverlay() {
    hasOverlay = false;
    clearTimeout(timer);
    stopWatching();
  }

  function end() {
    const isOwnOverlay = hasOverlay;
    leaveOverlay();
    if (newest !== flow) return;
    newest = undefined;
    if (isOwnOverlay) store.dispatch(setAppLoading(false));
    store.dispatch(setIsOpenedFromDeepLink(false));
  }
  return flow;
}
