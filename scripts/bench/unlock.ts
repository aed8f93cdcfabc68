import type { Browser } from '@playwright/test';
import type {} from '../../e2e/pages/services.tsx';
import { pageUrl } from '../../e2e/startWorld.ts';
import type { Comparison } from './Comparison.ts';
import { openSlowPage } from './openSlowPage.ts';

type Opening = 'by the last digit' | 'without a lock';

/** Long enough for the start to be over, and shorter than it takes to type a PIN. */
const SETTLED_MS = 1_000;

export const comparison: Comparison = {
  measured: 'From the last digit of the PIN to the home screen',
  reference: 'one key derivation, and the home screen without a lock',
  limit: 1.5,
  unit: 'ms',
  async measure(browser) {
    const device = await makeDevice(browser);
    return {
      measured: await open(browser, device, 'by the last digit'),
      reference: await open(browser, device, 'without a lock'),
    };
  },
};

async function makeDevice(browser: Browser) {
  const page = await browser.newPage();
  await page.goto(pageUrl('services'));
  await page.evaluate(createWallet);
  const device = await page.context().storageState();
  await page.close();
  return device;
}

type Device = Awaited<ReturnType<typeof makeDevice>>;

async function open(browser: Browser, device: Device, opening: Opening): Promise<number> {
  const page = await openSlowPage(browser, device);
  await page.goto(pageUrl('services'));
  await page.getByTestId('enterPinCode').waitFor();
  await page.waitForTimeout(SETTLED_MS);
  await page.keyboard.type('12345');
  const time = await page.evaluate(timeHome, opening);
  await page.context().close();
  return time;
}

/** Runs in the page. */
async function createWallet() {
  const { store, persistor, createSeedWallet } = globalThis.walletServices;
  const seedPhrase = 'test test test test test test test test test test test junk';
  const wallet = { password: '123456', seedPhrase, onboardingMode: 1 } as const;
  await store.dispatch(createSeedWallet(wallet)).unwrap();
  await persistor.flush();
}

/** Runs in the page. Gives the milliseconds until the home screen is drawn in place of the lock. */
async function timeHome(opening: Opening): Promise<number> {
  const { store, passwordModule, setAppLockEnabled } = globalThis.walletServices;
  const start = performance.now();
  if (opening === 'by the last digit') {
    document.querySelector<HTMLElement>('[data-testid=decimal-pad-6]')?.click();
  } else {
    await passwordModule.getPassword('123456');
    store.dispatch(setAppLockEnabled(false));
  }
  return new Promise(resolve => {
    const look = () => {
      if (document.querySelector('[data-testid=enterPinCode]')) requestAnimationFrame(look);
      else requestAnimationFrame(() => setTimeout(() => resolve(performance.now() - start)));
    };
    look();
  });
}
