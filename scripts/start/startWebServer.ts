import { type ChildProcess, fork } from 'node:child_process';
import { setTimeout as delay } from 'node:timers/promises';
import { fileURLToPath } from 'node:url';
import { expoCli, expoEnvironment } from '../build/expo.ts';
import { passOnNews } from './passOnNews.ts';

export interface WebServer {
  url: string;
  /** Settles when the server has ended, by itself or because it was stopped. */
  ended: Promise<void>;
  stop(): void;
}

/** Serves the wallet for the browser, rebuilt at each change. Resolves when the page really answers. */
export async function startWebServer(port: number): Promise<WebServer> {
  const url = `http://localhost:${port}`;
  const server = fork(expoCli, ['start', '--localhost', '--port', String(port)], {
    execArgv: ['--import', fileURLToPath(new URL('endWithParent.ts', import.meta.url))],
    env: expoEnvironment,
    stdio: ['ignore', 'pipe', 'pipe', 'ipc'],
  });
  passOnNews(server);
  const ended = new Promise<void>(resolve => server.once('exit', () => resolve()));
  await Promise.race([
    untilAnswered(url, server),
    ended.then(() => Promise.reject(new Error('The web server ended before it answered.'))),
  ]);
  return { url, ended, stop: () => void server.kill() };
}

/** Asks for the script as well as for the page: the first visitor then needn't wait for the bundler. */
async function untilAnswered(url: string, server: ChildProcess): Promise<void> {
  while (server.exitCode === null) {
    const page = await fetch(url).then(
      answer => (answer.ok ? answer.text() : undefined),
      () => undefined,
    );
    if (page !== undefined) {
      const script = /<script src="([^"]+)"/.exec(page)?.[1];
      if (script) await fetch(new URL(script.replaceAll('&amp;', '&'), url)).catch(() => {});
      return;
    }
    await delay(200);
  }
}
