import { fork } from 'node:child_process';
import { once } from 'node:events';
import { setTimeout as delay } from 'node:timers/promises';
import { fileURLToPath } from 'node:url';
import { expoCli, expoEnvironment } from '../bundles/expo.ts';
import { toBuildKeys } from '../bundles/toBuildKeys.ts';
import { passOnNews } from './passOnNews.ts';

const endWithParent = fileURLToPath(new URL('../processes/endWithParent.ts', import.meta.url));

/** Serves the wallet for browsers, and bundles it again after each change. The wallet uses the given sandbox. */
export function startWebServer(port: number, sandboxUrl: string) {
  const url = `http://localhost:${port}`;
  const server = fork(expoCli, ['start', '--localhost', '--port', String(port)], {
    execArgv: ['--import', endWithParent],
    env: { ...toBuildKeys(new URL(sandboxUrl).host), ...expoEnvironment },
    stdio: ['ignore', 'pipe', 'pipe', 'ipc'],
  });
  passOnNews(server);
  const ended = once(server, 'exit');
  return {
    url,
    ended,
    /** Resolves once the page and its script are ready. */
    ready: Promise.race([
      untilAnswered(url),
      ended.then(() => Promise.reject(new Error('The web server ended before it answered.'))),
    ]),
    stop: async () => {
      server.kill();
      await ended;
    },
  };
}

async function untilAnswered(url: string): Promise<void> {
  let page: Response | undefined;
  while (!page?.ok) {
    await delay(200);
    page = await fetch(url).catch(() => undefined);
  }
  // Fetches the script, so that it is bundled before the first visitor comes.
  const script = /<script src="([^"]+)"/.exec(await page.text())?.[1];
  if (script) await fetch(new URL(script, url)).catch(() => {});
}
