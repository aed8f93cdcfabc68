/*
 * Follows QR codes from the screen that shows them to the scanner that reads them. `openCode` and
 * `askForPayment` bring up a code, `savePicture` downloads it as an image, and a camera or photo
 * picker feeds that image back to the wallet. Codes from elsewhere are drawn with `drawCode`.
 * Saving has to come before scanning, since `scan` loads the app anew and leaves the code's
 * screen.
 */
import { writeFileSync } from 'node:fs';
import type { Page } from '@playwright/test';
import encodeQR from 'qr';
import { ALICE } from '../sandbox/chains/worldMap.ts';
import { launchWithCamera, pickPhoto, showToCamera } from './camera.ts';
import { expect, test } from './fixtures.ts';
import { button, goBack, heading, holdBack, home, tapTwice, typeKeys, unlock } from './onScreen.ts';
import { chooseToken } from './payment.ts';

// A browser is launched once for a worker and shared by its tests, so its launch options need the
// worker's scope.
test.use({ device: 'pin', launchOptions: [launchWithCamera, { scope: 'worker' }] });

const FUSD = '0x2020000000000000000000000000000000000001';

/**
 * Leaves out hidden copies of a text. A string must match in full, while a regular expression sets
 * its own limits.
 */
const text = (page: Page, content: string | RegExp) =>
  page.getByText(content, { exact: true }).filter({ visible: true });

async function openCode(page: Page) {
  await unlock(page);
  await button(page, 'Deposit').click();
  await expect(page.getByRole('img', { name: 'QR code of your address' })).toBeVisible();
}

/** Creates a payment request for 12.5 Falcon Dollars. */
async function askForPayment(page: Page) {
  await button(page, 'Set amount').click();
  await button(page, 'Kestrel Mainnet').click();
  const unsought = button(page, 'KEL');
  // The row must be there first: one that hasn't loaded yet also counts as hidden, and the wait
  // after the search would pass too early.
  await unsought.waitFor();
  await page.getByRole('textbox', { name: 'Search token' }).fill(FUSD);
  // Waits for the search result: it replaces the list, even under a finger.
  await unsought.waitFor({ state: 'hidden' });
  await button(page, 'FUSD 0x2020•••000001').click();
  await heading(page, 'Set amount').waitFor();
  await typeKeys(page, '12.5');
  await page.keyboard.press('Enter');
  // Waits for the QR code, since the form before it shows the amount, too.
  await expect(page.getByRole('img', { name: 'QR code of your payment request' })).toBeVisible();
  await expect(text(page, '12.5 FUSD')).toBeVisible();
}

/** Saves the QR code, and returns the path of the image. */
async function savePicture(page: Page): Promise<string> {
  // The wait starts before the press, so that a quick download isn't missed.
  const saving = page.waitForEvent('download');
  await button(page, 'Save').click();
  const picture = await saving;
  expect(picture.suggestedFilename()).toBe(`${ALICE.toLowerCase()}.jpg`);
  await expect(text(page, 'QR code saved to photos').first()).toBeVisible();
  // The time keeps the pictures of one test apart. The wallet suggests the same name for an
  // address and for a payment request, so the second would otherwise replace the first.
  const path = test.info().outputPath(`${Date.now()}.jpg`);
  await picture.saveAs(path);
  return path;
}

/** Draws the QR code of another wallet, and returns the path of the image. */
function drawCode(content: string): string {
  // Drops characters such as ':' and '@', which some file systems refuse: `eip155:2020:0x…`
  // becomes `eip15520200x….gif`.
  const path = test.info().outputPath(`${content.replace(/\W/g, '')}.gif`);
  writeFileSync(path, encodeQR(content, 'gif', { scale: 4 }));
  return path;
}

async function scan(page: Page) {
  await page.goto('/');
  await unlock(page);
  await button(page, 'Scan').click();
}

/** Lets the wallet read the image of a QR code. */
type Read = (page: Page, picture: string) => Promise<void>;

