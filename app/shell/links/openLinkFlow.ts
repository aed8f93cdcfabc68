import { setIsOpenedFromDeepLink } from 'app/connections/walletConnect/walletConnectSlice';
import { setAppLoading } from 'app/core/app/appSlice';
import { store } from 'app/core/store/access';

const LONGEST_MS = 60_000;

let newest: object | undefined;

/**
 * Shows the loading overlay while the app handles a link from another app: until the user gets a request, `end` is
 * called or a minute has passed. If another link is opened meanwhile, its flow takes over the overlay.
 */
export function openLinkFlow(): { end(): void } {
  const flow = { end };
  newest = flow;
  store.dispatch(setIsOpenedFromDeepLink(true));
  store.dispatch(setAppLoading(true));

  const timer = setTimeout(end, LONGEST_MS);
  const stopWatching = store.subscribe(watch);
  let hasOverlay = true;
  // Check at once: the request often arrives before the link that announces it.
  watch();

  function watch() {
    const { app, actionQueue } = store.getState();
    // Other code has closed the overlay, and may open it again. From now on, this flow must not close it.
    if (app.appLoading !== true) leaveOverlay();
    // The overlay would keep the user from answering the request.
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
