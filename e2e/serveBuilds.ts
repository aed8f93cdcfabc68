import { readFile, realpath } from 'node:fs/promises';
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { extname, join } from 'node:path';
import { pageBuild, walletBuild } from '../scripts/bundles/webBuilds.ts';

const CONTENT_TYPES: Record<string, string> = {
  '.css': 'text/css',
  '.html': 'text/html',
  '.ico': 'image/x-icon',
  '.jpg': 'image/jpeg',
  '.js': 'text/javascript',
  '.json': 'application/json',
  '.map': 'application/json',
  '.png': 'image/png',
  '.svg': 'image/svg+xml',
  '.ttf': 'font/ttf',
  '.webp': 'image/webp',
  '.woff2': 'font/woff2',
};

/**
 * Makes presses in a page seem to be at least a second apart. Tests press faster than people, and the wallet would
 * ignore some of their presses as double taps. If a test has set the time of a press itself, that time stays.
 */
const SLOWER_PRESSES = `<script>{
  let delay = 0;
  const postpone = press => {
    delay += 1000;
    Reflect.defineProperty(press, 'timeStamp', { value: press.timeStamp + delay });
  };
  addEventListener('click', postpone, true);
}</script>`;

/** Serves the wallet's build at localhost, and the build of each page in `e2e/pages/` at NAME.localhost. */
export async function serveBuilds(): Promise<{ port: number; stop(): void }> {
  // A page must get its scripts from the build that it came from, even if a new one is made meanwhile.
  const versions = new Map<string, Promise<string>>();
  const server = createServer(async ({ headers, url = '/' }, answer) => {
    const { hostname, pathname } = new URL(url, `http://${headers.host}`);
    const [page] = hostname.split('.localhost');
    const build = page && page !== 'localhost' ? pageBuild(page) : walletBuild;
    const version = versions.get(build) ?? realpath(build).catch(() => build);
    versions.set(build, version);
    // A path without a file extension is a screen of the app, which does its own routing.
    const path = extname(pathname) ? decodeURI(pathname) : '/index.html';
    const file = await readFile(join(await version, path)).catch(() => undefined);
    const content =
      path === '/index.html' ? file?.toString().replace('<head>', `$&${SLOWER_PRESSES}`) : file;
    const type = CONTENT_TYPES[extname(path)] ?? 'application/octet-stream';
    // Browsers ask for an icon whether or not a page has one.
    const missing = pathname === '/favicon.ico' ? 204 : 404;
    answer.writeHead(content ? 200 : missing, {
      'content-type': type,
      'cache-control': 'no-store',
    });
    answer.end(content);
  });
  await new Promise<void>(resolve => server.listen(0, '127.0.0.1', resolve));
  return {
    port: (server.address() as AddressInfo).port,
    stop: () => {
      server.close();
      server.closeAllConnections();
    },
  };
}
