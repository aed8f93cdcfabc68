/*
 * Runs the wallet in a browser and goes through what a user can do with accounts: watch, import,
 * add, rename, reorder and remove them. The tests are grouped by how the device is locked, because
 * a removal asks for the PIN, the fingerprint or nothing. Most steps go through openList, which
 * needs the home screen, and many then press "Manage", which shows the controls to move, rename
 * and remove. expectOrder reads the order from the positions of the remove buttons on the screen.
 * Reloading the page stands for a restart and shows whether a change was stored.
 */
import type { Locator, Page } from '@playwright/test';
import { expect, test } from './fixtures.ts';
import { button, choosePin, findMiddle, heading, home, tapTwice, typePin } from './onScreen.ts';
import { reach } from './reach.ts';

/** Its addresses have no KNS names, so the wallet calls them "Address 1", "Address 2" and so on. */
const PHRASE = 'legal winner thank year wave sausage worth useful legal winner thank yellow';
/**
 * Imported in the biometrics group together with a second key of 64 ones, so that two different
 * keys end up in the list.
 */
const KEY = '8f2a55949038a9610f50fb23b5883af3b4ecb3c3bb792cbcefbd1542c692be63';

test.use({ phrase: PHRASE });

/**
 * Needs an unlocked wallet, and returns only when "Manage" is visible, so callers can press it or
 * read rows at once. The first button is recognized by the full address in its name: 0x and 40
 * characters.
 */
async function openList(wallet: Page) {
  await expect(home(wallet)).toBeVisible();
  await wallet.getByRole('button', { name: /0x\w{40}/ }).click();
  await button(wallet, 'Add & Manage Wallets').click();
  await expect(button(wallet, 'Manage')).toBeVisible();
}

/** The row of an account in the list. A press opens the account's screen. */
const account = (wallet: Page, name: string) => wallet.getByRole('button', { name: `${name} 0x` });

/**
 * Waits for each row before the next press. The names are numbered, so this expects a list that
 * contains only "Address 1".
 */
async function addTwoAddresses(wallet: Page) {
  for (const name of ['Address 2', 'Address 3']) {
    await button(wallet, 'Add Address').click();
    await expect(account(wallet, name)).toBeVisible();
  }
}

/** The wallets and accounts that can be removed, in their order on the screen. */
const getOrder = (wallet: Page) =>
  wallet.getByRole('button', { name: /^Remove / }).evaluateAll(controls =>
    controls
      .map(control => ({ name: control.ariaLabel, y: control.getBoundingClientRect().y }))
      .sort((a, b) => a.y - b.y)
      .map(({ name }) => name?.replace('Remove ', '')),
  );

/**
 * Polls, because rows need a moment to settle after a drag or a removal. The whole list is
 * compared, so a missing or an extra row fails too.
 */
const expectOrder = (wallet: Page, names: string[]) =>
  expect.poll(() => getOrder(wallet)).toEqual(names);

/**
 * The offsets are in pixels from the middle of the control. Ten intermediate moves make this a
 * gradual drag instead of one jump.
 */
async function dragByMouse(wallet: Page, control: Locator, dx: number, dy: number) {
  const { x, y } = await findMiddle(control);
  // mouse.down() presses wherever the pointer is, so this relies on findMiddle having left the
  // pointer on the control.
  await wallet.mouse.down();
  await wallet.mouse.move(x + dx, y + dy, { steps: 10 });
  await wallet.mouse.up();
}

/**
 * Playwright's own touchscreen can only tap, so the drag is sent through the DevTools protocol,
 * which works in Chromium only.
 */