const ways: { way: string; permissions: string[]; read: Read }[] = [
  {
    way: 'the camera',
    permissions: ['camera'],
    async read(page, picture) {
      // The picture is in front of the camera before the scanner opens, so the first frames can
      // already show it.
      await showToCamera(page, picture);
      await scan(page);
    },
  },
  {
    way: 'a photo, without a camera',
    permissions: [],
    async read(page, picture) {
      await scan(page);
      // Without the permission, the scanner explains what is missing and still lets the user pick
      // a photo.
      await expect(text(page, 'Camera access needed')).toBeVisible();
      await pickPhoto(page, picture);
    },
  },
];

for (const { way, permissions, read } of ways) {
  test.describe(`read from ${way}`, () => {
    // Applies to this group only, so one way runs with the camera allowed and the other without
    // it.
    test.use({ permissions });

    test('the QR code of an address opens a payment to it', async ({ wallet }) => {
      await openCode(wallet);
      // The argument is evaluated first, so the picture is saved while the code is still on the
      // screen; `read` then goes to the start page.
      await read(wallet, await savePicture(wallet));
      await chooseToken(wallet, 'MDW');
      await expect(heading(wallet, 'Amount')).toBeVisible();
      await expect(text(wallet, 'alice.kel')).toBeVisible();
    });

    test('the QR code of a payment request opens exactly that payment', async ({ wallet }) => {
      await openCode(wallet);
      await askForPayment(wallet);
      await read(wallet, await savePicture(wallet));
      // No token is chosen here, unlike for a plain address: the code itself names the token, the
      // network and the amount.
      await expect(heading(wallet, 'Amount')).toBeVisible();
      await button(wallet, 'Preview').click();
      await expect(text(wallet, '12.5 FUSD')).toBeVisible();
      await expect(text(wallet, 'Kestrel Mainnet')).toBeVisible();
      await expect(button(wallet, `Copy address ${ALICE}`).first()).toBeVisible();
    });
  });
}

test('the recipient field accepts only the QR code of an address', async ({ wallet }) => {
  await openCode(wallet);
  const address = await savePicture(wallet);
  await askForPayment(wallet);
  const request = await savePicture(wallet);
  await wallet.goto('/');
  await unlock(wallet);
  await button(wallet, 'Send').click();
  await chooseToken(wallet, 'MDW');
  await button(wallet, 'Scan').click();
  // A refused code leaves the scanner open, so the next picture follows without another press on
  // 'Scan'.
  await pickPhoto(wallet, request);
  await expect(text(wallet, 'Scan an address for this network.')).toBeVisible();
  await pickPhoto(wallet, drawCode('TR7NHqjeKQxGTCi8q8ZY4pL8otSzgjLj6t'));
  await expect(text(wallet, 'Invalid QR code')).toBeVisible();
  const field = wallet.getByRole('textbox', { name: 'To KNS or Address' });
  for (const picture of [address, drawCode(`ethereum:${ALICE}@2020`)]) {
    await pickPhoto(wallet, picture);
    await expect(field).toHaveValue(ALICE);
    // An accepted code closes the scanner. The field is emptied so that the next check can't pass
    // on the old value, and the scanner is opened for the next picture.
    await field.fill('');
    await button(wallet, 'Scan').click();
  }
});

test('the QR code of an address on one network opens a payment on that network only', async ({
  wallet,
}) => {
  await unlock(wallet);
  await button(wallet, 'Scan').click();
  // `eth:` names a network that isn't active, so the scanner stays and says so. `eip155:2020:`
  // names chain 2020 by its number, and the payment opens with KEL chosen, without the step for
  // the token.
  await pickPhoto(wallet, drawCode(`eth:${ALICE}`));
  await expect(text(wallet, /^Ethereum Mainnet is not active/)).toBeVisible();
  await pickPhoto(wallet, drawCode(`eip155:2020:${ALICE}`));
  await expect(heading(wallet, 'Amount')).toBeVisible();
  await expect(text(wallet, 'KEL')).toBeVisible();
});

