import { fork } from 'node:child_process';
import { once } from 'node:events';
import { setTimeout as delay } from 'node:timers/promises';
import { fileURLToPath } from 'node:url';
import developmentKeys from '../../app/core/config/developmentKeys.json' with { type: 'json' };
import { expoCli, expoEnvironment } from '../bundles/expo.ts';
import { passOnNews } from './passOnNews.ts';

const endWithParent = fileURLToPath(new URL('../processes/endWithParent.ts', import.meta.url));

/** Serves the wallet for the browser, bundled anew at each change. It talks to the given sandbox. */
export function startWebServer(port: number, sandboxUrl: string) {
  const url = `http://localhost:${port}`;
  const server = fork(expoCli, ['start', '--localhost', '--port', String(port)], {
    execArgv: ['--import', endWithParent],
    env: { ...pointTo(sandboxUrl), ...expoEnvironment },
    stdio: ['ignore', 'pipe', 'pipe', 'ipc'],
  });
  passOnNews(server);
  const ended = once(server, 'exit');
  return {
    url,
    ended,
    /** Resolves when the page and its script can be had. */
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

/** The build keys of the servers. Those that the developer has set hold over them. */
function pointTo(sandboxUrl: string): Record<string, string> {
  const usualHost = new URL(developmentKeys.WALLET_MANAGER_URL).host;
  const { host } = new URL(sandboxUrl);
  return Object.fromEntries(
    Object.entries(developmentKeys)
      .filter(([, value]) => value.includes(usualHost))
      .map(([key, value]) => [`EXPO_PUBLIC_${key}`, value.replace(usualHost, host)]),
  );
}

async function untilAnswered(url: string): Promise<void> {
  let page: Response | undefined;
  while (!page?.ok) {
    await delay(200);
    page = await fetch(url).catch(() => undefined);
  }
  // Asked for here, the script is bundled before the first visitor comes.
  const script = /<script src="([^"]+)"/.exec(await page.text())?.[1];
  if (script) await fetch(new URL(script, url)).catch(() => {});
}
