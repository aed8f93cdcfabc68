import type { Browser } from '@playwright/test';
import type {} from '../../e2e/pages/services.tsx';
import { pageUrl } from '../../e2e/startWorld.ts';
import { type Comparison, runBoth } from './Comparison.ts';
import { makeDevice } from './makeDevice.ts';
import { openPage } from './openPage.ts';

type Opening = 'by the last digit' | 'without a lock';

/** Long enough for the start to be over, and shorter than it takes to type a PIN. */
const SETTLED_MS = 1_000;
/** How long the home screen is watched after it appears. */
const WATCHED_MS = 3_000;

const drawing: Comparison = {
  measured: 'From the last digit of the PIN to the home screen',
  reference: 'one key derivation, and the home screen without a lock',
  limit: 1.2,
  unit: 'ms',
  rounds: 15,
  async measure(browser, _sandbox, isReferenceFirst) {
    const device = await makeDevice(browser);
    const time = async (opening: Opening) => (await open(browser, device, opening)).there;
    return runBoth(isReferenceFirst, {
      measured: () => time('by the last digit'),
      reference: () => time('without a lock'),
    });
  },
};

/** How long a touch on the new home screen waits at worst. */
const answering: Comparison = {
  measured: 'The longest freeze of the home screen in its first three seconds',
  reference: 'the time from the last digit of the PIN to the home screen',
  limit: 0.2,
  unit: 'ms',
  async measure(browser) {
    const device = await makeDevice(browser);
    const { drawn, longestPause } = await open(browser, device, 'by the last digit');
    return { measured: longestPause, reference: drawn };
  },
};

export const comparison = [drawing, answering];

type Device = Awaited<ReturnType<typeof makeDevice>>;

async function open(browser: Browser, device: Device, opening: Opening) {
  const page = await openPage(browser, device);
  await page.goto(pageUrl('services'));
  await page.getByTestId('enterPinCode').waitFor();
  await page.waitForTimeout(SETTLED_MS);
  await page.keyboard.type('12345');
  const times = await page.evaluate(timeHome, { opening, watchedMs: WATCHED_MS });
  await page.context().close();
  return times;
}

/**
 * Runs in the page. Returns the milliseconds until the home screen is laid out (`there`), until it is drawn, and its
 * longest pause after that.
 */
async function timeHome(how: { opening: Opening; watchedMs: number }) {
  const { store, passwordModule, setAppLockEnabled } = globalThis.walletServices;
  const pause = (wait: (go: () => void) => void) => new Promise<void>(wait);
  const isHome = () =>
    [...document.querySelectorAll('h1')].some(({ textContent }) => textContent === 'Portfolio');

  const start = performance.now();
  if (how.opening === 'by the last digit') {
    document.querySelector<HTMLElement>('[data-testid=decimal-pad-6]')?.click();
  } else {
    await passwordModule.getPassword('123456');
    store.dispatch(setAppLockEnabled(false));
  }
  while (!isHome()) await pause(requestAnimationFrame);
  document.body.getBoundingClientRect();
  const there = performance.now();
  await pause(requestAnimationFrame);
  await pause(setTimeout);

  const drawn = performance.now();
  let longestPause = 0;
  for (let last = drawn; last < drawn + how.watchedMs; ) {
    await pause(setTimeout);
    const now = performance.now();
    longestPause = Math.max(longestPause, now - last);
    last = now;
  }
  return { there: there - start, drawn: drawn - start, longestPause };
}
