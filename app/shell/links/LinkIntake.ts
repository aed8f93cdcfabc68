import { openInternalLink } from 'app/core/links/openLinks';
import { navigationRef } from 'app/core/navigation/rootNavigate';
import { store } from 'app/core/store/access';
import { setSSOResponseUrl } from 'app/wallets/state/authSlice';
import { followWalletConnectLink } from './followWalletConnectLink';
import { followLink } from './linkPaths';
import { type AppLink, readAppLink } from './readAppLink';

/**
 * Whether a link may open another screen now. Not on "SetupCompleted": it may show a password that the user must read
 * first.
 */
const mayFollowLinks = () => {
  const isCelebrating =
    navigationRef.isReady() && navigationRef.getCurrentRoute()?.name === 'SetupCompleted';
  return store.getState().app.isUnlocked && !isCelebrating;
};

/**
 * Receives every link that reaches the app. A link that arrives while the wallet is locked waits for the unlock, unless
 * a newer link replaces it.
 */
export class LinkIntake {
  #pending: AppLink | undefined;

  receive(text: string): void {
    let link: URL;
    try {
      link = new URL(text);
    } catch (error) {
      Log.error('handleDeeplink', error);
      return;
    }
    if (mayFollowLinks()) followLink(link);
    // `openPending` has opened this link after the unlock, so it doesn't wait again.
    if (link.searchParams.has('internal')) return;

    const asked = readAppLink(link);
    if (asked.kind === 'signIn') {
      store.dispatch(setSSOResponseUrl(text));
      // This link belongs to a sign-in that is in progress, so it doesn't replace a waiting link.
      return;
    }
    this.#pending = mayFollowLinks() ? undefined : asked;
    if (mayFollowLinks() && asked.kind === 'walletConnect') void followWalletConnectLink(asked);
  }

  openPending(): void {
    if (!mayFollowLinks()) return;
    const asked = this.#pending;
    this.#pending = undefined;
    if (asked?.kind === 'walletConnect') void followWalletConnectLink(asked);
    if (asked?.kind === 'screen') void openInternalLink(asked.path);
  }
}
