import { defineConfig } from '@playwright/test';
import { PHONE, WALLET_URL } from './e2e/startWorld.ts';

export default defineConfig({
  testDir: 'e2e',
  outputDir: 'build/browser-tests',
  globalSetup: './e2e/makeBuilds.ts',
  fullyParallel: true,
  forbidOnly: Boolean(process.env.CI),
  workers: '50%',
  timeout: 60_000,
  expect: { timeout: 15_000 },
  reporter: 'list',
  projects: [
    { name: 'tests', testMatch: '**/*.test.ts' },
    { name: 'screens', testMatch: 'screens.pictures.ts' },
  ],
  use: {
    baseURL: WALLET_URL,
    viewport: PHONE,
    screen: PHONE,
    trace: 'retain-on-failure',
    screenshot: 'only-on-failure',
  },
});
