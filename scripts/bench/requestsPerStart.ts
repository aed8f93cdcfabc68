/*
 * Counts the requests that the wallet sends to its servers from its opening until a second passes
 * without a new one, and compares them with the different ones among them. `isQuestion` decides
 * what counts, here and for the comparison of a payment.
 */
import type { Browser, Request } from '@playwright/test';
import developmentKeys from '../../app/core/config/developmentKeys.json' with { type: 'json' };
import { WALLET_URL } from '../../e2e/startWorld.ts';
import type { Comparison } from './Comparison.ts';

const SETTLED_MS = 1_000;
const SERVERS = new URL(developmentKeys.WALLET_MANAGER_URL).origin;

export const comparison: Comparison = {
  measured: 'Requests of a start',
  reference: 'different ones among them',
  limit: 1,
  unit: 'times',
  measure: async browser => {
    const requests = await listRequests(browser);
    // The requests A, B and A give 3 against 2. Two are equal if method, address and body are.
    return { measured: requests.length, reference: new Set(requests).size };
  },
};

/** The requests to the wallet's servers, from its opening until it sends no more. */
async function listRequests(browser: Browser): Promise<string[]> {
  const requests: string[] = [];
  const page = await browser.newPage();
  let settled: ReturnType<typeof setTimeout> | undefined;
  await new Promise<void>((resolve, reject) => {
    page.on('request', request => {
      if (!isQuestion(request)) return;
      requests.push(`${request.method()} ${request.url()} ${request.postData() ?? ''}`);
      // Each request restarts the wait: after requests at 0, 400 and 900 ms, the list is complete
      // at 1,900 ms.
      clearTimeout(settled);
      settled = setTimeout(resolve, SETTLED_MS);
    });
    // The navigation isn't awaited, but its failure ends the wait with an error.
    page.goto(WALLET_URL).catch(reject);
  });
  await page.close();
  return requests;
}

/** Analytics don't count: the wallet sends them for as long as it is open. */
export function isQuestion(request: Request): boolean {
  const url = request.url();
  return url.startsWith(SERVERS) && !url.startsWith(developmentKeys.TRACKING_URL);
}
