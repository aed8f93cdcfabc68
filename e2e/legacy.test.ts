/*
 * Moves the wallets of an older install into the app by way of the screen, once for each kind of
 * lock. Each group picks its device with `test.use`, and its tests go from the greeting through
 * the PIN or biometric prompt to `expectMoved`, which looks at the list of accounts. The refused
 * and failed attempts come before the move that succeeds, so a pass also shows that they left the
 * old wallets intact.
 */
import type { Page } from '@playwright/test';
import { expect, test } from './fixtures.ts';
import { button, expectRefusal, heading, home, typePin, unlock, viewWallet } from './onScreen.ts';
import { EMPTY_MNEMONIC } from './screenSteps.ts';

// Its addresses have no KNS names, which would replace the names that the owner gave them.
test.use({ phrase: EMPTY_MNEMONIC });

const greeting = (page: Page) => heading(page, 'Explore the elevated Kestrel Wallet');

/** Checks that the list of accounts contains those of the older install. */
async function expectMoved(wallet: Page) {
  await expect(home(wallet)).toBeVisible();
  // A click fails if its locator matches several buttons, so `first()` settles for one whose name
  // contains an address.
  await wallet.getByRole('button', { name: /0x/ }).first().click();
  for (const name of [/^Address 1/, /^Savings/, /^Trading/]) {
    await expect(wallet.getByRole('radio', { name })).toBeVisible();
  }
}

test.describe('with the wallets of an older install behind a PIN', () => {
  test.use({ device: 'legacyPin' });

  test('the app moves them with that PIN, even after a wrong PIN, a failure and a reload', async ({
    wallet,
  }) => {
    await expect(greeting(wallet)).toBeVisible();
    await button(wallet, 'Continue').click();
    await typePin(wallet, '999999');
    await expectRefusal(wallet);

    // Simulates a device that fails while the second wallet is stored.
    await wallet.evaluate(() => {
      // The original method is kept, because the replacement must still pass the other writes on.
      const { setItem } = Storage.prototype;
      Storage.prototype.setItem = function (name, value) {
        // The patch lives in the page, so the reload further down removes it and the last attempt
        // can succeed.
        if (value.includes('private_key')) throw new Error('The device stopped');
        setItem.call(this, name, value);
      };
    });
    await wallet.keyboard.type('123456');
    await expectRefusal(wallet, 'Wallets not moved. Try again');
    // The wallet offers to continue without the old wallets only after the third failure.
    const wayOn = button(wallet, "Can't open your wallets?");
    // Two attempts have failed so far, the wrong PIN and the broken write. The next one is the
    // third.
    await expect(wayOn).toBeHidden();
    await wallet.keyboard.type('123456');
    await expect(wayOn).toBeVisible();
    await wallet.reload();
    await expect(greeting(wallet)).toBeVisible();
    await button(wallet, 'Continue').click();
    await typePin(wallet);
    await expectMoved(wallet);

    // After the move, a reload must lead to the usual lock and not to the greeting again.
    await wallet.reload();
    await unlock(wallet);
  });

  test('a user who has forgotten the PIN can continue without them', async ({ wallet }) => {
    await button(wallet, 'Continue').click();
    // Enters 199999, 299999 and 399999, which makes the three failures that bring up the way on.
    for (const wrong of ['1', '2', '3']) {
      await typePin(wallet, `${wrong}99999`);
      await expectRefusal(wallet);
    }
    await button(wallet, "Can't open your wallets?").click();
    await button(wallet, 'Yes, go on without').click();
    await expect(heading(wallet, 'Welcome to Kestrel Wallet')).toBeVisible();
    // The choice to go on without the old wallets must survive a reload.
    await wallet.reload();
    await expect(heading(wallet, 'Welcome to Kestrel Wallet')).toBeVisible();

    // The old wallets are still on the device, and can be moved after a reset of the app.
    await button(wallet, 'Close').click();
    await button(wallet, 'Create new wallet').click();
    await button(wallet, 'Create with Seed Phrase').click();
    await button(wallet, 'Enable biometric login').click();
    await button(wallet, 'Use fingerprint').click();
    await viewWallet(wallet);
    await wallet.reload();
    // The refused fingerprint leaves the lock screen open, where the reset is offered.
    await button(wallet, 'Cancel').click();
    await button(wallet, 'Reset App').click();
    await button(wallet, 'Yes, delete now').click();
    await button(wallet, 'Continue').click();
    await typePin(wallet);
    await expectMoved(wallet);
  });
});

test.describe('with the wallets of an older install behind biometrics', () => {
  test.use({ device: 'legacyBiometrics' });

  test('the app moves them after a biometric check, and keeps this lock', async ({ wallet }) => {
    await button(wallet, 'Continue').click();
    await button(wallet, 'Cancel').click();
    await button(wallet, 'Use biometrics').click();
    await button(wallet, 'Use fingerprint').click();
    await expectMoved(wallet);

    await wallet.reload();
    await button(wallet, 'Use fingerprint').click();
    await expect(home(wallet)).toBeVisible();
  });
});
