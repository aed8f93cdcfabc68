/*
 * Defines the transactions that a disturbed run can send. Each entry brings the wallet to its last
 * button in `prepare`, and the returned function presses it, so the caller can time failures
 * around that single press. `decimals` lets the caller turn the amount into the units that it
 * looks for on the chain.
 */
import type { Page } from '@playwright/test';
import { parseUnits, toBeHex } from 'ethers';
import { MALLORY } from '../../sandbox/chains/worldMap.ts';
import type { SandboxClient } from '../../sandbox/client.ts';
import { button, followLink } from '../onScreen.ts';
import { preparePayment } from '../payment.ts';
import { ask } from '../siteRequests.ts';
import { amountField, prepareSwap } from '../swapping.ts';

const FUSD = '0x2020000000000000000000000000000000000001';
const COIN = '0x0000000000000000000000000000000000000000';
const QUOTES = '/manager/proxy/v3/public/swap/quotes';

/** Short, since a reload may have removed the button. */
export const SOON = { timeout: 5000 };

export interface World {
  page: Page;
  sandbox: SandboxClient;
  /** Where the log of this run's requests begins. */
  start: number;
  /** The failures that the wallet has shown to the user or reported to the site. */
  said: string[];
}

/** Prepares a transaction, starting on the home screen. Returns a function that presses the last button. */
type Prepare = (world: World, amount: string) => Promise<() => Promise<unknown>>;

const pay =
  (symbol: string): Prepare =>
  async ({ page }, amount) => {
    await preparePayment(page, { symbol, amount });
    // A trial click waits until the button can be pressed but doesn't press it, so slow loading
    // ends before the disturbances begin.
    await button(page, 'Confirm').click({ trial: true });
    return () => button(page, 'Confirm').click(SOON);
  };

export const SITE_SENDS = "a site's transaction";

export const sends: Record<string, { decimals: number; prepare: Prepare }> = {
  'a payment of native coins': { decimals: 18, prepare: pay('KEL') },
  'a payment of tokens': { decimals: 6, prepare: pay('FUSD') },
  'a swap of native coins': {
    decimals: 18,
    async prepare({ page }, amount) {
      await prepareSwap(page, amount);
      return () => button(page, 'Swap now').click(SOON);
    },
  },
  'a swap of tokens, with an approval': {
    decimals: 6,
    async prepare({ page, sandbox }, amount) {
      // Removes the first quote from the answers, so the swap has to use another one. The fault
      // stays until the faults are cleared.
      await sandbox.addFault(QUOTES, { remove: ['/data/quotes/0'] });
      await followLink(page, `ravuvedazavar://dex/2020/${FUSD}/2020/${COIN}`);
      await amountField(page, 'From').fill(amount);
      await button(page, 'Swap now').click({ trial: true });
      return () => button(page, 'Swap now').click(SOON);
    },
  },
  [SITE_SENDS]: {
    decimals: 18,
    async prepare({ page, said }, amount) {
      // `parseUnits` assumes 18 decimals, which matches `decimals` above.
      const value = toBeHex(parseUnits(amount));
      // Not awaited, since the site's request is answered only after the user decides, and waiting
      // here would block the press. A rejection is swallowed, as a reload can end the request.
      ask(page, 'eth_sendTransaction', [{ to: MALLORY, value }]).then(
        ({ error }) => error && said.push(`The site hears ${error.code}`),
        () => undefined,
      );
      await button(page, 'Confirm').click({ trial: true });
      return () => button(page, 'Confirm').click(SOON);
    },
  },
};
