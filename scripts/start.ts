// Serves the wallet for browsers, and starts a sandbox with the chains and servers that it talks to.
import { createServer } from 'node:net';
import { startSandbox } from '../sandbox/startSandbox.ts';
import { startWebServer } from './start/startWebServer.ts';

/**
 * An unset, empty or "0" PORT falls back to 8081. The sandbox takes the next port up, so both must
 * be free: PORT=9000 also needs 9001.
 */
const port = Number(process.env.PORT || 8081);
const sandboxPort = port + 1;

const stops: (() => void | Promise<void>)[] = [];
/**
 * A second signal, or the failure that follows when the web server is killed, finds this set and
 * changes nothing: the first exit code stands.
 */
let isStopping = false;

async function stop(exitCode: number): Promise<void> {
  if (isStopping) return;
  isStopping = true;
  await Promise.allSettled(stops.map(stopOne => stopOne()));
  process.exit(exitCode);
}

async function requireFreePort(needed: number): Promise<void> {
  const server = createServer();
  await new Promise<void>((resolve, reject) => {
    const advice = `end what uses it, or choose another with PORT=${port + 10}.`;
    server.once('error', cause =>
      reject(new Error(`Port ${needed} is in use: ${advice}`, { cause })),
    );
    server.listen(needed, resolve);
  });
  // Waits until the probe has let go of the port, because the real server binds the same one next.
  await new Promise(resolve => server.close(resolve));
}

for (const signal of ['SIGINT', 'SIGTERM', 'SIGHUP'] as const) {
  process.on(signal, () => void stop(0));
}

try {
  for (const needed of [port, sandboxPort]) await requireFreePort(needed);
  console.log('Starting the sandbox and the wallet. This may take a minute.');
  const sandbox = await startSandbox({ port: sandboxPort });
  stops.push(sandbox.stop);
  const server = startWebServer(port, sandbox.url);
  stops.push(server.stop);
  await server.ready;
  console.log(`Kestrel Wallet is at ${server.url} (Ctrl-C ends it).`);
  await server.ended;
  // Reached on any exit of the web server. After Ctrl-C, `isStopping` keeps the message from being
  // printed.
  throw new Error('The web server has ended.');
} catch (error) {
  if (!isStopping) console.error(error instanceof Error ? error.message : error);
  await stop(1);
}
