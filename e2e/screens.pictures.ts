import { MNEMONIC } from '../sandbox/chains/worldMap.ts';
import { findControlFaults } from './findControlFaults.ts';
import { expect, test } from './fixtures.ts';
import { screens } from './screens.ts';

/** Shimmering bars and turning circles. */
const LOADING = '[data-testid="shimmerInner"], [role="progressbar"]';

for (const screen of screens) {
  const { name, device = 'new', phrase = MNEMONIC, isLoading, expectedErrors = [], open } = screen;
  test.describe(name, () => {
    test.use({ device, phrase, expectedErrors });
    test('is drawn', async ({ wallet, sandbox, world }) => {
      await open?.(wallet, sandbox, world);
      if (!isLoading) {
        await wallet.waitForLoadState('networkidle');
        const loading = wallet.locator(LOADING).filter({ visible: true });
        await expect(loading, 'what is still loading').toHaveCount(0);
      }
      expect(await findControlFaults(wallet)).toEqual([]);
      await wallet.screenshot({ path: `build/screens/${name}.png`, animations: 'disabled' });

      // Without its caret, which a picture leaves out.
      const dialogs = wallet.locator('[role="dialog"], [role="alertdialog"]');
      const [inFront = wallet] = (await dialogs.all()).slice(-1);
      for (const field of await inFront.getByRole('textbox').all()) {
        await field.blur();
        const resting = await wallet.screenshot();
        await field.focus();
        const isSame = async () => resting.equals(await wallet.screenshot());
        await expect.poll(isSame, 'a focused field looks like any other').toBe(false);
      }
    });
  });
}
