// Runs a command of the project: `node scripts/withToolchain.mjs COMMAND ...`. It installs missing packages and puts
// the project's own Node.js first on PATH. This script itself must run on an old Node.js.
import { spawn, spawnSync } from 'node:child_process';
import { readFileSync } from 'node:fs';
import { constants } from 'node:os';
import { delimiter, join } from 'node:path';
import { fileURLToPath } from 'node:url';

const root = fileURLToPath(new URL('..', import.meta.url));
const bin = join(root, 'node_modules', '.bin');
const parent = process.ppid;

function readPackages(lockFile) {
  try {
    return JSON.parse(readFileSync(join(root, lockFile), 'utf8')).packages;
  } catch {
    return {};
  }
}

/** npm writes this file in node_modules once an installation is complete. */
function isInstalled() {
  const installed = readPackages('node_modules/.package-lock.json');
  return Object.entries(readPackages('package-lock.json')).every(
    ([path, wanted]) =>
      path === '' || wanted.optional || installed[path]?.version === wanted.version,
  );
}

function stopWith(message) {
  console.error(message);
  process.exit(1);
}

if (!isInstalled()) {
  console.log('Installing packages (a few minutes the first time) ...');
  const install = spawnSync('npm', ['ci', '--no-audit', '--no-fund', '--loglevel=error'], {
    cwd: root,
    stdio: ['ignore', 'inherit', 'inherit'],
  });
  if (install.status !== 0) stopWith('The packages could not be installed: see above.');
}

if (spawnSync(join(bin, 'node'), ['--version']).status !== 0) {
  stopWith("The project's Node.js is missing. Allow npm's install scripts, then run: npm ci");
}

const [command, ...args] = process.argv.slice(2);
const child = spawn(command, args, {
  cwd: root,
  stdio: 'inherit',
  env: { ...process.env, PATH: `${bin}${delimiter}${process.env.PATH}` },
});
for (const signal of ['SIGINT', 'SIGTERM', 'SIGHUP']) process.on(signal, () => child.kill(signal));
// A signal to npm ends the shell between npm and this process, but not this process.
setInterval(() => process.ppid === parent || child.kill(), 500).unref();
child.on('error', error => stopWith(`${command} could not be started: ${error.message}`));
child.on('exit', (code, signal) => process.exit(code ?? 128 + constants.signals[signal]));
