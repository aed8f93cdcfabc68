import { existsSync } from 'node:fs';
import { join } from 'node:path';
import { runCommand } from '../processes/runCommand.ts';
import { expoCli, expoEnvironment } from './expo.ts';
import { toBuildKeys } from './toBuildKeys.ts';

// Bundles are made beside each other and beside the tests.
const WORKERS = 3;

export interface BundleOptions {
  platforms: ('web' | 'android' | 'ios')[];
  outputFolder: string;
  /** A file that is bundled with the wallet's code in place of the wallet's own entry. */
  page?: string;
  /** Makes what people get, but for the sandbox. */
  isProduction?: boolean;
  /** More of the bundler's own options. */
  options?: string[];
}

/** Makes a production bundle. Rejects with what the bundler says. */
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
  // Interrupted, it ends as if all were well. This file comes with the scripts, at the end.
  if (!existsSync(join(outputFolder, 'metadata.json'))) {
    throw new Error('The bundler was interrupted.');
  }
}
