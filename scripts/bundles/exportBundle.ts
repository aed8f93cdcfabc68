import { existsSync } from 'node:fs';
import { join } from 'node:path';
import { runCommand } from '../processes/runCommand.ts';
import { expoCli, expoEnvironment } from './expo.ts';
import { toBuildKeys } from './toBuildKeys.ts';

// Only a few, because other bundles and the tests run at the same time.
const WORKERS = 3;

export interface BundleOptions {
  platforms: ('web' | 'android' | 'ios')[];
  outputFolder: string;
  /** A file that is bundled with the wallet's code in place of the wallet's own entry. */
  page?: string;
  /** Builds the wallet as users get it, except that it uses the sandbox. */
  isProduction?: boolean;
  /** More command-line options for the bundler. */
  options?: string[];
}

/** Makes a production bundle. Rejects with the bundler's output. */
export async function exportBundle({
  platforms,
  outputFolder,
  page,
  isProduction = false,
  options = [],
}: BundleOptions): Promise<void> {
  const args = [
    ...[expoCli, 'export', '--output-dir', outputFolder, '--max-workers', String(WORKERS)],
    ...platforms.flatMap(platform => ['--platform', platform]),
    ...options,
  ];
  await runCommand(process.execPath, args, {
    ...toBuildKeys(),
    ...expoEnvironment,
    CI: '1',
    ...(page && { KESTREL_PAGE: page }),
    ...(isProduction && { EXPO_PUBLIC_ENV: 'production' }),
  });
  // An interrupted bundler exits as if it had succeeded. It writes this file last, together with the scripts.
  if (!existsSync(join(outputFolder, 'metadata.json'))) {
    throw new Error('The bundler was interrupted.');
  }
}
