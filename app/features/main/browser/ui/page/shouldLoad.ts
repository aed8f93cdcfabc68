import { establishWCConnection } from 'app/connections/walletConnect/establishWCConnection';
import { markPageLink } from 'app/connections/walletConnect/pageLinks';
import { readLinkedAddress } from 'app/connections/walletConnect/readLinkedAddress';
import { waitForWCInitialization } from 'app/connections/walletConnect/startWalletConnect';
import { ALLOWED_PROTOCOLS_TO_DEEPLINK } from 'app/core/app/commonConfig';
import { safeOpenUrl } from 'app/core/links/openLinks';
import { store } from 'app/core/store/access';
import { ConnectMethod } from 'kits/dapp';
import { timeSince } from 'kits/timeSince';

const PAUSE_MS = 2000;
let ledAt = 0;

/** Pages follow links by themselves too, as often as they like: the user must get to leave them in between. */
function mayLeadToApps(): boolean {
  // Behind a question nobody can have pressed a link.
  if (timeSince(ledAt) < PAUSE_MS || store.getState().actionQueue.currentAction) return false;
  ledAt = Date.now();
  return true;
}

/** Whether a web view loads an address that its page leads to; links to apps go to the apps. */
export function shouldLoad(
  url: string,
  askPage: () => Promise<string>,
  isTopFrame = true,
): boolean {
  const target = URL.parse(url);
  if (!target) return false;

  const isPairing = target.protocol === 'wc:';
  // The page around a frame would be asked where the link is from.
  if (!isTopFrame && (isPairing || target.hostname === 'wc')) return false;

  if (target.hostname === 'wc') {
    const uri = readLinkedAddress(target);
    if (uri && mayLeadToApps()) {
      askPage()
        .then(async page => {
          // A page may be there before the client, which starts last.
          await waitForWCInitialization();
          await establishWCConnection(uri, ConnectMethod.INJECTED, page);
        })
        .catch(error => Log.error('shouldLoad', error));
    }
    return false;
  }

  const served = store.getState().app.common.allowed_protocols_to_deeplink;
  const handedOver = served?.length ? served : ALLOWED_PROTOCOLS_TO_DEEPLINK;
  if (!isPairing && !handedOver.includes(target.protocol)) return true;
  if (!mayLeadToApps()) return false;
  if (isPairing) void askPage().then(page => safeOpenUrl(markPageLink(target, page)));
  else void safeOpenUrl(url);
  return false;
}
