import type { Page, Request } from '@playwright/test';
import { MNEMONIC } from '../sandbox/chains/worldMap.ts';
import { findControlFaults } from './findControlFaults.ts';
import { expect, test } from './fixtures.ts';
import { dropTimeLimits } from './onScreen.ts';
import { screens } from './screens.ts';

/** Placeholders and spinners. */
const LOADING = '[data-testid="shimmerInner"], [role="progressbar"]';
/** Everything that keeps changing: placeholders, spinners, videos, animated images and countdowns. */
const RESTLESS = `${LOADING}, video, img[src$=".gif"], [stroke-dashoffset], [role="timer"]`;

for (const screen of screens) {
  const { name, device = 'new', phrase = MNEMONIC, isLoading, expectedErrors = [], open } = screen;
  test.describe(name, () => {
    test.use({ device, phrase, expectedErrors });
    test('renders, and its controls can be used', async ({ wallet, sandbox, world }) => {
      const listPending = watchRequests(wallet);
      const findLoading = async () => {
        if (isLoading) return [];
        const loading = await wallet.locator(LOADING).filter({ visible: true }).all();
        return [...listPending(), ...loading.map(String)];
      };
      if (isLoading) await dropTimeLimits(wallet);
      await open?.(wallet, sandbox, world);
      await takeRestingPicture(wallet, findLoading);
      await expect.poll(() => findControlFaults(wallet)).toEqual([]);
      await wallet.screenshot({ path: `build/screens/${name}.png`, animations: 'disabled' });

      // A screenshot leaves the caret out, so a focused field must also differ in another way.
      const dialogs = wallet.locator('[role="dialog"], [role="alertdialog"]');
      const [inFront = wallet] = (await dialogs.all()).slice(-1);
      for (const field of await inFront.getByRole('textbox').all()) {
        const isSame = async () => {
          await field.blur();
          const resting = await takeRestingPicture(wallet, findLoading);
          await field.focus();
          return resting.equals(await takeRestingPicture(wallet, findLoading));
        };
        await expect.poll(isSame, 'a focused field looks the same as an unfocused one').toBe(false);
      }
    });
  });
}

/** Returns a function that lists the pending requests of the page and its frames. */
function watchRequests(page: Page): () => string[] {
  const pending = new Set<Request>();
  page.on('request', request => pending.add(request));
  // Not 'requestfinished': the page may never read the body of an error, and then that event doesn't come.
  page.on('response', response => pending.delete(response.request()));
  page.on('requestfailed', request => pending.delete(request));
  // The end of a request isn't reported if its frame has been removed.
  const isHeard = (request: Request) => !request.frame().isDetached();
  return () => [...pending].filter(isHeard).map(request => request.url());
}

/** Waits until nothing loads, slides or fades any more, and returns a screenshot. */
async function takeRestingPicture(
  page: Page,
  findLoading: () => Promise<string[]>,
): Promise<Buffer> {
  const takePicture = () =>
    page.screenshot({ animations: 'disabled', style: `${RESTLESS} { visibility: hidden }` });
  let last = await takePicture();
  const findRestless = async () => {
    await page.waitForTimeout(400);
    const before = last;
    last = await takePicture();
    return [...(await findLoading()), ...(last.equals(before) ? [] : ['something moves'])];
  };
  await expect.poll(findRestless, 'what still loads or moves').toEqual([]);
  return last;
}
