import type {} from '../../e2e/pages/services.tsx';
import type { Comparison } from './Comparison.ts';
import { countDrawnComponents } from './countDrawnComponents.ts';
import { openHome } from './holdings.ts';

const QUESTIONS = 1_000;

const requests: Comparison = {
  measured: `Reads of a chain for ${QUESTIONS} questions that a site asks at once`,
  reference: 'the questions',
  limit: 1,
  unit: 'times',
  async measure(browser, sandbox) {
    const page = await openHome(browser);
    const mark = await sandbox.mark();
    await page.evaluate(askMuch, QUESTIONS);
    const asked = (await sandbox.requestsSince(mark)).flatMap(({ url, body }) =>
      url.startsWith('/chains/') ? JSON.parse(body) : [],
    );
    await page.context().close();
    return {
      measured: asked.filter(({ method }) => method === 'eth_getBlockByNumber').length,
      reference: QUESTIONS,
    };
  },
};

const drawing: Comparison = {
  measured: 'Components drawn by them',
  reference: 'the questions',
  limit: 0,
  unit: 'times',
  async measure(browser) {
    const page = await openHome(browser);
    const measured = await countDrawnComponents(page, () => page.evaluate(askMuch, QUESTIONS));
    await page.context().close();
    return { measured, reference: QUESTIONS };
  },
};

/** Runs in the page. */
async function askMuch(count: number): Promise<void> {
  const answers = await Promise.all(
    Array.from({ length: count }, (_, id) =>
      globalThis.walletServices.askAsSite('https://falcon.example', {
        id,
        method: 'eth_getBlockByNumber',
        params: ['latest', false],
      }),
    ),
  );
  const isServed = answers.every(({ id, result }, index) => id === index && result);
  if (!isServed) throw new Error('A question got no answer of its own');
}

export const comparison = [requests, drawing];
