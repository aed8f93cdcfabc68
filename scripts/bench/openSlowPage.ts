import type { Browser, Page } from '@playwright/test';
import { PHONE } from '../../e2e/startWorld.ts';

const TIMES_SLOWER = 4;

/** An empty page on a device that has never seen the wallet, with a phone's size and about its speed. */
export async function openSlowPage(browser: Browser): Promise<Page> {
  const context = await browser.newContext({ viewport: PHONE, screen: PHONE });
  const page = await context.newPage();
  const session = await context.newCDPSession(page);
  await session.send('Emulation.setCPUThrottlingRate', { rate: TIMES_SLOWER });
  return page;
}
