import { readFile, rm } from 'node:fs/promises';
import { runCommand } from '../processes/runCommand.ts';

export interface Counts {
  passed: number;
  failed: number;
}

const UNIT_REPORT = 'build/reports/unit.json';
const BROWSER_REPORT = 'build/reports/browser.json';

interface UnitReport {
  numPassedTests: number;
  numFailedTests: number;
  numRuntimeErrorTestSuites: number;
}

interface BrowserSuite {
  suites?: BrowserSuite[];
  specs: { title: string; file: string; line: number; tests: { status: string }[] }[];
}

interface BrowserReport {
  stats: { expected: number; unexpected: number; flaky: number };
  suites: BrowserSuite[];
}

/** Runs the unit tests and adds their results to the totals. */
export async function runUnitTests(totals: Counts): Promise<void> {
  await rm(UNIT_REPORT, { force: true });
  let report: UnitReport | undefined;
  try {
    await runCommand('jest', ['--ci', '--maxWorkers=50%', '--json', `--outputFile=${UNIT_REPORT}`]);
  } finally {
    report = await readReport(UNIT_REPORT);
    totals.passed += report?.numPassedTests ?? 0;
    // A file that can't even be loaded counts as one test.
    totals.failed += report ? report.numFailedTests + report.numRuntimeErrorTestSuites : 0;
  }
  // Jest also succeeds if it finds no tests, or if a test ends its process.
  if (!report?.numPassedTests) throw new Error('The unit tests ended without a result.');
}

/**
 * Runs the browser tests and adds their results to the totals. Tests that pass only at the second attempt are listed:
 * they, or the wallet, depend on the machine's speed.
 */
export async function runBrowserTests(totals: Counts): Promise<void> {
  await rm(BROWSER_REPORT, { force: true });
  try {
    const options = ['test', '--project=tests', '--retries=1', '--reporter=dot,json'];
    await runCommand('playwright', options, { PLAYWRIGHT_JSON_OUTPUT_FILE: BROWSER_REPORT });
  } finally {
    const report = await readReport<BrowserReport>(BROWSER_REPORT);
    const flaky = findFlaky(report?.suites ?? []);
    if (flaky.length > 0) console.log(`Passed at the second try only:\n  ${flaky.join('\n  ')}`);
    totals.passed += (report?.stats.expected ?? 0) + (report?.stats.flaky ?? 0);
    totals.failed += report?.stats.unexpected ?? 0;
  }
}

const findFlaky = (suites: BrowserSuite[]): string[] =>
  suites.flatMap(({ specs, suites = [] }) => [
    ...specs
      .filter(({ tests }) => tests.some(({ status }) => status === 'flaky'))
      .map(({ file, line, title }) => `${file}:${line} ${title}`),
    ...findFlaky(suites),
  ]);

/** `undefined` if the test runner itself failed and left no report. */
async function readReport<Report>(file: string): Promise<Report | undefined> {
  const text = await readFile(file, 'utf8').catch(() => undefined);
  return text === undefined ? undefined : JSON.parse(text);
}
