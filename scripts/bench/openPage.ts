import type { Browser, BrowserContextOptions, Page } from '@playwright/test';
import { PHONE } from '../../e2e/startWorld.ts';

type Memory = BrowserContextOptions['storageState'];

/**
 * An empty page of a phone's size, at the machine's own speed: both sides of a ratio would slow down, and their times
 * waver more. The device remembers what is given; without that it has never seen the wallet.
 */
export async function openPage(browser: Browser, storageState?: Memory): Promise<Page> {
  const context = await browser.newContext({ viewport: PHONE, screen: PHONE, storageState });
  return context.newPage();
}
