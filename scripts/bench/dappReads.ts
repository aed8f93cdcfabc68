/*
 * Sends 1,000 equal block requests through the wallet at once, as a site would, and adds up what
 * they cost: the calls that reach the sandbox's chains and the components that React renders
 * meanwhile. Both counts take in whatever else happens in that time, so the home screen has to be
 * at rest before the sandbox is marked.
 */
import type {} from '../../e2e/pages/services.tsx';
import type { Comparison } from './Comparison.ts';
import { countDrawnComponents } from './countDrawnComponents.ts';
import { openHome } from './holdings.ts';

const QUESTIONS = 1_000;
const QUIET_MS = 1_000;
const METHOD = 'eth_getBlockByNumber';

export const comparison: Comparison = {
  measured: `Requests to the chain and components drawn, together, for ${QUESTIONS} requests of a site`,
  reference: 'the requests of the site',
  limit: 1,
  unit: 'times',
  async measure(browser, sandbox) {
    const page = await openHome(browser);
    // The home screen still renders for a moment.
    while ((await countDrawnComponents(page, () => page.waitForTimeout(QUIET_MS))) > 0);
    const mark = await sandbox.mark();
    const drawn = await countDrawnComponents(page, () =>
      page.evaluate(askAtOnce, { count: QUESTIONS, method: METHOD }),
    );
    // A body holds one call or a batch of them, and `flatMap` turns both into single calls.
    const requests = (await sandbox.requestsSince(mark)).flatMap(({ url, body }) =>
      url.startsWith('/chains/') ? JSON.parse(body) : [],
    );
    await page.context().close();
    // With 3 such reads and 20 components, for example, the result is 23 against 1,000.
    const asked = requests.filter(({ method }) => method === METHOD).length;
    return { measured: asked + drawn, reference: QUESTIONS };
  },
};

/** Runs in the page. */
async function askAtOnce({ count, method }: { count: number; method: string }): Promise<void> {
  const answers = await Promise.all(
    Array.from({ length: count }, (_, id) =>
      globalThis.walletServices.askAsSite('https://falcon.example', {
        id,
        method,
        params: ['latest', false],
      }),
    ),
  );
  // `Promise.all` keeps the order of the calls, so the answer at index 7 must carry ID 7.
  const isServed = answers.every(({ id, result }, index) => id === index && result);
  if (!isServed) throw new Error('A request did not get its own response');
}
