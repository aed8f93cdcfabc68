import type { Browser } from '@playwright/test';
import type {} from '../../e2e/pages/services.tsx';
import { pageUrl } from '../../e2e/startWorld.ts';
import { MNEMONIC } from '../../sandbox/chains/worldMap.ts';

interface Contents {
  seedPhrase?: string;
  /** `true` by default. If `false`, the wallet opens without its PIN. */
  isLocked?: boolean;
}

/** Creates a wallet with the PIN 123456. Returns the browser's stored data. */
export async function makeDevice(browser: Browser, contents: Contents = {}) {
  const page = await browser.newPage();
  await page.goto(pageUrl('services'));
  await page.evaluate(createWallet, { seedPhrase: MNEMONIC, isLocked: true, ...contents });
  const device = await page.context().storageState();
  await page.close();
  return device;
}

/** Runs in the page. */
async function createWallet({ seedPhrase, isLocked }: Required<Contents>) {
  const { store, persistor, createSeedWallet, noAuthenStore, setAppLockEnabled } =
    globalThis.walletServices;
  const password = '123456';
  await store.dispatch(createSeedWallet({ password, seedPhrase, onboardingMode: 1 })).unwrap();
  if (!isLocked) {
    await noAuthenStore.set(password);
    store.dispatch(setAppLockEnabled(false));
  }
  await persistor.flush();
}
