// Starts the wallet in a browser, together with the world that it talks to.
import { startSandbox } from '../sandbox/startSandbox.ts';
import { requireFreePort } from './start/requireFreePort.ts';
import { startWebServer } from './start/startWebServer.ts';

const SANDBOX_PORT = 8082;
const port = Number(process.env.PORT || 8081);

for (const signal of ['SIGINT', 'SIGTERM', 'SIGHUP'] as const) {
  process.on(signal, () => process.exit());
}

try {
  await requireFreePort(port, `end what uses it, or choose another one with PORT=${port + 10}.`);
  const sandbox = await startSandbox({ port: SANDBOX_PORT });
  const server = await startWebServer(port);
  console.log(`Kestrel Wallet is at ${server.url} (Ctrl-C ends it).`);
  await server.ended;
  await sandbox.stop();
  throw new Error('The web server has ended.');
} catch (error) {
  console.error(error instanceof Error ? error.message : error);
  process.exit(1);
}