test('leaving the scanner cancels the QR code that is being read', async ({ wallet }) => {
  await openCode(wallet);
  const address = await savePicture(wallet);
  await askForPayment(wallet);
  const request = await savePicture(wallet);
  // Holds back the balance that reading the request waits for, until `answer` is called. This
  // leaves time to go back while the overlay is still up.
  const answer = await holdBack(wallet, /portfolio\/balance/);
  await scan(wallet);
  await pickPhoto(wallet, request);
  const overlay = wallet.getByRole('dialog');
  await expect(overlay).toBeVisible();
  await wallet.goBack();
  await expect(home(wallet)).toBeVisible();
  // The late answer must only remove the overlay; it must not open the payment that the user has
  // left.
  answer();
  await expect(overlay).toBeHidden();
  await expect(home(wallet)).toBeVisible();
  await expect(heading(wallet, 'Amount')).toBeHidden();

  await button(wallet, 'Scan').click();
  // Keeps the file chooser at hand, so that the photo can be picked after the scanner has closed.
  const choosing = wallet.waitForEvent('filechooser');
  await button(wallet, 'Photos').click();
  const photos = await choosing;
  await wallet.goBack();
  await expect(home(wallet)).toBeVisible();
  await photos.setFiles(address);
  // An ignored photo leaves no sign to wait for, so the test gives the wallet a second in which it
  // could wrongly react.
  await wallet.waitForTimeout(1000);
  await expect(home(wallet)).toBeVisible();
});

test('a payment request is discarded when its screen is closed, whichever tab is open', async ({
  wallet,
}) => {
  await openCode(wallet);
  await askForPayment(wallet);
  // The request is made on one tab and the screen is closed from another. The next visit must show
  // the plain address again.
  await text(wallet, 'Exchanges').click();
  await wallet.getByRole('button', { name: /Binance/ }).waitFor();
  await goBack(wallet);
  await button(wallet, 'Deposit').click();
  await expect(wallet.getByRole('img', { name: 'QR code of your address' })).toBeVisible();
});

test("the QR code of a payment request appears even if the node doesn't respond", async ({
  wallet,
  sandbox,
}) => {
  await openCode(wallet);
  await sandbox.addFault('/chains/2020/', { hold: true });
  // Needs no further check, since `askForPayment` itself waits for the code and the amount. The
  // fault holds all requests to this chain.
  await askForPayment(wallet);
});

test('a payment request that expired while the phone slept is renewed with another QR code', async ({
  page,
}) => {
  // The clock is replaced before the page loads, so that the wallet's timers run on it from the
  // start.
  await page.clock.install();
  await page.goto('/');
  await openCode(page);
  await askForPayment(page);
  // The shape of this path is the drawing of the code, so a changed `d` means a different code.
  const modules = page
    .getByRole('img', { name: 'QR code of your payment request' })
    .locator('path')
    .first();
  const before = await modules.getAttribute('d');
  await expect(text(page, /^Expires in: 14:\d\d$/)).toBeVisible();
  // Jumps ahead and fires each due timer at most once, as when a device wakes up, instead of
  // playing through every second.
  await page.clock.fastForward('15:00');
  await expect(text(page, 'QR expired')).toBeVisible();
  await button(page, 'Re-generate').click();
  // A fresh code may still read 15:00 or have begun to count down from 14:59.
  await expect(text(page, /^Expires in: 1[45]:\d\d$/)).toBeVisible();
  await expect(modules).not.toHaveAttribute('d', before ?? '');
});

test('a double tap saves only one image', async ({ wallet }) => {
  await openCode(wallet);
  // The first save also loads code, and would take longer.
  await savePicture(wallet);
  await expect(text(wallet, 'QR code saved to photos')).toHaveCount(0);
  let pictures = 0;
  wallet.on('download', () => {
    pictures += 1;
  });
  await tapTwice(button(wallet, 'Save'));
  // The poll below passes as soon as it sees one download, so a second one needs time to arrive
  // first.
  await wallet.waitForTimeout(1000);
  await expect.poll(() => pictures).toBe(1);
});
