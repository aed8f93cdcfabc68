/*
 * Taps every control on a path twice at the same spot, and passes if each next control can still
 * be reached.
 */
import { test } from './fixtures.ts';
import { findMiddle, unlock } from './onScreen.ts';

test.use({ device: 'pin' });

const toWallets = [/0x\w{40}/, 'Add & Manage Wallets'];

for (const [job, ...path] of [
  ['rename a wallet', ...toWallets, 'Manage', 'Rename Wallet 1'],
  ['import a wallet', ...toWallets, 'Import Existing Wallet', /^Import wallet/],
  ['remove a token', 'Manage tokens', 'Edit', 'Done'],
  ['bookmark a page', 'Browser', /^Garden Exchange/, 'Page options', 'Bookmark'],
] as const) {
  test(`people who tap everything twice can ${job}`, async ({ context, page }) => {
    // To the wallet, all presses come at the same time, on slow machines too.
    await context.addInitScript(() => {
      const setTime = (press: Event) => Object.defineProperty(press, 'timeStamp', { value: 1 });
      // Listens in the capture phase, so the time is replaced before the handlers on the page's
      // elements read it.
      addEventListener('click', setTime, true);
    });
    await page.goto('/');
    await unlock(page);
    const controls = path.map(name =>
      page.getByRole(name === 'Browser' ? 'tab' : 'button', { name, exact: true }),
    );
    for (const [index, control] of controls.entries()) {
      const { x, y } = await findMiddle(control);
      await page.mouse.click(x, y);
      // The second tap hits what the first one has opened.
      await controls[index + 1]?.hover();
      // Uses the old position on purpose: the hover above has waited for the next control, so this
      // tap lands on the new screen.
      await page.mouse.click(x, y);
    }
  });
}
