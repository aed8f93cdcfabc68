import { type ChildProcess, spawn } from 'node:child_process';

/** Even on a slow machine with one core, only a command that hangs takes this long. */
export const LIMIT_MINUTES = 120;
const running = new Set<ChildProcess>();

/** Runs a command without a terminal. Rejects with all that it printed when it fails. */
export function runCommand(
  command: string,
  args: string[],
  environment: Record<string, string | undefined> = {},
): Promise<void> {
  return new Promise((resolve, reject) => {
    const child = spawn(command, args, {
      stdio: ['ignore', 'pipe', 'pipe'],
      env: { ...process.env, ...environment },
      timeout: LIMIT_MINUTES * 60_000,
    });
    running.add(child);
    let output = '';
    for (const stream of [child.stdout, child.stderr]) {
      stream.setEncoding('utf8').on('data', text => {
        output += text;
      });
    }
    child.once('error', reject);
    child.once('close', (code, signal) => {
      running.delete(child);
      if (code === 0) resolve();
      else reject(new Error(`${output}\n${command} ended with ${signal ?? `code ${code}`}.`));
    });
  });
}

export function stopCommands(): void {
  for (const child of running) child.kill();
}
