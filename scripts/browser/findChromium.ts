/*
 * Finds a Chromium to run: first by CHROMIUM_PATH, then by name on PATH, then in the usual macOS
 * places. Finding none gives undefined, which `requireChromium` turns into an error.
 */
import { accessSync, constants, statSync } from 'node:fs';
import { delimiter, join } from 'node:path';

const NAMES = ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable'];
const MAC_FOLDERS = [
  '/Applications/Chromium.app/Contents/MacOS/Chromium',
  '/Applications/Google Chrome.app/Contents/MacOS/Google Chrome',
];

/** The browser that the tests drive: the one that CHROMIUM_PATH names, or the first on PATH. */
export function findChromium(): string | undefined {
  const chosen = process.env.CHROMIUM_PATH;
  if (chosen) {
    if (isProgram(chosen)) return chosen;
    throw new Error(`CHROMIUM_PATH names ${chosen}, which is not a program.`);
  }
  const folders = (process.env.PATH ?? '').split(delimiter).filter(Boolean);
  // Names count more than folders: `chromium` in the last folder of PATH wins over `google-chrome`
  // in the first.
  const onPath = NAMES.flatMap(name => folders.map(folder => join(folder, name)));
  return [...onPath, ...MAC_FOLDERS].find(isProgram);
}

export function requireChromium(): string {
  const path = findChromium();
  if (path) return path;
  throw new Error(
    'The browser tests need Chromium. Install it (on Debian: sudo apt-get install chromium), or say in CHROMIUM_PATH where it is.',
  );
}

function isProgram(path: string): boolean {
  try {
    accessSync(path, constants.X_OK);
    // Folders can pass the check for X_OK too, so only a regular file counts. A missing path
    // throws and ends as false.
    return statSync(path).isFile();
  } catch {
    return false;
  }
}
