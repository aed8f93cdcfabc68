import { spawn } from 'node:child_process';
import { createRequire } from 'node:module';
import type { Lifeline } from './Lifeline.ts';
import { MNEMONIC } from './worldMap.ts';

/** Even on a busy machine, only a chain that hangs takes this long. */
const START_TIMEOUT_MS = 60_000;

/** Starts an empty chain on a port that the system picks. Resolves with its URL once it listens. */
export async function startAnvil(chainId: number, lifeline: Lifeline): Promise<string> {
  const anvil = spawn(
    findAnvil(),
    ['--port', '0', '--chain-id', `${chainId}`, '--accounts', '2', '--mnemonic', MNEMONIC],
    { stdio: ['ignore', 'pipe', 'pipe'] },
  );
  lifeline.tie(anvil);
  const outputs = [anvil.stdout, anvil.stderr];

  return new Promise((resolve, reject) => {
    let printed = '';
    const fail = (reason: string) => {
      clearTimeout(timer);
      reject(new Error(`Chain ${chainId} didn't start: ${reason}`));
    };
    const timer = setTimeout(
      fail,
      START_TIMEOUT_MS,
      `it isn't ready after ${START_TIMEOUT_MS / 1000} s`,
    );
    const read = (chunk: Buffer) => {
      printed += chunk;
      const address = /Listening on (\S+)/.exec(printed)?.[1];
      if (!address) return;
      clearTimeout(timer);
      // Unread output would fill the pipe and block the chain.
      for (const output of outputs) output.off('data', read).resume();
      resolve(`http://${address}`);
    };
    for (const output of outputs) output.on('data', read);
    anvil.once('error', error => fail(error.message));
    anvil.once('exit', code => fail(/^error.*/im.exec(printed)?.[0] ?? `exit code ${code}`));
  });
}

function findAnvil(): string {
  const arch = process.arch === 'x64' ? 'amd64' : process.arch;
  const file = process.platform === 'win32' ? 'anvil.exe' : 'anvil';
  const name = `@foundry-rs/anvil-${process.platform}-${arch}`;
  try {
    return createRequire(import.meta.url).resolve(`${name}/bin/${file}`);
  } catch (cause) {
    throw new Error(`The package ${name} is missing: run npm install`, { cause });
  }
}
