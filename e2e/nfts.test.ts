/*
 * Views and sends NFTs in the wallet, and checks how its pages react to changes from outside. Each
 * test unlocks the wallet and opens a collection from the home tab. Changes that the user doesn't
 * make in the wallet come in by two other ways: a transaction sent straight to the sandbox's
 * chain, and actions dispatched to the app's store.
 */
import type { Page } from '@playwright/test';
import { Interface } from 'ethers';
import { CROESUS_MNEMONIC } from '../sandbox/chains/croesus.ts';
import { ALICE, BOB } from '../sandbox/chains/worldMap.ts';
import { expect, test } from './fixtures.ts';
import { button, heading, openCollections, typeKeys, unlock } from './onScreen.ts';
import { reach } from './reach.ts';

test.use({ device: 'pin' });

const BIRDS = '0x2020000000000000000000000000000000000721';
const erc721 = new Interface(['function transferFrom(address from, address to, uint256 id)']);

/**
 * Goes to the home tab first, because after a transfer the wallet shows the activity instead.
 */
async function openCollection(wallet: Page, name: string) {
  await wallet.getByRole('tab', { name: 'Home' }).click();
  await openCollections(wallet);
  await wallet.getByRole('button', { name }).click();
  await heading(wallet, name).waitFor();
}

/**
 * One NFT that is unique, and one of which the account owns several. The amount equals the owned
 * amount, 5 of 5, so that this NFT leaves the collection as well.
 */
const pieces = [
  { collection: 'Field Birds', id: 7, owned: undefined, amount: undefined },
  { collection: 'Nest Materials', id: 5, owned: '5 items', amount: '5' },
];

for (const { collection, id, owned, amount } of pieces) {
  test(`an NFT of ${collection} can be viewed and sent to another account`, async ({ wallet }) => {
    await unlock(wallet);
    await openCollection(wallet, collection);
    const piece = button(wallet, `${collection} #${id}`);
    await piece.click();
    // The label and its value are separate on the screen but adjoin in the text, which gives
    // "Number7" for the first piece.
    await expect(wallet.getByText(`Number${id}`)).toBeVisible();
    if (owned) await expect(wallet.getByText(`Owned amount${owned}`)).toBeVisible();

    await button(wallet, 'Transfer').click();
    await wallet.getByRole('textbox', { name: 'To KNS or Address' }).fill(BOB);
    await button(wallet, 'Confirm').click();
    // Only an NFT with several copies has a step for the amount. For the other one, the preview
    // follows the address directly.
    if (amount) {
      await heading(wallet, 'Amount').waitFor();
      await typeKeys(wallet, amount);
      await button(wallet, 'Preview').click();
    }
    await heading(wallet, 'Preview Transaction').waitFor();
    await button(wallet, 'Confirm').click();
    await heading(wallet, 'Activity').waitFor();

    await openCollection(wallet, collection);
    // Another NFT has to be visible first. While the collection is still loading, the sent one
    // would count as hidden anyway.
    await expect(button(wallet, `${collection} #1`)).toBeVisible();
    await expect(piece).toBeHidden();
  });
}

test.describe('with a large collection', () => {
  test.use({ phrase: CROESUS_MNEMONIC, expectedErrors: [/missing\.png/] });
  // The test never scrolls, so the wallet itself has to ask for more as long as there is empty
  // space.
  test('more NFTs load until they fill the screen', async ({ wallet }) => {
    await unlock(wallet);
    await openCollection(wallet, 'Odd Birds');
    await expect(button(wallet, 'Traits')).toBeVisible();
  });
});

test('the page of an NFT closes when another device has sent the NFT away', async ({
  page,
  sandbox,
}) => {
  // Has to come before the page loads, so that the wallet's timers run on the simulated clock.
  await page.clock.install();
  await page.goto('/');
  await unlock(page);
  await openCollection(page, 'Field Birds');
  await button(page, 'Field Birds #7').click();
  await button(page, 'Transfer').waitFor();
  const data = erc721.encodeFunctionData('transferFrom', [ALICE, BOB, 7]);
  // The transfer bypasses the wallet, which can learn of it only by asking again.
  await sandbox.rpc(2020, 'eth_sendTransaction', { from: ALICE, to: BIRDS, data });
  // Jumps ahead at once. If the clock ran while the wallet waits for the response, the message would disappear again.
  await page.clock.fastForward(30_000);
  await expect(page.getByText('Invalid NFT info')).toBeVisible();
  await expect(button(page, 'Field Birds #1')).toBeVisible();
  await expect(button(page, 'Field Birds #7')).toBeHidden();
});

test('NFTs on a network that is no longer offered can still be opened', async ({ wallet }) => {
  await unlock(wallet);
  const store = await reach(wallet, 'store');
  // Network 1 stays among the active ones but is no longer enabled by default. Its NFTs must
  // remain usable.
  await store.evaluate(({ dispatch }) => {
    dispatch({ type: 'chainConfigs/setActiveChainConfigIds', payload: ['2020', '1'] });
    const changes = { defaultEnabled: false };
    dispatch({ type: 'chainConfigs/editChainConfig', payload: { id: '1', changes } });
  });
  await openCollection(wallet, 'Harbour Lights');
  await button(wallet, 'Harbour Lights #10').click();
  await expect(button(wallet, 'Transfer')).toBeVisible();
});
