import { type ChildProcess, spawn } from 'node:child_process';
import { once } from 'node:events';

// Reads "+pid" and "-pid" lines from the process that starts it. However that process ends, the pipe then closes, and
// the guard kills the listed processes.
const GUARD = `
  let text = '';
  process.stdin.on('data', chunk => { text += chunk; });
  process.stdin.on('end', () => {
    const pids = new Set();
    for (const line of text.split('\\n')) {
      if (line[0] === '+') pids.add(Number(line.slice(1)));
      if (line[0] === '-') pids.delete(Number(line.slice(1)));
    }
    for (const pid of pids) try { process.kill(pid, 'SIGKILL'); } catch {}
  });
`;

/** Kills the tied processes on `cut()`, and also if this process dies without calling it. */
export class Lifeline {
  readonly #guard: ChildProcess;
  readonly #tied = new Set<ChildProcess>();

  constructor() {
    // Detached: a Ctrl-C in the terminal must not reach the guard before its work is done.
    this.#guard = spawn(process.execPath, ['-e', GUARD], {
      detached: true,
      stdio: ['pipe', 'ignore', 'ignore'],
    });
    this.#guard.stdin?.on('error', () => {});
  }

  tie(child: ChildProcess): void {
    if (child.pid === undefined) return;
    this.#tied.add(child);
    this.#guard.stdin?.write(`+${child.pid}\n`);
    child.once('exit', () => {
      this.#tied.delete(child);
      if (this.#guard.stdin?.writable) this.#guard.stdin.write(`-${child.pid}\n`);
    });
  }

  async cut(): Promise<void> {
    const ends = [...this.#tied].map(child => once(child, 'exit'));
    for (const child of this.#tied) child.kill('SIGKILL');
    await Promise.all(ends);
    if (this.#guard.exitCode !== null) return;
    const end = once(this.#guard, 'exit');
    this.#guard.stdin?.end();
    await end;
  }
}
