import type { ChildProcess } from 'node:child_process';
import { createInterface } from 'node:readline';

const ROUTINE = [
  /^\s*$/,
  /^Starting project at /,
  /^Starting Metro Bundler/,
  /^Waiting on /,
  /^Logs for your project/,
  /^Skipping /,
  /^Web Bundled /,
  /^env: /,
];

/** Prints what a developer wants to read of the bundler's output: warnings, errors, the app's own log. */
export function passOnNews({ stdout, stderr }: ChildProcess): void {
  for (const output of [stdout, stderr]) {
    if (!output) continue;
    createInterface({ input: output }).on('line', line => {
      if (!ROUTINE.some(routine => routine.test(line))) console.log(line);
    });
  }
}
