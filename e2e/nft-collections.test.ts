/*
 * Takes a collection that no server lists through its whole life in the wallet: import by address
 * and token ID, hiding, showing and removal, with reloads in between to prove that each state is
 * stored. Further tests cover refused input and an import that is cancelled while its request is
 * under way. They all start from the unlocked list of collections, and many checks are for
 * something absent, so they first wait for something that proves the list is there.
 */
import type { Page } from '@playwright/test';
import { BOB, REFUSER } from '../sandbox/chains/worldMap.ts';
import { expect, test } from './fixtures.ts';
import { button, heading, holdBack, openCollections, unlock } from './onScreen.ts';

test.use({ device: 'pin' });

/** On the chain only: no server lists them. */
const NESTS = '0x2020000000000000000000000000000000000724';
const CATS = '0x2020000000000000000000000000000000000725';

const field = (page: Page, name: string) => page.getByRole('textbox', { name, exact: true });
const search = (page: Page) => page.getByRole('textbox', { name: 'Search or add token' });
const toggle = (page: Page) => page.getByRole('switch', { name: 'Hidden Nests' });
/**
 * The entry in the list of collections. Its name goes on after the title, for example with the
 * number of items, so only the start is matched.
 */
const listed = (page: Page) => page.getByRole('button', { name: /^Hidden Nests/ });

/**
 * Returns only once a collection is listed. Without that wait, a later check that another one is
 * missing would pass on an empty list.
 */
async function unlockCollections(page: Page) {
  await unlock(page);
  await openCollections(page);
  await expect(page.getByRole('button', { name: /^Field Birds/ })).toBeVisible();
}

async function openForm(page: Page) {
  await unlockCollections(page);
  await button(page, 'Manage NFTs').click();
  await button(page, 'Add a collection by its address').click();
  await heading(page, 'Add Custom NFTs').waitFor();
}

test('a collection that no server lists can be added, hidden, shown again and removed', async ({
  wallet,
}) => {
  await openForm(wallet);
  await field(wallet, 'Address').fill(NESTS);
  // "1" on a Hindi keyboard.
  await field(wallet, 'Token ID').fill('१');
  await button(wallet, 'Import').click();
  await expect(wallet.getByText('NFTs collection imported')).toBeVisible();
  await expect(listed(wallet)).toContainText('11 items');

  await wallet.reload();
  await unlockCollections(wallet);
  await expect(listed(wallet)).toBeVisible();
  await button(wallet, 'Manage NFTs').click();
  await toggle(wallet).click();
  await expect(toggle(wallet)).not.toBeChecked();
  await button(wallet, 'Back').click();
  // A check for zero elements passes at once, so the list has to be back on the screen first.
  await button(wallet, 'Manage NFTs').waitFor();
  await expect(listed(wallet)).toHaveCount(0);

  await wallet.reload();
  await unlockCollections(wallet);
  await expect(listed(wallet)).toHaveCount(0);
  await button(wallet, 'Manage NFTs').click();
  // The leading space and the lower-case letter are deliberate: the search has to find "Hidden
  // Nests" regardless of both.
  await search(wallet).fill(' hidden N');
  await expect(wallet.getByRole('switch')).toHaveCount(1);
  await expect(toggle(wallet)).not.toBeChecked();
  await toggle(wallet).click();
  // The field has the focus when the button is pressed, and the press lasts 200 ms. The button
  // must still work if the field loses the focus between press and release.
  await search(wallet).focus();
  await button(wallet, 'Clear text').click({ delay: 200 });
  await expect(wallet.getByRole('switch', { name: 'Field Birds' })).toBeVisible();
  await button(wallet, 'Back').click();
  await expect(listed(wallet)).toBeVisible();

  await button(wallet, 'Manage NFTs').click();
  await button(wallet, 'Edit').click();
  // This collection can't be removed, so the wallet answers with a notice instead of a question.
  await button(wallet, 'Remove Field Birds').click();
  const notice = wallet.getByRole('alertdialog');
  await expect(notice).toContainText('You cannot remove this collection from your portfolio');
  await notice.getByRole('button').click();
  await button(wallet, 'Remove Hidden Nests').click();
  // Confirms the removal. The name is matched exactly, so this isn't one of the "Remove …" buttons
  // of the list.
  await button(wallet, 'Remove').click();
  await expect(button(wallet, 'Remove Hidden Nests')).toHaveCount(0);

  await wallet.reload();
  await unlockCollections(wallet);
  await expect(listed(wallet)).toHaveCount(0);
});

test('the form shows why it refuses a collection, and keeps the typed values', async ({
  wallet,
}) => {
  await openForm(wallet);
  await field(wallet, 'Address').fill('0x2020');
  await field(wallet, 'Token ID').fill('the first');
  // Filling a field leaves the focus in it. Both fields have to be left before their errors are
  // expected.
  await field(wallet, 'Token ID').blur();
  await expect(wallet.getByText('Invalid address')).toBeVisible();
  await expect(wallet.getByText('Invalid ID')).toBeVisible();
  await expect(button(wallet, 'Import')).toBeDisabled();

  // These addresses are well-formed, so the form lets them through, and the refusal comes only
  // after "Import" is pressed. Each message is closed before the next round, so that it can't be
  // taken for the next one, and the address must still be in its field.
  for (const [address, id, reason] of [
    [CATS, '23', 'You do not own this NFT, please check again.'],
    [BOB, '1', 'Collection standard not supported'],
    [REFUSER, '1', 'Collection standard not supported'],
  ] as const) {
    await field(wallet, 'Address').fill(address);
    await field(wallet, 'Token ID').fill(id);
    await button(wallet, 'Import').click();
    await expect(wallet.getByRole('alert')).toHaveText(reason);
    await wallet.getByRole('alert').getByRole('button', { name: 'Close' }).click();
    await expect(wallet.getByRole('alert')).toHaveCount(0);
    await expect(field(wallet, 'Address')).toHaveValue(address);
  }
});

test('leaving the form cancels the import', async ({ wallet }) => {
  await openForm(wallet);
  await field(wallet, 'Address').fill(CATS);
  // The ID has to be one that would be accepted. With a refused one, such as 23 above, the last
  // check would pass even if nothing were cancelled.
  await field(wallet, 'Token ID').fill('21');
  // Must be in place before the import starts, so that its request hangs until `answer` is called.
  const answer = await holdBack(wallet, /chains\/2020/);
  // Listens before it clicks, so the request can't be missed. Once it has been sent, "Cancel"
  // meets an import that is really under way.
  await Promise.all([wallet.waitForRequest(/chains\/2020/), button(wallet, 'Import').click()]);
  await button(wallet, 'Cancel').click();
  await expect(field(wallet, 'Token ID')).toHaveCount(0);
  answer();
  // Long enough for the import to finish.
  await wallet.waitForTimeout(1000);
  // Going back reloads the list.
  await Promise.all([wallet.waitForResponse(/nft-collections/), button(wallet, 'Back').click()]);
  // Shows that the list has been rendered, which gives the next check its meaning.
  await expect(wallet.getByRole('button', { name: /^Field Birds/ })).toBeVisible();
  await expect(wallet.getByRole('button', { name: /^Stray Cats/ })).toHaveCount(0);
});
