/*
 * Drives the step of a payment where the recipient is chosen, and checks whom the amount screen
 * names and when the way there stays closed. openRecipients writes its test data straight into the
 * app's store, then goes through the screens like a user up to the recipient field. Failing and
 * late responses come from sandbox faults, which last until clearFaults unless a count limits
 * them.
 */
import type { Page } from '@playwright/test';
import { CROESUS } from '../sandbox/chains/croesus.ts';
import { BOB, MALLORY } from '../sandbox/chains/worldMap.ts';
import { expect, test } from './fixtures.ts';
import { button, heading, tapWhileOpening, typeKeys, unlock } from './onScreen.ts';
import { chooseToken } from './payment.ts';
import { pageUrl } from './startWorld.ts';

test.use({ device: 'pin' });

const field = (page: Page) => page.getByRole('textbox', { name: 'To KNS or Address' });
const next = (page: Page) => button(page, 'Enter amount');

/** Chooses the coin, on a device that also watches Bob's address and has sent something to Mallory. */
async function openRecipients(page: Page) {
  await page.goto(pageUrl('services'));
  await unlock(page);
  // The callback runs in the page, where the constants of this module don't exist, so both
  // addresses are passed in as an argument.
  await page.evaluate(
    async ([watched, recent]) => {
      const { store, addNewAddressWallet, recordRecentRecipient } = globalThis.walletServices;
      store.dispatch(recordRecentRecipient({ address: recent, recordAt: 1 }));
      await store.dispatch(
        addNewAddressWallet({ address: watched, shouldSetCurrentAccount: false }),
      );
    },
    [BOB, MALLORY] as const,
  );
  await button(page, 'Send').click();
  // Waits for this screen, since the home screen lists the same tokens.
  await heading(page, 'Which token do you want to send?').waitFor();
  const coin = page.getByRole('button', { name: 'KEL' }).filter({ visible: true });
  await tapWhileOpening(coin, field(page));
  await expect(field(page)).toBeFocused();
}

test('the amount goes to the recipient that was typed, pasted, named or chosen from a list', async ({
  page,
}) => {
  await page.context().grantPermissions(['clipboard-read', 'clipboard-write']);
  await openRecipients(page);
  const expectRecipient = async (shown: string) => {
    await expect(heading(page, 'Amount')).toBeVisible();
    // The text must match as a whole, with nothing between label and value: for Mallory it reads
    // 'Send to0x3C44•••4293BC'.
    await expect(page.getByText('Send to').locator('..')).toHaveText(`Send to${shown}`);
    await button(page, 'Back').click();
    await expect(heading(page, 'Amount')).toBeHidden();
  };

  // An address all in lower case carries no checksum, so it is valid as typed, and the spaces
  // around it must not count.
  await field(page).fill(`  ${CROESUS.toLowerCase()} `);
  const recent = page.getByRole('button', { name: 'Unnamed account' });
  await tapWhileOpening(next(page), heading(page, 'Amount'), recent);
  await expectRecipient('0x16e3•••096408');

  // The name is pasted unchanged. The address comes with a line break, invisible direction marks,
  // a trailing space and 'kestrel:' for '0x', all of which the field must undo. Being last, it is
  // what Enter submits below.
  for (const [copied, pasted] of [
    ['bob.kel', 'bob.kel'],
    [`\n\u2066${MALLORY.replace('0x', 'kestrel:')}\u2069 `, MALLORY],
  ] as const) {
    await button(page, 'Clear text').click();
    await page.evaluate(text => navigator.clipboard.writeText(text), copied);
    await button(page, 'Paste').click();
    await expect(field(page)).toHaveValue(pasted);
  }
  await field(page).press('Enter');
  await expectRecipient('0x3C44•••4293BC');

  // The name is found whatever its case. It leads to an account whose own name is alice.kel, and
  // the amount screen shows only that name.
  await field(page).fill('Savings.KEL');
  await page.getByRole('button', { name: 'alice.kel (savings.kel)' }).click();
  await expectRecipient('alice.kel (0xf39F•••b92266)');

  await recent.click();
  await expectRecipient('0x3C44•••4293BC');

  // A locator would search for the row again at each use. This handle keeps the element itself, so
  // it can still get a click once other content covers it.
  const below = await recent.elementHandle();
  await button(page, 'Contacts').click();
  const search = page.getByRole('textbox', { name: 'Search' });
  await search.fill(` ${BOB.slice(10, 20)}`);
  // A press on a row that moves while the list gets shorter is lost.
  await expect(page.getByRole('button', { name: /0x/ }).filter({ visible: true })).toHaveText([
    /^bob\.kel/,
  ]);
  await page.getByRole('button', { name: 'bob.kel' }).click();
  // The second of two taps may hit the row that has come under the finger.
  await expect(search).toBeHidden();
  // dispatchEvent doesn't check that the row is visible or in front. Bob was chosen first and must
  // remain the recipient.
  await below?.dispatchEvent('click');
  await expectRecipient('bob.kel (0x7099•••dc79C8)');
});

