/*
 * Starts the sandbox on `SANDBOX_PORT`, or on 8082 if that is unset, and stops it on SIGINT or
 * SIGTERM before the process exits.
 */
import { startSandbox } from './startSandbox.ts';

const DEFAULT_PORT = 8082;

try {
  const sandbox = await startSandbox({ port: Number(process.env.SANDBOX_PORT ?? DEFAULT_PORT) });
  console.log(`The sandbox is ready at ${sandbox.url}`);
  for (const signal of ['SIGINT', 'SIGTERM'] as const) {
    process.once(signal, () => void sandbox.stop().then(() => process.exit()));
  }
} catch (error) {
  console.error(error instanceof Error ? error.message : error);
  process.exitCode = 1;
}
