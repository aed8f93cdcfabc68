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

/**
 * Whether a page may open an app now. Pages can follow links by themselves, so a pause between two links lets the user
 * leave the page.
 */
function mayLeadToApps(): boolean {
  // While a prompt is open, the user can't have pressed a link.
  if (timeSince(ledAt) < PAUSE_MS || store.getState().actionQueue.currentAction) return false;
  ledAt = Date.now();
  return true;
}

/**
 * Decides whether a web view loads a URL that its page leads to. Links to apps are passed to the system, and dApps are
 * connected.
 */
export function shouldLoad(
  url: string,
  readOrigin: () => Promise<string>,
  isTopFrame = true,
): boolean {
  const target = URL.parse(url);
  if (!target) return false;

  const isPairing = target.protocol === 'wc:';
  // The link would be attributed to the page around the frame.
  if (!isTopFrame && (isPairing || target.hostname === 'wc')) return false;

  if (target.hostname === 'wc') {
    const uri = readLinkedAddress(target);
    if (uri && mayLeadToApps()) {
      readOrigin()
        .then(async page => {
          // The page may have loaded before the WalletConnect client, which starts last.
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
  if (isPairing) void readOrigin().then(page => safeOpenUrl(markPageLink(target, page)));
  else void safeOpenUrl(url);
  return false;
}
