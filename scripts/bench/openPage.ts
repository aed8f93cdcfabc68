import type { Browser, BrowserContextOptions, Page } from '@playwright/test';
import { PHONE } from '../../e2e/startWorld.ts';

type Memory = BrowserContextOptions['storageState'];

/**
 * Opens an empty page of a phone's size. The CPU isn't throttled: both sides of a ratio would slow down, and their
 * times would be noisier. `storageState` is the browser's stored data. Without it, the device has no wallet.
 */
export async function openPage(browser: Browser, storageState?: Memory): Promise<Page> {
  const context = await browser.newContext({ viewport: PHONE, screen: PHONE, storageState });
  return context.newPage();
}
