import { openInternalLink } from 'app/core/links/openLinks';
import { store } from 'app/core/store/access';
import { setSSOResponseUrl } from 'app/wallets/state/authSlice';
import { followWalletConnectLink } from './followWalletConnectLink';
import { followLink } from './linkPaths';
import { type AppLink, readAppLink } from './readAppLink';

const isUnlocked = () => store.getState().app.isUnlocked;

/** Takes every link that reaches the app. One that comes while it is locked waits; the newest counts. */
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
    if (isUnlocked()) followLink(link);
    // The app opens such a link itself, after the unlock.
    if (link.searchParams.has('internal')) return;

    const asked = readAppLink(link);
    if (asked.kind === 'signIn') store.dispatch(setSSOResponseUrl(text));
    this.#pending = isUnlocked() ? undefined : asked;
    if (isUnlocked() && asked.kind === 'walletConnect') void followWalletConnectLink(asked);
  }

  openPending(): void {
    if (!isUnlocked()) return;
    const asked = this.#pending;
    this.#pending = undefined;
    if (asked?.kind === 'walletConnect') void followWalletConnectLink(asked);
    if (asked?.kind === 'screen') void openInternalLink(asked.path);
  }
}
