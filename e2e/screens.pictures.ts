import { test } from './fixtures.ts';
import { screens } from './screens.ts';

for (const { name, device = 'new', open } of screens) {
  test.describe(name, () => {
    test.use({ device });
    test('is drawn', async ({ wallet, sandbox }) => {
      await open?.(wallet, sandbox);
      await wallet.waitForLoadState('networkidle');
      await wallet.screenshot({ path: `build/screens/${name}.png`, animations: 'disabled' });
    });
  });
}
