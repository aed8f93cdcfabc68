import { startSandbox } from '../sandbox/startSandbox.ts';
import { requireChromium } from '../scripts/browser/findChromium.ts';
import { serveBuilds } from './serveBuilds.ts';

export const WALLET_URL = 'http://localhost:8081';

/** The address of the build of `e2e/pages/NAME.tsx`. Hosts have no capitals, so NAME has none either. */
export const pageUrl = (name: string) => `http://${name}.localhost:8081`;

/** A phone's, and the size of every picture. */
export const PHONE = { width: 390, height: 844 };

/**
 * What Chromium is to do without. It heeds the last such list only, so Playwright's own stands here too, but
 * for ThirdPartyStoragePartitioning: without that, dApps in the wallet's frames have no storage.
 */
const WITHOUT_FEATURES = [
  'AvoidCorsURLLoaderRestartOnRedirect',
  'AvoidUnnecessaryBeforeUnloadCheckSync',
  'DestroyProfileOnBrowserClose',
  'HttpsFirstBalancedModeAutoEnable',
  'HttpsUpgrades',
  'PaintHolding',
  'SuppressFullscreenFromUnfocusedView',
  // Processes of each window for an address bar that nobody sees, and one for a next page: together
  // they take a third of the time.
  'SpareRendererForSitePerProcess',
  'WebUIOmniboxAimPopup',
  'WebUIOmniboxFullPopup',
  'WebUIOmniboxPopup',
];

/**
 * Starts a sandbox and a web server of one's own, and says how to launch a browser that finds them at
 * the addresses where the wallet looks for them. That browser reaches nothing else.
 */
export async function startWorld() {
  const [sandbox, site] = await Promise.all([startSandbox({ port: 0 }), serveBuilds()]);
  const { host, port } = new URL(sandbox.url);
  const hosts = [
    `MAP localhost:8081 127.0.0.1:${site.port}`,
    `MAP *.localhost:8081 127.0.0.1:${site.port}`,
    `MAP localhost:8082 127.0.0.1:${port}`,
    `MAP *.localhost:8082 127.0.0.1:${port}`,
    // The contracts of collections know no other address of their metadata.
    `MAP ${host} 127.0.0.1:${port}`,
    'MAP * ~NOTFOUND',
  ];
  return {
    sandboxUrl: sandbox.url,
    launchOptions: {
      executablePath: requireChromium(),
      args: [
        `--host-resolver-rules=${hosts.join(',')}`,
        `--disable-features=${WITHOUT_FEATURES.join(',')}`,
      ],
    },
    stop: async () => {
      site.stop();
      await sandbox.stop();
    },
  };
}

export type World = Awaited<ReturnType<typeof startWorld>>;
