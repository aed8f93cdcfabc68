import { createRequire } from 'node:module';
import { dirname, join } from 'node:path';

const require = createRequire(import.meta.url);

export const expoCli = join(dirname(require.resolve('expo/package.json')), 'bin', 'cli');

/** Keeps Expo from using the network, sending telemetry and editing the project's files. */
export const expoEnvironment = {
  ...process.env,
  EXPO_NO_TELEMETRY: '1',
  EXPO_OFFLINE: '1',
  EXPO_NO_TYPESCRIPT_SETUP: '1',
  EXPO_NO_DEPENDENCY_VALIDATION: '1',
  // Otherwise the dev server downloads a debugger for phones at each start.
  EXPO_UNSTABLE_HEADLESS: '1',
};
