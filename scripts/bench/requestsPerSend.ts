/*
 * Lists what the wallet asks its servers between the tap on Confirm and the sent transaction, and
 * compares that with what it really had to ask. One listener fills `asked` all along. The list is
 * emptied just before the tap, and what it held until then tells which questions are repeated.
 */
import type { Request } from '@playwright/test';
import { preparePayment } from '../../e2e/payment.ts';
import { pageUrl } from '../../e2e/startWorld.ts';
import type { Comparison } from './Comparison.ts';
import { makeDevice } from './makeDevice.ts';
import { isQuestion } from './requestsPerStart.ts';

const SEND = 'eth_sendRawTransaction';
const COUNT = 'eth_getTransactionCount';

export const comparison: Comparison = {
  measured: 'Requests from the tap on Confirm to the sent transaction',
  reference: 'those among them that were not sent before, and the one for the next nonce',
  limit: 1,
  unit: 'times',
  async measure(browser) {
    const device = await makeDevice(browser, { isLocked: false });
    const page = await browser.newPage({ storageState: device });
    const asked: string[] = [];
    page.on('request', request => {
      if (isQuestion(request)) asked.push(...listQuestions(request));
    });
    await page.goto(pageUrl('services'));
    await preparePayment(page);
    const confirm = page.getByRole('button', { name: 'Confirm' });
    // A trial click waits until the button can be clicked but doesn't click it, so the requests up
    // to then count as earlier ones.
    await confirm.click({ trial: true });

    // `splice(0)` returns the questions so far and leaves `asked` empty for the listener to fill
    // again.
    const before = new Set(asked.splice(0));
    const sent = page.waitForRequest(request => request.postData()?.includes(SEND) ?? false);
    await confirm.click();
    await sent;
    // Keeps everything up to and including the transaction itself.
    const until = asked.slice(0, asked.findIndex(question => question.includes(SEND)) + 1);
    await page.context().close();
    // The nonce is always fetched again: another device may have sent a payment in the meantime.
    const isNeeded = (question: string) => !before.has(question) || question.includes(COUNT);
    // If an old question, two equal nonce reads and the transaction were sent, this gives 4
    // against 2.
    return { measured: until.length, reference: new Set(until.filter(isNeeded)).size };
  },
};

/** Splits a JSON-RPC batch into its calls, without their IDs. */
function listQuestions(request: Request): string[] {
  const body = request.postData() ?? '';
  if (!body.includes('"jsonrpc"')) return [`${request.method()} ${request.url()} ${body}`];
  const calls: object[] = [JSON.parse(body)].flat();
  // `JSON.stringify` leaves out an undefined `id`, so equal calls with different IDs give the same
  // text.
  return calls.map(call => `${request.url()} ${JSON.stringify({ ...call, id: undefined })}`);
}
