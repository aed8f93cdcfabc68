import { openInternalLink } from 'app/core/links/openLinks';
import { navigationRef } from 'app/core/navigation/rootNavigate';
import { store } from 'app/core/store/access';
import { setSSOResponseUrl } from 'app/wallets/state/authSlice';
import { followWalletConnectLink } from './followWalletConnectLink';
import { followLink } from './linkPaths';
import { type AppLink, readAppLink } from './readAppLink';

/** Whether a link may lead elsewhere. Who has just made a wallet reads first what is said of it, maybe a password. */
const isOpen = () => {
  const isCelebrating =
    navigationRef.isReady() && navigationRef.getCurrentRoute()?.name === 'SetupCompleted';
  return store.getState().app.isUnlocked && !isCelebrating;
};

/** Takes every link that reaches the app. One that comes too early waits; the newest counts. */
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
    if (isOpen()) followLink(link);
    // The app opens such a link itself, after the unlock.
    if (link.searchParams.has('internal')) return;

    const asked = readAppLink(link);
    if (asked.kind === 'signIn') {
      store.dispatch(setSSOResponseUrl(text));
      // It belongs to what is under way, and takes no link's place.
      return;
    }
    this.#pending = isOpen() ? undefined : asked;
    if (isOpen() && asked.kind === 'walletConnect') void followWalletConnectLink(asked);
  }

  openPending(): void {
    if (!isOpen()) return;
    const asked = this.#pending;
    this.#pending = undefined;
    if (asked?.kind === 'walletConnect') void followWalletConnectLink(asked);
    if (asked?.kind === 'screen') void openInternalLink(asked.path);
  }
}
