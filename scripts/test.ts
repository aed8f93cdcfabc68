// Runs every check of the project, in parallel if there is enough memory. `npm test types linter` runs only those
// steps.
import { mkdir } from 'node:fs/promises';
import installChromium from './browser/installChromium.ts';
import { checkFirstBundle } from './bundles/checkFirstBundle.ts';
import { checkPhoneBundles } from './bundles/checkPhoneBundles.ts';
import { makeWebBuilds, walletBuild } from './bundles/webBuilds.ts';
import { memory } from './processes/memory.ts';
import { runCommand, stopCommands } from './processes/runCommand.ts';
import { type Counts, runBrowserTests, runUnitTests } from './test/runTests.ts';

/** Types, bundles and unit tests take 5 GB together, and each worker of the browser tests up to 1 GB. */
const SIDE_BY_SIDE_BYTES = 10e9;

const wanted = process.argv.slice(2);
/**
 * Holds the names that were asked for and haven't started yet. What is left at the end is a
 * misspelt name, or a step skipped because an earlier one failed, and makes the run fail.
 */
const notRun = new Set(wanted);
const totals: Counts = { passed: 0, failed: 0 };
const failedSteps: string[] = [];

for (const signal of ['SIGINT', 'SIGTERM', 'SIGHUP'] as const) {
  process.once(signal, () => {
    stopCommands();
    process.exit(1);
  });
}

/** Returns whether the step passed, or wasn't asked for. */
async function step(name: string, run: () => Promise<void>): Promise<boolean> {
  if (wanted.length > 0 && !notRun.delete(name)) return true;
  const start = performance.now();
  // Turns a rejection into a value, so that a failed step doesn't reject the `Promise.all` around
  // it and the other checks still finish and report.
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
  const ready = await Promise.all([step('chromium', installChromium), step('web', makeWebBuilds)]);
  // Steps that weren't asked for count as ready: `npm test browser` goes straight to the browser
  // tests and uses the builds that are there.
  if (!ready.every(Boolean)) return;
  await Promise.all([
    step('first-bundle', () => checkFirstBundle(walletBuild)),
    step('browser', () => runBrowserTests(totals)),
  ]);
}

async function checkTypes(): Promise<void> {
  const projects = ['tsconfig.json', 'tsconfig.phones.json'];
  await Promise.all(projects.map(project => runCommand('tsc', ['--project', project, '--noEmit'])));
}

await mkdir('build/reports', { recursive: true });
/**
 * Functions rather than promises, so that nothing starts before the memory is compared below.
 */
const checks = [
  testInBrowser,
  () => step('unit', () => runUnitTests(totals)),
  () => step('types', checkTypes),
  () => step('linter', () => runCommand('biome', ['check', '--error-on-warnings', '.'])),
  () =>
    step('layers', () =>
      runCommand('depcruise', [
        '--config',
        'scripts/test/layers.cjs',
        '--output-type',
        'err-long',
        'app',
      ]),
    ),
  () => step('phones', checkPhoneBundles),
];
// With 8 GB the checks run one after another, with 16 GB all at once. Steps inside one check, such
// as `chromium` and `web`, run together in both cases.
if (memory > SIDE_BY_SIDE_BYTES) await Promise.all(checks.map(check => check()));
else for (const check of checks) await check();

if (failedSteps.length > 0) console.log(`Failed: ${failedSteps.join(', ')}`);
if (notRun.size > 0) console.log(`Not run: ${[...notRun].join(', ')}`);
console.log(`${totals.passed} passed, ${totals.failed} failed`);
// Steps decide the result, not the test totals: a linter failure counts no test but still gives 1.
// Setting the code instead of exiting lets pending output be written.
process.exitCode = failedSteps.length + notRun.size > 0 ? 1 : 0;
