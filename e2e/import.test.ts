/*
 * Imports wallets from seed phrases and private keys, both for a new user and on a device that
 * already has a wallet. A new user passes from `startImport` through the secret's field, the
 * choice of addresses for a phrase, and the PIN. The results are then read from the state that the
 * wallet keeps in local storage, not from the screen. Other tests cut off balance reads or repeat
 * an import, to check that choices survive and that nothing is added twice.
 */
import type { Page } from '@playwright/test';
import { expect, test } from './fixtures.ts';
import { button, choosePin, home, typePin, viewWallet } from './onScreen.ts';
import { reach } from './reach.ts';

const PHRASE = 'test test test test test test test test test test test junk';
const OTHER_PHRASE = 'legal winner thank year wave sausage worth useful legal winner thank yellow';
/** The private key of the first account of PHRASE. */
const KEY = 'ac0974bec39a17e36ba4a6b4d238ff944bacb478cbed5efcae784d7bf4f2ff80';
const OTHER_KEY = `0x${'1'.repeat(64)}`;

/**
 * Works only while the screen has a single text box, since Playwright refuses to act on a locator
 * that matches several.
 */
const secretField = (page: Page) => page.getByRole('textbox');

async function startImport(page: Page) {
  await button(page, 'Close').click();
  await button(page, 'Add existing wallet').click();
  await page.getByRole('button', { name: 'Import wallet' }).click();
}

/** The accounts in the order of their wallets, as the device remembers them. */
const getAddresses = (page: Page) =>
  page.evaluate(() => {
    const { wallet = '{}' } = JSON.parse(localStorage.getItem('item:persist:root') ?? '{}');
    return JSON.parse(wallet).accounts?.ids;
  });

test('a new user imports a phrase with its two funded addresses and a third one', async ({
  wallet,
  sandbox,
}) => {
  const paste = async (text: string) => {
    await wallet.evaluate(copied => navigator.clipboard.writeText(copied), text);
    await button(wallet, 'Paste').click();
  };
  // Must come before the first `paste`, which writes to the clipboard and lets the wallet read it.
  await wallet.context().grantPermissions(['clipboard-read', 'clipboard-write']);
  await startImport(wallet);
  await secretField(wallet).fill(PHRASE.replace('junk', 'jank'));
  await expect(button(wallet, 'Continue')).toBeDisabled();
  const fault = wallet.getByText('Word 12 isn’t in any English seed phrase. Check its spelling.');
  // While the user types, a bad word only disables the button. The message appears after a paste
  // that holds no phrase, and that paste leaves the typed text in place.
  await expect(fault).toBeHidden();
  await paste('the address of a friend');
  await expect(fault).toBeVisible();
  await expect(secretField(wallet)).toHaveValue(/jank$/);
  // A copied phrase may carry line breaks, capitals and blanks; the field must reduce it to the
  // plain form.
  await paste(`\n${PHRASE.toUpperCase()} `);
  await expect(secretField(wallet)).toHaveValue(PHRASE);

  const mark = await sandbox.mark();
  await button(wallet, 'Continue').click();
  // Each text joins the index, the short address and the balance, so `00xf39F` is index 0 followed
  // by 0xf39F. The array also fixes the number and the order of the checked addresses.
  await expect(wallet.getByRole('checkbox', { checked: true })).toHaveText([
    /^00xf39F•••b9226610,000 KEL$/,
    /^10x7099•••dc79C810,000 KEL$/,
  ]);
  const reads = (await sandbox.requestsSince(mark)).map(request => JSON.stringify(request));
  // The balances of the listed addresses must be read together in one request, not in one for each
  // address.
  expect(reads.filter(request => request.includes('eth_getBalance'))).toHaveLength(1);

  await button(wallet, 'View more').click();
  await expect(wallet.getByRole('checkbox')).toHaveCount(30);
  await wallet.getByRole('checkbox', { name: '0x90F7' }).click();
  await button(wallet, 'Continue').click();
  await choosePin(wallet);
  await viewWallet(wallet);
  await expect
    .poll(() => getAddresses(wallet))
    .toEqual([
      '0xf39fd6e51aad88f6f4ce6ab8827279cfffb92266',
      '0x70997970c51812dc3a010c7d01b50e0d17dc79c8',
      '0x90f79bf6eb2c4f870365e785982e1f101e93b906',
    ]);

  // Gathers the places in the page where a phrase might be left behind: the address, the history
  // state and both storages. The request log from mark 0 covers everything sent since the start,
  // and the phrase's last two words serve as the search text.
  const traces = await wallet.evaluate(() =>
    JSON.stringify([location.href, history.state, { ...localStorage }, { ...sessionStorage }]),
  );
  expect(traces + JSON.stringify(await sandbox.requestsSince(0))).not.toContain('test junk');
});

test('a new user imports a private key', async ({ wallet }) => {
  await startImport(wallet);
  await secretField(wallet).fill(KEY);
  await expect(button(wallet, 'Continue')).toBeDisabled();
  // The key isn't entered again: the text typed under the phrase tab carries over to this one.
  await wallet.getByRole('tab', { name: 'Private key' }).click();
  await button(wallet, 'Continue').click();
  await choosePin(wallet);
  await viewWallet(wallet);
  await expect
    .poll(() => getAddresses(wallet))
    .toEqual(['0xf39fd6e51aad88f6f4ce6ab8827279cfffb92266']);
});

