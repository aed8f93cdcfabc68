/*
 * Makes two comparisons on the swap screen: the time from the last key of an amount to its quote,
 * and the components that a refreshed quote renders. Both start from `openHome` and wait until the
 * first quote has been rendered, so that its work isn't counted with the next one's.
 */
import type { Browser, Page } from '@playwright/test';
import { amountField, prepareSwap } from '../../e2e/swapping.ts';
import type { Comparison } from './Comparison.ts';
import { countDrawnComponents, waitForRest } from './countDrawnComponents.ts';
import { openHome } from './holdings.ts';

/**
 * Serves as the path of the sandbox's fault and as the ending of the response's URL.
 */
const QUOTES = '/manager/proxy/v3/public/swap/quotes';
const SERVER_MS = 1_000;
const TYPING_PAUSE_MS = 500;
/** The server's delay, and what the wallet and the device may add to it. */
const ANSWER_MS = 1_200;
/** The network fee is estimated after the quote. */
const ESTIMATE_MS = 1_000;

async function openQuote(browser: Browser): Promise<Page> {
  const page = await openHome(browser);
  await prepareSwap(page, '1');
  await waitForRest(page);
  return page;
}

const answer: Comparison = {
  measured: 'From the last key of an amount to its quote, with a slow server',
  reference: 'the pause after typing, and the response',
  limit: 1,
  unit: 'ms',
  async measure(browser, sandbox) {
    const page = await openQuote(browser);
    // Added after the first quote, so that only later ones are slow.
    await sandbox.addFault(QUOTES, { delayMs: SERVER_MS });
    // Moves the cursor behind the 1, so that typing 23 makes the amount 123.
    await amountField(page, 'From').press('End');
    // Starts before the typing, because it has to read the old amount and hear the keys. It is
    // awaited only afterwards.
    const shown = page.evaluate(waitForNextQuote);
    await page.keyboard.type('23', { delay: 100 });
    const measured = await shown;
    await page.context().close();
    // The reference is 500 + 1,200 = 1,700 ms.
    return { measured, reference: TYPING_PAUSE_MS + ANSWER_MS };
  },
};

/** Runs in the page. Returns the milliseconds from the last key to the next amount shown. */
async function waitForNextQuote(): Promise<number> {
  const readAmount = () =>
    document.querySelector<HTMLInputElement>('[aria-label="Receive amount"]')?.value;
  const first = readAmount();
  let typedAt = 0;
  // Each key overwrites the time, so the last one counts. The listener captures the event, so it
  // runs before those of the field.
  document.addEventListener('input', () => (typedAt = performance.now()), true);
  // An empty field doesn't end the wait, nor does the old amount. A new quote that equals the old
  // one wouldn't either.
  for (let amount = first; !amount || amount === first; amount = readAmount()) {
    await new Promise(requestAnimationFrame);
  }
  return performance.now() - typedAt;
}

const refresh: Comparison = {
  measured: 'Components drawn by refreshing a quote',
  reference: 'by opening the swap with its first quote',
  limit: 0.02,
  unit: 'times',
  async measure(browser) {
    const page = await openHome(browser);
    const reference = await countDrawnComponents(page, () => prepareSwap(page, '1'));
    await waitForRest(page);
    // Nothing is clicked here: the wallet refreshes the quote by itself, and the step only waits
    // for the response and the fee estimate after it.
    const measured = await countDrawnComponents(page, async () => {
      await page.waitForResponse(response => response.url().endsWith(QUOTES));
      await page.waitForTimeout(ESTIMATE_MS);
    });
    await page.context().close();
    return { measured, reference };
  },
};

export const comparison = [answer, refresh];
