import { SignClient } from '@walletconnect/sign-client';
import pino from 'pino';

// Otherwise all clients of one process share their connection and their keys.
process.env.DISABLE_GLOBAL_CORE = 'true';

interface Site {
  sandboxUrl: string;
  /** What the dApp says about itself. */
  name?: string;
  url?: string;
  /** The origin that the relay attests: by default that of `url`. `null` if the relay doesn't know it. */
  origin?: string | null;
  isScam?: boolean;
}

export type Peer = Awaited<ReturnType<typeof openPeer>>;

/** Opens a dApp on another device. It uses the same client as real dApps, over the sandbox's relay. */
export async function openPeer({
  sandboxUrl,
  name = 'Falcon Swap',
  url = 'https://falcon.example',
  origin = url,
  isScam,
}: Site) {
  const query = new URLSearchParams({ origin: origin ?? '', ...(isScam && { isScam: '1' }) });
  const texts = new Map<string, string>();
  const client = await SignClient.init({
    projectId: 'sandbox',
    relayUrl: `${sandboxUrl.replace('http', 'ws')}/relay?${query}`,
    telemetryEnabled: false,
    logger: pino({ level: 'silent' }),
    metadata: {
      name,
      description: '',
      url,
      icons: ['http://localhost:8082/images/falcon.png'],
    },
    storage: {
      getKeys: async () => [...texts.keys()],
      getEntries: async <T>() =>
        [...texts].map(([key, text]): [string, T] => [key, JSON.parse(text)]),
      getItem: async <T>(key: string) => {
        const text = texts.get(key);
        return text === undefined ? undefined : (JSON.parse(text) as T);
      },
      setItem: async (key: string, value: unknown) => {
        texts.set(key, JSON.stringify(value));
      },
      removeItem: async (key: string) => {
        texts.delete(key);
      },
    },
  });
  const { connect } = client;
  // Waits for the approval from the start: one that arrives before the test calls `approval` would be lost.
  client.connect = async params => {
    const { uri, approval } = await connect(params);
    const approved = approval();
    approved.catch(() => {});
    return { uri, approval: () => approved };
  };
  return client;
}
