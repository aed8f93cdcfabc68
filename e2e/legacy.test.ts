import type { Page } from '@playwright/test';
import { expect, test } from './fixtures.ts';
import { button, heading, home, typePin, unlock } from './onScreen.ts';

const greeting = (page: Page) => heading(page, 'Explore the elevated Kestrel Wallet');

async function expectMoved(wallet: Page) {
  await expect(home(wallet)).toBeVisible();
  await button(wallet, /0xf39F/.source)
    .or(wallet.getByText('0xf39F•••b92266'))
    .first()
    .click();
  for (const name of ['Address 1', 'Savings', 'Trading']) {
    await expect(wallet.getByText(name, { exact: true }).first()).toBeVisible();
  }
}

test.describe('with the wallets of an older install behind a PIN', () => {
  test.use({ device: 'legacyPin' });

  test('the app moves them with that PIN, also after a wrong one and a reload', async ({
    wallet,
  }) => {
    await expect(greeting(wallet)).toBeVisible();
    await button(wallet, 'Continue').click();
    await typePin(wallet, '999999');
    await expect(wallet.getByText("PIN code don't match. Try again")).toBeVisible();

    // The device stops at the second wallet.
    await wallet.evaluate(() => {
      const { setItem } = Storage.prototype;
      Storage.prototype.setItem = function (name, value) {
        if (value.includes('private_key')) throw new Error('The device stopped');
        setItem.call(this, name, value);
      };
    });
    await wallet.keyboard.type('123456');
    await expect(wallet.getByText("Your wallets couldn't be moved. Try again")).toBeVisible();
    await wallet.reload();
    await expect(greeting(wallet)).toBeVisible();
    await button(wallet, 'Continue').click();
    await typePin(wallet);
    await expectMoved(wallet);

    await wallet.reload();
    await unlock(wallet);
  });

  test('whoever has forgotten it can go on without them', async ({ wallet }) => {
    await button(wallet, 'Continue').click();
    await typePin(wallet, '111111');
    for (const wrong of ['222222', '333333']) {
      await wallet.getByText('Try again').waitFor();
      await wallet.keyboard.type(wrong);
      await wallet.getByText('Try again').waitFor({ state: 'hidden' });
    }
    await button(wallet, "Can't open your wallets?").click();
    await button(wallet, 'Yes, go on without').click();
    await expect(heading(wallet, 'Welcome to Kestrel Wallet')).toBeVisible();
    await wallet.reload();
    await expect(heading(wallet, 'Welcome to Kestrel Wallet')).toBeVisible();
  });
});

test.describe('with the wallets of an older install behind biometrics', () => {
  test.use({ device: 'legacyBiometrics' });

  test('the app moves them with these, and asks for them from then on', async ({ wallet }) => {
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
