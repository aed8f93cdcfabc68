import developmentKeys from '../app/core/config/developmentKeys.json' with { type: 'json' };
import { createSandboxClient, type SandboxClient } from './client.ts';
import { startSandbox } from './startSandbox.ts';

export interface AppSandbox extends SandboxClient {
  readonly url: string;
  stop(): Promise<void>;
}

const USUAL_ORIGIN = new URL(developmentKeys.WALLET_MANAGER_URL).origin;

/** For tests: starts a sandbox on a free port, and redirects the app's requests from the usual sandbox to it. */
export async function startSandboxForApp(): Promise<AppSandbox> {
  const sandbox = await startSandbox({ port: 0 });
  const send = globalThis.fetch;
  globalThis.fetch = (input, init) => {
    const request = new Request(input, init);
    const url = request.url.replace(USUAL_ORIGIN, sandbox.url);
    return send(new Request(url, request));
  };
  const stop = async () => {
    globalThis.fetch = send;
    await sandbox.stop();
  };
  return { ...createSandboxClient(sandbox.url), url: sandbox.url, stop };
}

/**
 * Starts a sandbox for a test file, and resets it before each test. Its fields are set from the first `beforeAll` on.
 */
export function provideSandbox(): AppSandbox {
  const sandbox = {} as AppSandbox;
  beforeAll(async () => {
    Object.assign(sandbox, await startSandboxForApp());
  });
  beforeEach(() => sandbox.reset());
  afterAll(() => sandbox.stop());
  return sandbox;
}
