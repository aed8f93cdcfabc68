// Fails if the wallet is slower than its limits.
// `npm run bench` runs every comparison of scripts/bench/, `npm run bench firstScreen` only that one.
import { readdir } from 'node:fs/promises';
import { chromium } from '@playwright/test';
import { startWorld } from '../e2e/startWorld.ts';
import { createSandboxClient } from '../sandbox/client.ts';
import type { Comparison } from './bench/Comparison.ts';
import { makeWebBuilds } from './bundles/webBuilds.ts';

/** By unit. A count is the same in each round, a time isn't. */
const ROUNDS = { times: 1, ms: 7 };

async function loadComparisons(names: string[]): Promise<Comparison[]> {
  const folder = new URL('bench/', import.meta.url);
  const files = names.length > 0 ? names.map(name => `${name}.ts`) : await readdir(folder);
  const modules = await Promise.all(files.map(file => import(new URL(file, folder).href)));
  return modules.flatMap(module => module.comparison ?? []);
}

const median = (values: number[]) =>
  values.toSorted((a, b) => a - b)[Math.floor(values.length / 2)] ?? Number.NaN;

const comparisons = await loadComparisons(process.argv.slice(2));
await makeWebBuilds();
const world = await startWorld();
const sandbox = createSandboxClient(world.sandboxUrl);
const browser = await chromium.launch(world.launchOptions);
try {
  for (const { measured, reference, unit, limit, rounds: count, measure } of comparisons) {
    const rounds = [];
    for (let round = 0; round < (count ?? ROUNDS[unit]); round++) {
      await sandbox.reset();
      rounds.push(await measure(browser, sandbox, round % 2 === 1));
    }
    const value = median(rounds.map(round => round.measured));
    const against = median(rounds.map(round => round.reference));
    // The ratio is taken within each round, where the machine's speed varies less than between rounds.
    const ratio = median(rounds.map(round => round.measured / round.reference));
    const holds = ratio <= limit;
    if (!holds) process.exitCode = 1;

    const width = Math.max(measured.length, reference.length);
    console.log(`${measured.padEnd(width)}  ${value.toFixed(0).padStart(6)} ${unit}`);
    console.log(`${reference.padEnd(width)}  ${against.toFixed(0).padStart(6)} ${unit}`);
    console.log(`${holds ? '✓' : '✗'} ${ratio.toFixed(2)} times as much, at most ${limit}\n`);
  }
} finally {
  await browser.close();
  await world.stop();
}
