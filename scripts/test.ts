// Runs every check of the project, side by side where they don't need each other.
import { mkdir } from 'node:fs/promises';
import { installChromium } from './browser/installChromium.ts';
import { checkFirstBundle } from './build/checkFirstBundle.ts';
import { exportBundle } from './build/exportBundle.ts';
import { makeWebBuilds, walletBuild } from './build/webBuilds.ts';
import { runCommand, stopCommands } from './processes/runCommand.ts';
import { type Counts, runBrowserTests, runUnitTests } from './test/runTests.ts';

const totals: Counts = { passed: 0, failed: 0 };
const failedSteps: string[] = [];

for (const signal of ['SIGINT', 'SIGTERM', 'SIGHUP'] as const) {
  process.once(signal, () => {
    stopCommands();
    process.exit(1);
  });
}

/** Answers whether the step passed. */
async function step(name: string, run: () => Promise<void>): Promise<boolean> {
  const start = performance.now();
  const error = await run().then(
    () => undefined,
    (reason: unknown) => reason,
  );
  const seconds = ((performance.now() - start) / 1000).toFixed(1);
  if (error === undefined) {
    console.log(`✓ ${name} (${seconds} s)`);
    return true;
  }
  failedSteps.push(name);
  console.log(`✗ ${name} (${seconds} s)\n${error instanceof Error ? error.message : error}\n`);
  return false;
}

async function testInBrowser(): Promise<void> {
  const ready = await Promise.all([
    step('browser', installChromium),
    step('web bundles', makeWebBuilds),
  ]);
  if (!ready.every(Boolean)) return;
  await Promise.all([
    step('first web bundle', () => checkFirstBundle(walletBuild)),
    step('browser tests', () => runBrowserTests(totals)),
  ]);
}

await mkdir('build/reports', { recursive: true });
await Promise.all([
  testInBrowser(),
  step('unit tests', () => runUnitTests(totals)),
  step('types', () => runCommand('tsc', ['--project', '.', '--noEmit'])),
  step('linter', () => runCommand('biome', ['check', '--error-on-warnings', '.'])),
  step('phone bundles', () =>
    exportBundle({ platforms: ['android', 'ios'], outputFolder: 'build/phones' }),
  ),
]);

if (failedSteps.length > 0) console.log(`Failed: ${failedSteps.join(', ')}`);
console.log(`${totals.passed} passed, ${totals.failed} failed`);
process.exitCode = failedSteps.length > 0 ? 1 : 0;