async function dragByTouch(wallet: Page, control: Locator, dy: number) {
  const { x, y } = await findMiddle(control);
  const browser = await wallet.context().newCDPSession(wallet);
  // The offset counts from the starting point, not from the previous move. The end of a touch
  // lists no points, since no finger is left on the screen.
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', by: number) =>
    browser.send('Input.dispatchTouchEvent', {
      type,
      touchPoints: type === 'touchEnd' ? [] : [{ x, y: y + by }],
    });
  await touch('touchStart', 0);
  // With a distance of -120, the moves go to -12, -24 and so on up to -120.
  for (let step = 1; step <= 10; step++) await touch('touchMove', (dy * step) / 10);
  await touch('touchEnd', dy);
  await browser.detach();
}

/**
 * Drags by the width of the whole screen, which is further than the knob can go, so the swipe is
 * complete on a screen of any width.
 */
const swipeAway = (wallet: Page, text: string) =>
  dragByMouse(wallet, button(wallet, text), wallet.viewportSize()?.width ?? 0, 0);

test('a new user can start by watching an address', async ({ wallet }) => {
  await button(wallet, 'Close').click();
  await button(wallet, 'Add existing wallet').click();
  await wallet.getByRole('button', { name: 'Watch an address' }).click();
  const field = wallet.getByRole('textbox');
  // One letter is in the wrong case, so the checksum is wrong.
  await field.fill('0x90f79bf6EB2c4f870365E785982E1f101E93b906');
  // Leaves the field before looking for the message, as a user does who has finished typing.
  await field.blur();
  await expect(wallet.getByText('This is neither an address nor a KNS name.')).toBeVisible();
  await expect(button(wallet, 'Add')).toBeDisabled();
  // The same address in lower case carries no checksum, so there is nothing that could be wrong.
  await field.fill('0x90f79bf6eb2c4f870365e785982e1f101e93b906');
  // The address is shown in two halves of 20 digits, and \s+ matches the break between them.
  await expect(wallet.getByText(/^0x90f79bf6eb2c4f870365\s+e785982e1f101e93b906$/)).toBeVisible();
  // An incomplete address disables "Add" again. Otherwise, the check after the next input could
  // pass because of the valid address before it.
  await field.fill('0x90f7');
  await expect(button(wallet, 'Add')).toBeDisabled();
  // The form that payment QR codes use: a scheme, the address, and the chain's number after the @.
  await field.fill('ethereum:0x90f79bf6eb2c4f870365e785982e1f101e93b906@1');
  await expect(button(wallet, 'Add')).toBeEnabled();
  await field.fill('alice.kel');
  await button(wallet, 'Add').click();
  // Nothing has been locked so far, so the PIN is chosen only now, with the first account. After
  // the reload, the wallet asks for it.
  await choosePin(wallet);
  await expect(wallet.getByText('This is a view-only wallet')).toBeVisible();
  await wallet.reload();
  await typePin(wallet);
  await openList(wallet);
  await expect(account(wallet, 'alice.kel')).toBeVisible();
});

