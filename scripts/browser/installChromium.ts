import { runCommand } from '../processes/runCommand.ts';
import { findChromium, requireChromium } from './findChromium.ts';

/** Installs the browser where that needs no questions: on Debian and its kin, as root. */
export async function installChromium(): Promise<void> {
  if (findChromium()) return;
  if (process.platform === 'linux' && process.getuid?.() === 0) {
    const environment = { DEBIAN_FRONTEND: 'noninteractive' };
    await runCommand('apt-get', ['update'], environment);
    await runCommand('apt-get', ['install', '-y', 'chromium'], environment);
  }
  requireChromium();
}
