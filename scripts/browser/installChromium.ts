import { existsSync } from 'node:fs';
import { runCommand } from '../processes/runCommand.ts';
import { findChromium, requireChromium } from './findChromium.ts';

/** Installs the browser if that needs no confirmation: on systems based on Debian, as root. */
export default async function installChromium(): Promise<void> {
  if (findChromium()) return;
  if (existsSync('/usr/bin/apt-get') && process.getuid?.() === 0) {
    const environment = { DEBIAN_FRONTEND: 'noninteractive' };
    await runCommand('apt-get', ['update'], environment);
    await runCommand('apt-get', ['install', '-y', 'chromium'], environment);
  }
  requireChromium();
}