test.describe('while the chain is down', () => {
  test.use({ expectedErrors: [/status of 500/] });

  test('the addresses of a phrase can still be chosen', async ({ wallet, sandbox }) => {
    // Only balance reads fail; other calls to the chain still get answers.
    await sandbox.addFault('/chains/2020', { rpcMethod: 'eth_getBalance', status: 500 });
    await startImport(wallet);
    await secretField(wallet).fill(PHRASE);
    await button(wallet, 'Continue').click();
    // The locator is evaluated anew at each use, so its count drops from 30 to 29 once an address
    // is checked. The same count after a failed retry shows that the choice was kept.
    const unread = wallet.getByRole('checkbox', { checked: false, name: '-- KEL' });
    await expect(unread).toHaveCount(30);
    await expect(button(wallet, 'Continue')).toBeDisabled();
    await wallet.getByRole('checkbox').first().click();
    await expect(button(wallet, 'Continue')).toBeEnabled();

    const tryAgain = wallet.getByRole('button', { name: 'Try again' });
    await tryAgain.click();
    await expect(tryAgain).toBeVisible();
    await expect(unread).toHaveCount(29);
    await sandbox.clearFaults();
    await tryAgain.click();
    // One address was checked by hand; the second is checked by the wallet once its balance is
    // known.
    await expect(wallet.getByRole('checkbox', { checked: true, name: '10,000 KEL' })).toHaveCount(
      2,
    );
    await expect(tryAgain).toBeHidden();
  });

  test('the balances load by themselves once the device is online', async ({ wallet, sandbox }) => {
    await sandbox.addFault('/chains/2020', { rpcMethod: 'eth_getBalance', status: 500 });
    await startImport(wallet);
    await secretField(wallet).fill(PHRASE);
    await button(wallet, 'Continue').click();
    await expect(wallet.getByRole('checkbox', { name: '-- KEL' })).toHaveCount(30);
    await sandbox.clearFaults();
    // The connection was never cut, so the event that the browser would send is sent by hand. No
    // button is pressed.
    await wallet.evaluate(() => dispatchEvent(new Event('online')));
    await expect(wallet.getByRole('checkbox', { name: '10,000 KEL' })).toHaveCount(2);
  });
});

test.describe('on a device with a wallet', () => {
  test.use({ device: 'pin' });

  test('a double tap imports a key or a phrase only once, and existing ones are refused', async ({
    wallet,
  }) => {
    // Navigates from inside the app, and waits for the home screen first so that the previous
    // import has finished leaving its screens.
    const open = async (route: string, params: object) => {
      await expect(home(wallet)).toBeVisible();
      await (await reach(wallet, 'navigation')).evaluate(
        (navigation, target) => navigation.navigate(target.route, target.params),
        { route, params: { isAddMore: true, ...params } },
      );
    };
    await typePin(wallet);

    const refusal = wallet.getByText('This wallet already existed');
    const seeRefusal = async () => {
      await expect(refusal).toBeVisible();
      await button(wallet, 'Close').click();
      await expect(refusal).toBeHidden();
    };
    await open('ImportSeed', { defaultIndex: 1 });
    await secretField(wallet).fill(OTHER_KEY);
    await button(wallet, 'Continue').dblclick();
    await expect(wallet.getByText('Your wallet has been imported.')).toBeVisible();
    // If the second tap had started another import, the key would already exist and be refused.
    await expect(refusal).toBeHidden();
    await button(wallet, 'View Wallet').click();

    await open('ImportSeed', { defaultIndex: 1 });
    await secretField(wallet).fill(KEY);
    await button(wallet, 'Continue').click();
    await seeRefusal();
    await wallet.getByRole('tab', { name: 'Seed phrase' }).click();
    await secretField(wallet).fill(PHRASE);
    await button(wallet, 'Continue').click();
    await expect(wallet.getByRole('checkbox', { checked: true })).toHaveCount(2);
    await button(wallet, 'Continue').click();
    await seeRefusal();
    await button(wallet, 'Back').click();
    await secretField(wallet).fill(OTHER_PHRASE);
    await button(wallet, 'Continue').click();
    // These addresses are chosen by hand and out of order; both taps on "Continue" must still add
    // just these two.
    await wallet.getByRole('checkbox').nth(7).click();
    await wallet.getByRole('checkbox').nth(2).click();
    await button(wallet, 'Continue').dblclick();
    await expect(wallet.getByText('Your wallets have been imported.')).toBeVisible();
    // The screens that held the secrets are gone, and going back leads past them.
    await expect(wallet.locator('textarea')).toHaveCount(0);
    await (await reach(wallet, 'navigation')).evaluate(navigation => navigation.goBack());
    await expect(home(wallet)).toBeVisible();
    // One account from the start, one from the key and two from the phrase. A repeated import
    // would show up as a larger number.
    await expect.poll(() => getAddresses(wallet)).toHaveLength(4);

    await open('EnterSeed', {});
    await secretField(wallet).fill(PHRASE);
    await button(wallet, 'Import').click();
    await seeRefusal();
    // Makes a phrase of 24 words, 23 times the same one and a different last word, where the
    // earlier phrases have 12.
    await secretField(wallet).fill(`${'abandon '.repeat(23)}art`);
    await button(wallet, 'Import').click();
    await expect(home(wallet)).toBeVisible();

    await open('ImportSeed', {});
    await wallet.getByRole('textbox', { name: 'Private key' }).fill(KEY);
    await wallet.getByRole('tab', { name: 'Seed phrase' }).click();
    // Two phrases have been added by now, and another is no longer accepted. Keys still are, and
    // the key typed earlier must survive the change of tabs.
    await expect(wallet.getByText('Limit reached!')).toBeVisible();
    await expect(button(wallet, 'Continue')).toBeHidden();
    await wallet.getByRole('tab', { name: 'Private key' }).click();
    await expect(secretField(wallet)).toHaveValue(KEY);
  });
});
