// Starts the wallet in a browser, together with the world that it talks to.
import { startSandbox } from '../sandbox/startSandbox.ts';
import { requireFreePort } from './start/requireFreePort.ts';
import { startWebServer } from './start/startWebServer.ts';

const SANDBOX_PORT = 8082;
const port = Number(process.env.PORT || 8081);

const stops: (() => void | Promise<void>)[] = [];
let isStopping = false;

async function stop(exitCode: number): Promise<void> {
  if (isStopping) return;
  isStopping = true;
  await Promise.allSettled(stops.map(stopOne => stopOne()));
  process.exit(exitCode);
}

for (const signal of ['SIGINT', 'SIGTERM', 'SIGHUP'] as const) {
  process.on(signal, () => void stop(0));
}

try {
  await requireFreePort(port, `end what uses it, or choose another with PORT=${port + 10}.`);
  const sandbox = await startSandbox({ port: SANDBOX_PORT });
  stops.push(sandbox.stop);
  const server = startWebServer(port);
  stops.push(server.stop);
  await server.ready;
  console.log(`Kestrel Wallet is at ${server.url} (Ctrl-C ends it).`);
  await server.ended;
  throw new Error('The web server has ended.');
} catch (error) {
  if (!isStopping) console.error(error instanceof Error ? error.message : error);
  await stop(1);
}
