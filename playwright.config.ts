import { availableParallelism } from 'node:os';
import { defineConfig } from '@playwright/test';
import { PHONE, WALLET_URL } from './e2e/startWorld.ts';
import { memory } from './scripts/processes/memory.ts';

export default defineConfig({
  testDir: 'e2e',
  outputDir: 'build/browser-tests',
  globalSetup: ['./scripts/browser/installChromium.ts', './e2e/makeBuilds.ts'],
  fullyParallel: true,
  forbidOnly: Boolean(process.env.CI),
  // A worker keeps two cores busy, with its chains, its servers and its browser. It takes up to a gigabyte.
  workers: Math.ceil(Math.min(availableParallelism() / 2, memory / 1e9)),
  // Even on a busy machine, only a test that hangs takes this long.
  timeout: 300_000,
  expect: { timeout: 30_000 },
  reporter: 'list',
  projects: [
    { name: 'tests', testMatch: '**/*.test.ts' },
    { name: 'screens', testMatch: 'screens.pictures.ts' },
    { name: 'disturbances', testMatch: 'disturbances/run.ts' },
  ],
  use: {
    // An action that can't be done fails earlier than the whole test.
    actionTimeout: 120_000,
    baseURL: WALLET_URL,
    viewport: PHONE,
    screen: PHONE,
    // Traces take as much time as the tests themselves.
    trace: 'on-first-retry',
    screenshot: 'only-on-failure',
  },
});
