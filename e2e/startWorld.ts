import { startSandbox } from '../sandbox/startSandbox.ts';
import { requireChromium } from '../scripts/browser/findChromium.ts';
import { serveBuilds } from './serveBuilds.ts';

export const WALLET_URL = 'http://localhost:8081';

/** The URL of the build of `e2e/pages/NAME.tsx`. Hosts have no capital letters, so NAME has none either. */
export const pageUrl = (name: string) => `http://${name}.localhost:8081`;

/** The size of a phone's screen, and of every screenshot. */
export const PHONE = { width: 390, height: 844 };

/**
 * Features that Chromium disables. It uses only the last such list, so this one repeats Playwright's own, except for
 * ThirdPartyStoragePartitioning: without that feature, dApps in the wallet's frames have no storage.
 */
const WITHOUT_FEATURES = [
  'AvoidCorsURLLoaderRestartOnRedirect',
  'AvoidUnnecessaryBeforeUnloadCheckSync',
  'DestroyProfileOnBrowserClose',
  'HttpsFirstBalancedModeAutoEnable',
  'HttpsUpgrades',
  'PaintHolding',
  'SuppressFullscreenFromUnfocusedView',
  // With these, each window starts processes for an address bar that isn't visible and for a possible next page.
  // Together they take a third of the time.
  'SpareRendererForSitePerProcess',
  'WebUIOmniboxAimPopup',
  'WebUIOmniboxFullPopup',
  'WebUIOmniboxPopup',
];

/**
 * Starts a separate sandbox and web server. Returns the options for launching a browser that finds them at the URLs
 * that the wallet uses, and that can reach nothing else.
 */
export async function startWorld() {
  const [sandbox, site] = await Promise.all([startSandbox({ port: 0 }), serveBuilds()]);
  const { host, port } = new URL(sandbox.url);
  const hosts = [
    `MAP localhost:8081 127.0.0.1:${site.port}`,
    `MAP *.localhost:8081 127.0.0.1:${site.port}`,
    `MAP localhost:8082 127.0.0.1:${port}`,
    `MAP *.localhost:8082 127.0.0.1:${port}`,
    // The contracts of collections return URLs with this host for their metadata.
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
