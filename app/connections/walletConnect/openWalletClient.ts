import { WalletKit } from '@reown/walletkit';
import { Core } from '@walletconnect/core';
import { getSdkError } from '@walletconnect/utils';
import {
  UNIVERSAL_LINK_PREFIX,
  WALLETCONNECT_PROJECT_ID,
  WALLETCONNECT_RELAY_URL,
  WALLETCONNECT_VERIFY_URL,
} from 'app/core/config/buildConfig';
import { INTERNAL_DEEPLINK_PREFIX } from 'app/core/links/linkPrefixes';
import { device } from 'app/platform/device';
import { links } from 'app/platform/links';
import { Buffer } from 'buffer';
import { waitAtMost } from 'kits/waitAtMost';
import pino from 'pino';
import type { WalletClient } from './client';
import { clientStorage } from './clientStorage';
import { renewConnection } from './renewConnection';
import { type PeerRequests, restrictPeers } from './restrictPeers';

/** How the wallet describes itself to dApps. */
const CLIENT_META = {
  name: 'Kestrel Wallet',
  description: 'Your self-custody wallet',
  url: UNIVERSAL_LINK_PREFIX,
  icons: [],
  redirect: { universal: UNIVERSAL_LINK_PREFIX, native: INTERNAL_DEEPLINK_PREFIX, linkMode: true },
};

const VERIFY_TIMEOUT_MS = 5000;

/**
 * Starts the WalletConnect client and connects it with the relay, over which dApps on other devices reach the wallet.
 */
export async function openWalletClient(): Promise<WalletClient> {
  // Throws if the storage can't be read. The client would take unreadable entries for missing ones, and overwrite them.
  await clientStorage.getEntries();
  // Neither browsers nor phones have `Buffer`. Without it the client verifies no origin, and one-click sign-ins never
  // finish.
  globalThis.Buffer ??= Buffer;
  // The client reads these globals on phones. It needs `Linking` for requests that arrive by a deep link instead of the
  // relay. From the others it takes the app's ID, by which the relay may decide whom to serve.
  Object.assign(globalThis, {
    Linking: linking,
    Platform: { OS: device.osName.toLowerCase(), Version: device.osVersion },
    Application: { applicationId: device.appId },
  });
  // Otherwise, after a reset of the wallet, `new Core()` would return the previous instance with all its keys.
  process.env.DISABLE_GLOBAL_CORE = 'true';
  let hasEnded = false;
  const core = new Core({
    projectId: WALLETCONNECT_PROJECT_ID,
    relayUrl: WALLETCONNECT_RELAY_URL || undefined,
    storage: {
      ...clientStorage,
      setItem: async (key, value) => {
        if (!hasEnded) await clientStorage.setItem(key, value);
      },
    },
    // A logger instead of a level: given only a level, the client keeps every log message in memory, including requests
    // and signatures.
    logger: pino({ level: 'silent' }),
    telemetryEnabled: false,
  });
  // `telemetryEnabled: false` doesn't stop the report that the client sends at each start.
  core.eventClient.init = async () => {};
  limitVerifying(core);
  sendPrivately(core);
  // By default the client emits a request only after the previous one is answered, even if they come from different
  // dApps.
  const signConfig = { disableRequestQueue: true };
  const kit = await WalletKit.init({ core, metadata: CLIENT_META, signConfig });
  const { signClient } = kit.engine;
  const { events, logger } = signClient;
  restrictPeers(signClient.engine as unknown as PeerRequests);
  // The sign client has its own logger, which writes errors to the console, including answers to dApps.
  logger.level = 'silent';
  const stopRenewing = renewConnection(core);
  return Object.assign(kit, {
    onExtended(listener: (topic: string) => void) {
      const tell = ({ topic }: { topic: string }) => listener(topic);
      events.on('session_extend', tell);
      return () => void events.off('session_extend', tell);
    },
    async end() {
      stopRenewing();
      await disconnectAll(kit);
      hasEnded = true;
      core.heartbeat.stop();
      // The client calls this whenever the device comes back online. It would connect again.
      core.relayer.transportOpen = async () => {};
      // A connection that is still being opened can be closed only once it is established.
      core.relayer.on('relayer_connect', () => core.relayer.transportClose());
      await core.relayer.transportClose();
    },
  });
}

const LONGEST_DISCONNECTING_MS = 10_000;

/** Tells every dApp that its session is over. Stops waiting after 10 seconds, since the relay may be unreachable. */
async function disconnectAll(kit: Pick<WalletClient, 'getActiveSessions' | 'disconnectSession'>) {
  const reason = getSdkError('USER_DISCONNECTED');
  const ends = Object.keys(kit.getActiveSessions()).map(topic =>
    kit.disconnectSession({ topic, reason }),
  );
  await waitAtMost(LONGEST_DISCONNECTING_MS, Promise.allSettled(ends));
}

/**
 * Limits the wait for the verify service. While that is unreachable, `verify.resolve` never settles for a request with
 * an attestation, and the client handles no later request either.
 */
function limitVerifying({ verify }: InstanceType<typeof Core>): void {
  if (WALLETCONNECT_VERIFY_URL) Object.assign(verify, { verifyUrlV3: WALLETCONNECT_VERIFY_URL });
  const resolveOrigin = verify.resolve;
  verify.resolve = (params => {
    let cancel = () => {};
    const tooLate = new Promise(resolve => {
      const timer = setTimeout(() => {
        // Without this, the client would wait forever for the verify service's key, and verify no origin until the next
        // start.
        Object.assign(verify, { fetchPromise: undefined });
        resolve(undefined);
      }, VERIFY_TIMEOUT_MS);
      cancel = () => clearTimeout(timer);
    });
    return Promise.race([resolveOrigin(params), tooLate]).finally(cancel);
  }) as typeof resolveOrigin;
}

/**
 * As long as dApps wait for an answer. By default the client stops trying to send a message after a minute. If that
 * message was a refusal, it doesn't even throw.
 */
const LONGEST_SENDING_MS = 300_000;

/**
 * Lets the client send messages even if the relay is unreachable for some minutes, and hides their content from the
 * relay.
 */
function sendPrivately({ relayer }: InstanceType<typeof Core>): void {
  Object.assign(relayer.publisher, { publishTimeout: LONGEST_SENDING_MS });
  const publish = relayer.publish.bind(relayer);
  const publishCustom = relayer.publishCustom.bind(relayer);
  // `tvf` would show the relay which methods are called, and the hashes of transactions.
  relayer.publish = (topic, message, opts) => publish(topic, message, { ...opts, tvf: undefined });
  relayer.publishCustom = ({ payload, opts }) =>
    publishCustom({ payload, opts: { ...opts, tvf: undefined } });
}

const linking = {
  addEventListener: (_: 'url', listener: (event: { url: string }) => void) =>
    links.subscribe(url => listener({ url })),
  getInitialURL: links.getInitialUrl,
  // The dApp chooses this URL. One with another scheme could start any app on the device.
  openURL: async (url: string) => {
    if (url.startsWith('https://')) await links.open(url);
  },
};