test.describe('behind a PIN', () => {
  test.use({ device: 'pin' });

  test('accounts can be added, renamed and reordered', async ({ wallet }) => {
    await typePin(wallet);
    await openList(wallet);
    // Both taps together may add only one address. If each of them counted, they would add 2 and
    // 3, and the single press below would add "Address 4".
    await tapTwice(button(wallet, 'Add Address'));
    await expect(account(wallet, 'Address 2')).toBeVisible();
    await button(wallet, 'Add Address').click();
    await expect(account(wallet, 'Address 3')).toBeVisible();
    await expect(account(wallet, 'Address 4')).toBeHidden();

    await button(wallet, 'Manage').click();
    const name = wallet.getByRole('textbox');
    await button(wallet, 'Rename Address 2').click();
    await name.fill('Never mind');
    await button(wallet, 'Cancel').click();
    await expect(name).toBeHidden();
    await button(wallet, 'Rename Address 2').click();
    // The text that was typed before "Cancel" must not come back.
    await expect(name).toHaveValue('Address 2');
    // A text of 51 characters is refused as a whole: the field keeps what it had, instead of the
    // beginning of the new text.
    await name.fill('x'.repeat(51));
    await expect(name).toHaveValue('Address 2');
    await name.fill('Holidays');
    // Escape keeps the new name, unlike "Cancel": the next line finds the account as "Holidays".
    await name.press('Escape');
    await button(wallet, 'Rename Holidays').click();
    // The spaces around the name are dropped. The order below is compared exactly and expects
    // "Savings" without them.
    await name.fill(' Savings ');
    await name.press('Enter');
    await button(wallet, 'Rename Wallet 1').click();
    await name.fill('Family');
    await button(wallet, 'Save').click();
    // A wallet has a remove button of its own, so its name comes before those of its accounts.
    await expectOrder(wallet, ['Family', 'Address 1', 'Savings', 'Address 3']);

    // 60 pixels move the row by one place, and the 120 pixels of the touch below by two.
    await dragByMouse(wallet, button(wallet, 'Move Savings'), 0, 60);
    await expectOrder(wallet, ['Family', 'Address 1', 'Address 3', 'Savings']);
    await dragByTouch(wallet, button(wallet, 'Move Savings'), -120);
    await expectOrder(wallet, ['Family', 'Savings', 'Address 1', 'Address 3']);
    // The second key press goes to whatever has the focus, so the control must keep it while its
    // row moves. Two presses take "Savings" from behind "Family" to the end.
    await button(wallet, 'Move Savings').press('ArrowDown');
    await wallet.keyboard.press('ArrowDown');
    await expectOrder(wallet, ['Family', 'Address 1', 'Address 3', 'Savings']);

    await wallet.reload();
    await typePin(wallet);
    await openList(wallet);
    await button(wallet, 'Manage').click();
    await expectOrder(wallet, ['Family', 'Address 1', 'Address 3', 'Savings']);
  });

  test('the screens that add a watched address close afterwards', async ({ wallet }) => {
    await typePin(wallet);
    await expect(home(wallet)).toBeVisible();
    // Opens the screens directly by their route names, so the test doesn't depend on which buttons
    // lead to them.
    const navigation = await reach(wallet, 'navigation');
    await navigation.evaluate(main => main.navigate('AddWatchOnlyWallet', { mode: 'add' }));
    const field = wallet.getByRole('textbox', { name: 'Enter your address or KNS' });
    await field.fill('nobody.kel');
    await expect(wallet.getByText('This name has no address.')).toBeVisible();
    await button(wallet, 'Clear').click();
    await expect(button(wallet, 'Paste from clipboard')).toBeVisible();
    await field.fill('bob.kel');
    await button(wallet, 'Add').click();
    await expect(field).toBeHidden();

    // In test builds this screen already contains an address.
    await navigation.evaluate(main => main.navigate('ImportAddress', {}));
    await button(wallet, 'Import').click();
    // The button disappears with its screen, which shows that the screen has closed itself.
    await expect(button(wallet, 'Import')).toBeHidden();
    await openList(wallet);
    await expect(account(wallet, 'bob.kel')).toBeVisible();
    await expect(wallet.getByRole('button', { name: /0x16e3/ })).toBeVisible();
  });

  test('dragging an account to the edge scrolls a list that is longer than the screen', async ({
    wallet,
  }) => {
    await typePin(wallet);
    await openList(wallet);
    await addTwoAddresses(wallet);
    await button(wallet, 'Manage').click();
    // The window shrinks only after the accounts are added, so that the list no longer fits.
    await wallet.setViewportSize({ width: 320, height: 270 });
    const last = button(wallet, 'Remove Address 3');
    // A ratio of 1 means entirely visible. Without this check, the one after the drag could pass
    // without any scrolling.
    await expect(last).not.toBeInViewport({ ratio: 1 });
    const { x } = await findMiddle(button(wallet, 'Move Address 1'));
    await wallet.mouse.down();
    // This is 65 pixels above the lower edge of the window. The pointer then rests there, and the
    // list must go on scrolling without further moves.
    await wallet.mouse.move(x, 205, { steps: 10 });
    await expect(last).toBeInViewport({ ratio: 1 });
    // Checked while the button is still held and again after the release, because dropping the row
    // must not change the order.
    await expectOrder(wallet, ['Wallet 1', 'Address 2', 'Address 3', 'Address 1']);
    await wallet.mouse.up();
    await expectOrder(wallet, ['Wallet 1', 'Address 2', 'Address 3', 'Address 1']);
  });

  test('removing an account needs the PIN, and lasts after a restart', async ({ wallet }) => {
    await typePin(wallet);
    await openList(wallet);
    await addTwoAddresses(wallet);
    await button(wallet, 'Manage').click();
    await button(wallet, 'Remove Address 1').click();
    // Closing the PIN screen cancels the removal, so all the accounts must still be there.
    await wallet.getByTestId('closePasscodeUnlock').click();
    await expectOrder(wallet, ['Wallet 1', 'Address 1', 'Address 2', 'Address 3']);
    await button(wallet, 'Remove Address 1').click();
    await typePin(wallet);
    await expectOrder(wallet, ['Wallet 1', 'Address 2', 'Address 3']);
    // This is the current account, so the wallet returns to the home screen and shows another account.
    await button(wallet, 'Remove Address 3').click();
    await typePin(wallet);
    await expect(home(wallet)).toBeVisible();
    await wallet.reload();
    await typePin(wallet);
    await openList(wallet);
    await expect(account(wallet, 'Address 2')).toBeVisible();
    // Accounts 1 and 3 were removed, so only "Address 2" may match. A higher count would mean that
    // the restart brought one back.
    await expect(wallet.getByRole('button', { name: /^Address \d/ })).toHaveCount(1);
  });

  test('an address can be watched by its name, but only once', async ({ wallet }) => {
    await typePin(wallet);
    await openList(wallet);
    const watch = async (text: string) => {
      await wallet.getByRole('textbox').fill(text);
      await button(wallet, 'Add').click();
    };
    await button(wallet, 'Import Existing Wallet').click();
    await wallet.getByRole('button', { name: 'Watch an address' }).click();
    await wallet.getByRole('textbox').fill('nobody-there.kel');
    await expect(wallet.getByText('This name has no address.')).toBeVisible();
    await expect(button(wallet, 'Add')).toBeDisabled();
    await watch('alice.kel');
    await expect(wallet.getByText('This is a view-only wallet')).toBeVisible();
    await wallet.reload();
    await typePin(wallet);
    await openList(wallet);
    await expect(account(wallet, 'alice.kel')).toBeVisible();
    // A screen reader announces the account by the name that is shown.
    await button(wallet, 'Manage').click();
    await expect(button(wallet, 'Remove alice.kel')).toBeVisible();
    await button(wallet, 'Done').click();
    await button(wallet, 'View more address').click();
    // This name wasn't entered before, so the refusal comes from the address behind it and not
    // from a repeated name.
    await watch('savings.kel');
    await expect(wallet.getByText('This wallet already existed')).toBeVisible();
  });
});

