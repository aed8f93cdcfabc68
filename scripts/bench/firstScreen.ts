/*
 * Times how long a new browser context takes from the navigation to a drawn screen with text, once
 * for the wallet and once for a bare page. The clock is the page's own, so the time that
 * Playwright needs to open the page doesn't count.
 */
import type { Browser } from '@playwright/test';
import { pageUrl, WALLET_URL } from '../../e2e/startWorld.ts';
import { type Comparison, runBoth } from './Comparison.ts';
import { openPage } from './openPage.ts';

export const comparison: Comparison = {
  measured: 'First screen of the wallet',
  reference: 'a bare screen on the same stack',
  limit: 1.3,
  unit: 'ms',
  rounds: 41,
  measure: (browser, _sandbox, isReferenceFirst) =>
    runBoth(isReferenceFirst, {
      measured: () => timeFirstScreen(browser, WALLET_URL),
      reference: () => timeFirstScreen(browser, pageUrl('bare')),
    }),
};

async function timeFirstScreen(browser: Browser, url: string): Promise<number> {
  const page = await openPage(browser);
  // `commit` returns before the page has loaded, so that the polling starts early enough to see
  // the first screen.
  await page.goto(url, { waitUntil: 'commit' });
  const time = await page.evaluate(untilFirstScreen);
  await page.context().close();
  return time;
}

/** Runs in the page. Returns the milliseconds from the navigation until a screen with text is drawn. */
function untilFirstScreen(): Promise<number> {
  return new Promise(resolve => {
    const look = () => {
      const splash = document.getElementById('splash');
      // A splash that fades shows the screen behind it.
      const isCovered =
        splash && splash.style.opacity !== '0' && getComputedStyle(splash).display !== 'none';
      // A frame callback runs before its frame is painted. The timeout inside it fires afterwards,
      // so the time includes the painting.
      if (isCovered || !document.getElementById('root')?.textContent) requestAnimationFrame(look);
      else requestAnimationFrame(() => setTimeout(() => resolve(performance.now())));
    };
    look();
  });
}
