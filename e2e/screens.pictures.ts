import type { Page, Request } from '@playwright/test';
import { MNEMONIC } from '../sandbox/chains/worldMap.ts';
import { findControlFaults } from './findControlFaults.ts';
import { expect, test } from './fixtures.ts';
import { screens } from './screens.ts';

/** Shimmering bars and turning circles. */
const LOADING = '[data-testid="shimmerInner"], [role="progressbar"]';
/** These, films and rings that count down. */
const RESTLESS = `${LOADING}, video, [stroke-dashoffset]`;

for (const screen of screens) {
  const { name, device = 'new', phrase = MNEMONIC, isLoading, expectedErrors = [], open } = screen;
  test.describe(name, () => {
    test.use({ device, phrase, expectedErrors });
    test('is drawn', async ({ wallet, sandbox, world }) => {
      const listPending = watchRequests(wallet);
      await open?.(wallet, sandbox, world);
      if (!isLoading) {
        await expect.poll(listPending, 'what is still asked for').toEqual([]);
        const loading = wallet.locator(LOADING).filter({ visible: true });
        await expect(loading, 'what is still loading').toHaveCount(0);
      }
      await takeRestingPicture(wallet);
      await expect.poll(() => findControlFaults(wallet)).toEqual([]);
      await wallet.screenshot({ path: `build/screens/${name}.png`, animations: 'disabled' });

      // Without its caret, which a picture leaves out.
      const dialogs = wallet.locator('[role="dialog"], [role="alertdialog"]');
      const [inFront = wallet] = (await dialogs.all()).slice(-1);
      for (const field of await inFront.getByRole('textbox').all()) {
        const isSame = async () => {
          await field.blur();
          const resting = await takeRestingPicture(wallet);
          await field.focus();
          return resting.equals(await takeRestingPicture(wallet));
        };
        await expect.poll(isSame, 'a focused field looks like any other').toBe(false);
      }
    });
  });
}

/** Lists what the page and its frames wait for. */
function watchRequests(page: Page): () => string[] {
  const pending = new Set<Request>();
  page.on('request', request => pending.add(request));
  // Whoever has met an error may never read its text, and then nothing tells the answer's end.
  page.on('response', response => pending.delete(response.request()));
  page.on('requestfailed', request => pending.delete(request));
  // Nobody hears what becomes of a frame's requests once it has gone.
  const isHeard = (request: Request) => !request.frame().isDetached();
  return () => [...pending].filter(isHeard).map(request => request.url());
}

/** Waits until nothing slides or fades, but for what never stops. */
async function takeRestingPicture(page: Page): Promise<Buffer> {
  const takePicture = () => page.screenshot({ style: `${RESTLESS} { visibility: hidden }` });
  let last = await takePicture();
  const isSame = async () => {
    await page.waitForTimeout(300);
    const before = last;
    last = await takePicture();
    return last.equals(before);
  };
  await expect.poll(isSame, 'the screen rests').toBe(true);
  return last;
}