test.describe('behind biometrics', () => {
  test.use({ device: 'biometrics' });

  test('removing the last wallet needs a swipe and resets the app', async ({ wallet }) => {
    const identify = () => button(wallet, 'Use fingerprint').click();
    await identify();
    await openList(wallet);
    await button(wallet, 'Manage').click();
    await button(wallet, 'Remove Address 1').click();
    await expect(wallet.getByRole('dialog', { name: 'Reset the Kestrel Wallet' })).toBeVisible();
    await button(wallet, 'Reset app').last().click();
    // This swipe is too short.
    await dragByMouse(wallet, button(wallet, 'Swipe to reset'), 100, 0);
    // The dialog is still open, so nothing was reset and the full swipe can follow.
    await expect(button(wallet, 'Cancel')).toBeVisible();
    await swipeAway(wallet, 'Swipe to reset');
    // The fingerprint is asked for after the swipe, as the last step before everything is erased.
    await identify();
    await expect(button(wallet, 'Create new wallet')).toBeVisible();
    await wallet.reload();
    // Still the start screen after a restart, so the reset also cleared what the device had
    // stored.
    await expect(button(wallet, 'Create new wallet')).toBeVisible();
  });

  test('removing an imported key needs a confirmation, and removing a wallet removes all its accounts', async ({
    wallet,
  }) => {
    const identify = () => button(wallet, 'Use fingerprint').click();
    // Expects the form for a private key to be open, and ends with the list open, from where the
    // next key can be added.
    const importKey = async (key: string) => {
      await wallet.getByRole('textbox').fill(key);
      await button(wallet, 'Continue').click();
      await button(wallet, 'View Wallet').click();
      await openList(wallet);
    };
    await identify();
    await openList(wallet);
    await button(wallet, 'Import Existing Wallet').click();
    await wallet.getByRole('button', { name: /^Import wallet/ }).click();
    await wallet.getByRole('tab', { name: 'Private key' }).click();
    await importKey(KEY);
    await button(wallet, 'Add private key').click();
    // 64 hexadecimal digits are the 32 bytes of a private key, so this is accepted as a second
    // one.
    await importKey('1'.repeat(64));

    await button(wallet, 'Manage').click();
    // Both imported keys are under one wallet, "External", which can be removed like any other.
    const all = ['Wallet 1', 'Address 1', 'External', 'Private Key 1', 'Private Key 2'];
    await expectOrder(wallet, all);
    await button(wallet, 'Remove Private Key 1').click();
    await button(wallet, 'Cancel').click();
    await expectOrder(wallet, all);
    await button(wallet, 'Remove Private Key 1').click();
    await button(wallet, 'Remove it').click();
    await identify();
    await expectOrder(wallet, ['Wallet 1', 'Address 1', 'External', 'Private Key 2']);

    await button(wallet, 'Remove External').click();
    await button(wallet, 'Remove it').click();
    const knob = button(wallet, 'Swipe to remove');
    // The keyboard's way to swipe: the first Enter only makes the button ask for another press,
    // and the second one confirms.
    await knob.press('Enter');
    await wallet.keyboard.press('Enter');
    await identify();
    await expect(home(wallet)).toBeVisible();
    await wallet.reload();
    await identify();
    await openList(wallet);
    await expect(account(wallet, 'Address 1')).toBeVisible();
    // A list that hasn't loaded would pass this as well, so the test first waits for "Address 1".
    await expect(heading(wallet, 'External')).toBeHidden();
  });
});

