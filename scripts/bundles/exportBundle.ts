import { runCommand } from '../processes/runCommand.ts';
import { expoCli, expoEnvironment } from './expo.ts';

// Bundles are made beside each other and beside the tests.
const WORKERS = 3;

export interface BundleOptions {
  platforms: ('web' | 'android' | 'ios')[];
  outputFolder: string;
  /** A file that is bundled with the wallet's code in place of the wallet's own entry. */
  page?: string;
  /** The build's keys, when they aren't those of a test build. */
  keys?: Record<string, string>;
  /** More of the bundler's own options. */
  options?: string[];
}

/** Makes a production bundle. Rejects with what the bundler says. */
export async function exportBundle({
  platforms,
  outputFolder,
  page,
  keys,
  options = [],
}: BundleOptions): Promise<void> {
  const args = [
    ...[expoCli, 'export', '--output-dir', outputFolder, '--max-workers', String(WORKERS)],
    ...platforms.flatMap(platform => ['--platform', platform]),
    ...options,
  ];
  await runCommand(process.execPath, args, {
    ...expoEnvironment,
    CI: '1',
    ...(page && { KESTREL_PAGE: page }),
    ...keys,
  });
}
