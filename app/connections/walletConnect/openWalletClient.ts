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
import { timeOutAsync } from 'app/design-system/time/waiting';
import { device } from 'app/platform/device';
import { links } from 'app/platform/links';
import { Buffer } from 'buffer';
import pino from 'pino';
import type { WalletClient } from './client';
import { clientStorage } from './clientStorage';
import { distrustPeers, type PeerRequests } from './distrustPeers';
import { renewConnection } from './renewConnection';

/** What dApps get to know of the wallet. */
const CLIENT_META = {
  name: 'Kestrel Wallet',
  description: 'Your self-custody wallet',
  url: UNIVERSAL_LINK_PREFIX,
  icons: [],
  redirect: { universal: UNIVERSAL_LINK_PREFIX, native: INTERNAL_DEEPLINK_PREFIX, linkMode: true },
};

const VERIFY_TIMEOUT_MS = 5000;

/** Connects the wallet with the relay, over which dApps on other devices reach it. */
export async function openWalletClient(): Promise<WalletClient> {
  // Fails while the disk does: the client would take what it can't read for nothing, and write over it.
  await clientStorage.getEntries();
  // Neither browsers nor phones have one. Without it no origin is checked and no one-click sign-in ends.
  globalThis.Buffer ??= Buffer;
  // Where the client looks on phones: for requests that come by a link in place of the relay, and for the app's id, by
  // which the relay may know whom to serve.
  Object.assign(globalThis, {
    Linking: linking,
    Platform: { OS: device.osName.toLowerCase(), Version: device.osVersion },
    Application: { applicationId: device.appId },
  });
  // Otherwise the client after a reset of the wallet would be the one before it, with all its keys.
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
    // Told only a level, it keeps every message in memory, what peers ask and sign included.
    logger: pino({ level: 'silent' }),
    telemetryEnabled: false,
  });
  // The option leaves one report out: the one that each start sends.
  core.eventClient.init = async () => {};
  limitVerifying(core);
  sendPrivately(core);
  // Otherwise a dApp's request would come up only after the one before it is answered, whoever that is from.
  const signConfig = { disableRequestQueue: true };
  const kit = await WalletKit.init({ core, metadata: CLIENT_META, signConfig });
  const { signClient } = kit.engine;
  const { events, logger } = signClient;
  distrustPeers(signClient.engine as unknown as PeerRequests);
  // It has another one, which writes errors to the console, answers to dApps included.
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
      // Called again whenever the device comes back online.
      core.relayer.transportOpen = async () => {};
      // One that is being opened can be closed only once it stands.
      core.relayer.on('relayer_connect', () => core.relayer.transportClose());
      await core.relayer.transportClose();
    },
  });
}

/** Tells every dApp that its session is over, as far as they can be told now. */
async function disconnectAll(kit: Pick<WalletClient, 'getActiveSessions' | 'disconnectSession'>) {
  const reason = getSdkError('USER_DISCONNECTED');
  const ends = Object.keys(kit.getActiveSessions()).map(topic =>
    kit.disconnectSession({ topic, reason }),
  );
  await timeOutAsync([Promise.allSettled(ends)]);
}

/** While the verify service can't be reached its answer never comes, and then no request of any dApp does. */
function limitVerifying({ verify }: InstanceType<typeof Core>): void {
  if (WALLETCONNECT_VERIFY_URL) Object.assign(verify, { verifyUrlV3: WALLETCONNECT_VERIFY_URL });
  const resolveOrigin = verify.resolve;
  verify.resolve = (params => {
    let cancel = () => {};
    const tooLate = new Promise(resolve => {
      const timer = setTimeout(() => {
        // The client would wait for the service's key for ever, and check no origin until the next start.
        Object.assign(verify, { fetchPromise: undefined });
        resolve(undefined);
      }, VERIFY_TIMEOUT_MS);
      cancel = () => clearTimeout(timer);
    });
    return Promise.race([resolveOrigin(params), tooLate]).finally(cancel);
  }) as typeof resolveOrigin;
}

/** As long as dApps wait. The client would give up each message after a minute, and refusals without a word. */
const LONGEST_SENDING_MS = 300_000;

/** Has what the wallet says sent once the relay can be reached, which reads nothing of it. */
function sendPrivately({ relayer }: InstanceType<typeof Core>): void {
  Object.assign(relayer.publisher, { publishTimeout: LONGEST_SENDING_MS });
  const publish = relayer.publish.bind(relayer);
  const publishCustom = relayer.publishCustom.bind(relayer);
  // Otherwise the relay would get to know what is asked for, and the hashes of transactions.
  relayer.publish = (topic, message, opts) => publish(topic, message, { ...opts, tvf: undefined });
  relayer.publishCustom = ({ payload, opts }) =>
    publishCustom({ payload, opts: { ...opts, tvf: undefined } });
}

const linking = {
  addEventListener: (_: 'url', listener: (event: { url: string }) => void) =>
    links.subscribe(url => listener({ url })),
  getInitialURL: links.getInitialUrl,
  // The address is the dApp's choice: one of another scheme might start anything on the device.
  openURL: async (url: string) => {
    if (url.startsWith('https://')) await links.open(url);
  },
};
