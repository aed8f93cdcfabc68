import developmentKeys from '../../app/core/config/developmentKeys.json' with { type: 'json' };
import type {} from '../../e2e/pages/services.tsx';
import { pageUrl } from '../../e2e/startWorld.ts';
import type { Comparison } from './Comparison.ts';
import { openPage } from './openPage.ts';

/** Long enough for the app to finish its start. It has, too, before a user can paste a phrase. */
const SETTLED_MS = 1_000;
const NODE_URL = `${developmentKeys.KESTREL_SERVICES_URL}/rpc`;

export const comparison: Comparison = {
  measured: 'Thirty addresses of a phrase with their balances',
  reference: 'their derivation and one read of the chain',
  limit: 1.2,
  unit: 'ms',
  async measure(browser) {
    const page = await openPage(browser);
    await page.goto(pageUrl('services'));
    await page.waitForTimeout(SETTLED_MS);
    const times = await page.evaluate(race, NODE_URL);
    await page.context().close();
    return times;
  },
};

/** Runs in the page. Alternates between both, so that other load on the machine slows both alike. */
async function race(nodeUrl: string): Promise<{ measured: number; reference: number }> {
  const { checkWalletWithBalances, generateAddressesFromSeedPhrase } = walletServices;
  const phrase = 'test test test test test test test test test test test junk';
  const runners = {
    measured: () => checkWalletWithBalances(phrase, 30),
    async reference() {
      const addresses = await generateAddressesFromSeedPhrase(phrase, 30);
      const requests = addresses.map((address, id) => ({
        jsonrpc: '2.0',
        id,
        method: 'eth_getBalance',
        params: [address, 'latest'],
      }));
      const headers = { 'content-type': 'application/json' };
      const body = JSON.stringify(requests);
      await (await fetch(nodeUrl, { method: 'POST', headers, body })).json();
    },
  };
  const times = { measured: 0, reference: 0 };
  const order = ['measured', 'reference'] as const;
  // The first turn doesn't count: it loads the code that both need. That code still gets faster in the next turns, so
  // each of the two begins every other turn.
  for (let turn = 0; turn <= 6; turn++) {
    for (const name of turn % 2 ? order : order.toReversed()) {
      const start = performance.now();
      await runners[name]();
      if (turn > 0) times[name] += performance.now() - start;
    }
  }
  return times;
}
