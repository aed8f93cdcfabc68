import type {} from '../../e2e/pages/services.tsx';
import { pageUrl } from '../../e2e/startWorld.ts';
import { ALICE } from '../../sandbox/chains/worldMap.ts';
import type { Comparison } from './Comparison.ts';
import { makeDevice } from './makeDevice.ts';
import { openPage } from './openPage.ts';

/** Long enough for the start to be over. */
const SETTLED_MS = 1_000;

/** Without the smaller tables of `babel.config.cjs`, the ratio is some 30. */
export const comparison: Comparison = {
  measured: 'First signature after a start',
  reference: 'the average of ten later ones',
  limit: 15,
  unit: 'ms',
  rounds: 15,
  async measure(browser) {
    const page = await openPage(browser, await makeDevice(browser));
    await page.goto(pageUrl('services'));
    await page.getByTestId('enterPinCode').waitFor();
    await page.waitForTimeout(SETTLED_MS);
    const times = await page.evaluate(timeSignatures, ALICE);
    await page.context().close();
    return times;
  },
};

/** Runs in the page. The lock screen stays, so that no other screen slows the signatures down. */
async function timeSignatures(address: string): Promise<{ measured: number; reference: number }> {
  const { walletModule, signerManager } = globalThis.walletServices;
  await walletModule.unlock('123456');
  const signer = await signerManager.getSignerForAddress(address);
  const sign = async (count: number) => {
    const start = performance.now();
    for (let done = 0; done < count; done++) await signer?.signMessage('Hello');
    return (performance.now() - start) / count;
  };
  return { measured: await sign(1), reference: await sign(10) };
}
