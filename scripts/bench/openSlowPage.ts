import type { Browser, BrowserContextOptions, Page } from '@playwright/test';
import { PHONE } from '../../e2e/startWorld.ts';

const TIMES_SLOWER = 4;

type Memory = BrowserContextOptions['storageState'];

/**
 * An empty page with a phone's size and about its speed. The device remembers what is given; without
 * that it has never seen the wallet.
 */
export async function openSlowPage(browser: Browser, storageState?: Memory): Promise<Page> {
  const context = await browser.newContext({ viewport: PHONE, screen: PHONE, storageState });
  const page = await context.newPage();
  const session = await context.newCDPSession(page);
  await session.send('Emulation.setCPUThrottlingRate', { rate: TIMES_SLOWER });
  return page;
}
