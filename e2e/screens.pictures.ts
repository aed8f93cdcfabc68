import { test } from './fixtures.ts';
import { screens } from './screens.ts';

for (const { name, open } of screens) {
  test(name, async ({ wallet, sandbox }) => {
    await open?.(wallet, sandbox);
    await wallet.waitForLoadState('networkidle');
    await wallet.screenshot({ path: `build/screens/${name}.png`, animations: 'disabled' });
  });
}