test('an invalid address and an unknown name are refused', async ({ page, sandbox }) => {
  await openRecipients(page);
  const recent = page.getByRole('button', { name: 'Unnamed account' });
  await recent.hover();
  // The first is one digit short. The second has its full length, but a letter in the wrong case
  // breaks the checksum.
  for (const mistyped of [CROESUS.slice(0, -1), CROESUS.replace('A', 'a')]) {
    await field(page).fill(mistyped);
    const place = await recent.boundingBox();
    const note = page.getByRole('alert');
    await expect(note).toHaveText('Invalid address. Check it for typing errors.');
    // Otherwise a tap could choose the recipient above.
    expect(await recent.boundingBox()).toEqual(place);
    await expect(next(page)).toBeDisabled();
    await field(page).press('Enter');
    await button(page, 'Clear text').click();
    await expect(note).toBeHidden();
  }

  await field(page).fill('nobody.kel');
  await expect(page.getByText('Cannot find any address')).toBeVisible();
  await expect(next(page)).toBeDisabled();

  // The response for an earlier name arrives last.
  await sandbox.addFault('/chains/2020/', { rpcMethod: 'eth_call', hold: true, times: 1 });
  await field(page).fill('savings.kel');
  await expect(page.getByText('Loading')).toBeVisible();
  await field(page).fill('bob.kel');
  // Matches the card of either name, so a late answer that put savings.kel in place of bob.kel
  // would be noticed.
  const card = page.getByRole('button', { name: /kel.*0x/ });
  await expect(card).toHaveText(`bob.kel${BOB}`);
  await sandbox.clearFaults();
  // Nothing on the screen marks the arrival of the held response, and a check made at once could
  // pass before it came.
  await page.waitForTimeout(500);
  await expect(card).toHaveText(`bob.kel${BOB}`);
});

test.describe('when requests fail', () => {
  test.use({ expectedErrors: [/status of 500/] });

  test("a name isn't reported as unknown, and can be looked up again", async ({
    page,
    sandbox,
  }) => {
    await openRecipients(page);
    await sandbox.addFault('/chains/2020/', { rpcMethod: 'eth_call', status: 500 });
    await field(page).fill('savings.kel');
    await expect(page.getByText("The name can't be looked up now.")).toBeVisible();
    await sandbox.clearFaults();
    await button(page, 'Try again').click();
    await expect(page.getByRole('button', { name: /savings\.kel.*0x/ })).toBeVisible();
  });

  test('the tokens can be reloaded, and then found by name or symbol', async ({
    page,
    sandbox,
  }) => {
    await sandbox.addFault('/manager/proxy/v3/public/portfolio', { status: 500 });
    await page.goto('/');
    await unlock(page);
    await button(page, 'Send').click();
    const shown = page.getByRole('button', { name: /FUSD|WETH/ }).filter({ visible: true });
    const refresh = page.getByRole('button', { name: 'Refresh' }).filter({ visible: true });
    // Refresh shows that loading has failed. If the fault were cleared sooner, the tokens could
    // load without the button.
    await refresh.waitFor();
    await sandbox.clearFaults();
    await refresh.click();
    await expect(shown).toHaveCount(2);

    const search = page.getByRole('textbox', { name: 'Search' });
    // Part of the name and the symbol, both in a different case, must leave the same single row.
    // The search for 'nothing' empties the list, so the second keyword can't pass on a row left by
    // the first.
    for (const keyword of ['falcon', 'Fusd']) {
      await search.fill(keyword);
      await expect(shown).toHaveText(['Falcon DollarFUSD1,250.5']);
      await search.fill('nothing');
      await expect(page.getByText('No result found.')).toBeVisible();
    }
  });
});

test("a token's own address is refused as the recipient, with the reason", async ({ page }) => {
  const address = '0x2020000000000000000000000000000000000001';
  await page.goto(pageUrl('services'));
  await unlock(page);
  await page.evaluate(recent => {
    const { store, recordRecentRecipient } = globalThis.walletServices;
    store.dispatch(recordRecentRecipient({ address: recent, recordAt: 1 }));
  }, address);
  await button(page, 'Send').click();
  await chooseToken(page, 'FUSD');
  await field(page).fill(address);
  const reason = page.getByText("This is the token's own address. Whatever is sent there is lost.");
  await expect(reason).toBeVisible();
  await expect(next(page)).toBeDisabled();
  await page.getByRole('button', { name: 'Unnamed account' }).click();
  await heading(page, 'Amount').waitFor();
  // 100 is well below the 1,250.5 FUSD that this wallet holds, so the amount isn't what disables
  // Preview.
  await typeKeys(page, '100');
  await expect(reason.filter({ visible: true })).toBeVisible();
  await expect(button(page, 'Preview')).toBeDisabled();
});