test.describe('without a lock', () => {
  test.use({ device: 'none' });

  test('an account can be renamed on its own screen', async ({ wallet }) => {
    await openList(wallet);
    await account(wallet, 'Address 1').click();
    await button(wallet, 'Address Name Address 1').click();
    await wallet.getByRole('textbox').fill('Savings');
    await button(wallet, 'Save').click();
    await expect(button(wallet, 'Address Name Savings')).toBeVisible();
    await wallet.reload();
    await expect(account(wallet, 'Savings')).toBeVisible();
  });

  // Without a lock, no PIN screen comes between the two taps, so the list itself must ignore the
  // second one.
  test('a double tap removes only one account', async ({ wallet }) => {
    await openList(wallet);
    await addTwoAddresses(wallet);
    await button(wallet, 'Manage').click();
    await expectOrder(wallet, ['Wallet 1', 'Address 1', 'Address 2', 'Address 3']);
    // By the second tap, the next account's row has moved up to the same place.
    await tapTwice(button(wallet, 'Remove Address 1'));
    // expectOrder passes as soon as the list matches, which it would do for a moment even if a
    // second removal followed. The pause gives that removal time to show.
    await wallet.waitForTimeout(1000);
    await expectOrder(wallet, ['Wallet 1', 'Address 2', 'Address 3']);
  });
});
