/*
 * Follows well-behaved sites through the wallet: they connect, sign, pay, change networks and are
 * told about changes. Requests come from a site's frame, either by a button of the test dApp or by
 * `askInPage`, and wait until the test presses the matching button of the wallet, so they are
 * started first and awaited afterwards. Results that depend on a transaction are checked in loops
 * that mine a block before each look. The last test counts page loads instead, to see when a tab
 * loads its site.
 */
import type { FrameLocator, Page } from '@playwright/test';
import { verifyMessage } from 'ethers';
import { ALICE, BOB } from '../sandbox/chains/worldMap.ts';
import type { SandboxClient } from '../sandbox/client.ts';
import { expect, test } from './fixtures.ts';
import { button, heading, home, openBrowser, openInTab, shownPage, siteUrl } from './onScreen.ts';
import { askInPage } from './siteRequests.ts';
import { pageUrl } from './startWorld.ts';

test.use({ device: 'none' });

/**
 * The domain names chain 2020, the network that the dApp is on when this is signed.
 */
const MAIL = JSON.stringify({
  types: { Mail: [{ name: 'text', type: 'string' }] },
  primaryType: 'Mail',
  domain: { name: 'Garden', chainId: 2020 },
  message: { text: 'hello' },
});

/** Brings an open tab to the front by its card. */
async function chooseTab(wallet: Page, name: string) {
  await wallet.getByRole('button', { name: /^Open tabs/ }).click();
  // While the sheet slides in, a press on a card would scroll to another page of it.
  await button(wallet, 'Done').click({ trial: true });
  // The space after the name asks for more text behind it, as on a card, so a button named just
  // `Falcon` doesn't match.
  const card = { name: new RegExp(`^${name} `) };
  await wallet.getByRole('dialog').getByRole('button', card).click();
}

/**
 * Controls the test dApp in the current tab. `press` presses one of its buttons, then the wallet's button `agree`, and
 * returns what the dApp shows as its result.
 */
function useTestDapp(wallet: Page, sandbox: SandboxClient) {
  const page = shownPage(wallet);
  // Reads the text once, without waiting for it to change. Callers that expect a change have to
  // repeat it.
  const read = (id: string) => page.locator(`#${id}`).innerText();
  const press = async (id: string, agree: string, result: string, expected: RegExp) => {
    await page.locator(`#${id}`).click();
    // An empty `agree` skips this step, for requests that the wallet answers without asking, such
    // as `getAccounts`.
    if (agree) await button(wallet, agree).click();
    // Each round mines a block, because a transaction has no result until it is in one. Signatures
    // need no block and just pass through the same loop.
    await expect(async () => {
      await sandbox.rpc(2020, 'evm_mine');
      expect(await read(result)).toMatch(expected);
    }).toPass();
    return read(result);
  };
  return { page, read, press };
}

test.describe('the public test dApp', () => {
  // The dApp also tries to reach a WalletConnect relay on the internet, which tests can't.
  test.use({ expectedErrors: [/Socket stalled/] });

  test('a dApp connects, signs and sends, and is notified when the network changes or the connection ends', async ({
    page: wallet,
    sandbox,
  }) => {
    // Starts from a page of its own, which offers `walletServices` as a global. The test uses it
    // later to change networks and to end connections.
    await wallet.goto(pageUrl('services'));
    await home(wallet).waitFor();
    await wallet.evaluate(() => {
      const { store, updateActiveNetworks } = globalThis.walletServices;
      // Ethereum has to be enabled beforehand, or the dApp couldn't switch to it further down.
      return store.dispatch(updateActiveNetworks({ activeChainConfigIds: ['2020', '1'] }));
    });
    await openInTab(wallet, siteUrl('test'));
    const { page, read, press } = useTestDapp(wallet, sandbox);
    // Ignores case, since the same address may be written with a checksum's capitals or in lower
    // case.
    const account = new RegExp(ALICE, 'i');
    // A signature has 65 bytes, which makes 130 hexadecimal digits after `0x`.
    const SIGNATURE = /^0x[\da-f]{130}$/;

    await press('connectButton', 'Connect', 'accounts', account);
    await press('getAccounts', '', 'getAccountsResult', account);
    await expect(page.locator('#chainId')).toHaveText('0x7e4');

    const signature = await press('personalSign', 'Sign', 'personalSignResult', SIGNATURE);
    // Recovers the signer's address from the signature, so the text must equal what the dApp
    // signs, letter for letter.
    expect(verifyMessage('Example `personal_sign` message', signature)).toBe(ALICE);
    await press('signTypedDataV4', 'Sign', 'signTypedDataV4Result', SIGNATURE);
    await press('signTypedDataV4Verify', '', 'signTypedDataV4VerifyResult', account);

    for (const [method, ...params] of [
      ['eth_sign', ALICE, '0x68656c6c6f'],
      ['eth_signTypedData', ALICE, MAIL],
    ] as const) {
      // Not awaited yet: the promise settles only after `Sign` is pressed.
      const signed = askInPage(page, method, ...params);
      await button(wallet, 'Sign').click();
      expect(await signed).toMatch(SIGNATURE);
    }

    // `latest` counts mined transactions only, so the number stays the same until the loop below
    // has mined a block with the payment.
    const nonce = () => sandbox.rpc(2020, 'eth_getTransactionCount', ALICE, 'latest').then(Number);
    const before = await nonce();
    await page.locator('#sendButton').click();
    await button(wallet, 'Confirm').click();
    await expect(async () => {
      await sandbox.rpc(2020, 'evm_mine');
      expect(await nonce()).toBe(before + 1);
    }).toPass();

    await press('createToken', 'Confirm', 'erc20TokenAddresses', /0x[\da-f]{40}/i);
    // Read again, because creating the token was a transaction too. `press` has returned, so that
    // one is already mined and counted.
    const spent = await nonce();
    await page.locator('#transferTokens').click();
    await button(wallet, 'Confirm').click();
    await expect(async () => {
      await sandbox.rpc(2020, 'evm_mine');
      expect(await nonce()).toBe(spent + 1);
    }).toPass();

    await page.locator('#openNetworkPicker').click();
    await page.locator('[data-chain-id="0x1"]').click();
    await button(wallet, 'Switch network').click();
    await expect(page.locator('#chainId')).toHaveText('0x1');
    // Disables the network that the site is using. The wallet then has to move the site back to
    // chain 2020 and tell it so.
    await wallet.evaluate(() => {
      const { store, updateActiveNetworks } = globalThis.walletServices;
      return store.dispatch(updateActiveNetworks({ activeChainConfigIds: ['2020'] }));
    });
    await expect(page.locator('#chainId')).toHaveText('0x7e4');

    // Ends the connection from the wallet's side, so the page can learn of it only by a
    // notification.
    await wallet.evaluate(() => globalThis.walletServices.disconnectDapps());
    await expect(page.locator('#accounts')).toHaveText('');
    expect(await read('connectButton')).toBe('Connect');
  });
});

async function connectPage(wallet: Page, page: FrameLocator) {
  // The request has to be sent first, since it is what brings up the `Connect` button. The site
  // receives the address in lower case.
  const connected = askInPage(page, 'eth_requestAccounts');
  await button(wallet, 'Connect').click();
  expect(await connected).toEqual([ALICE.toLowerCase()]);
}

test('connecting a site also notifies its other tab, and a failed payment shows only one error', async ({
  wallet,
  sandbox,
}) => {
  await home(wallet).waitFor();
  // Opens two pages of the same site, and the second stays in front.
  for (const path of ['', 'pool']) {
    await openInTab(wallet, siteUrl('falcon', path));
    await shownPage(wallet).getByRole('heading').waitFor();
  }
  const page = shownPage(wallet);
  await connectPage(wallet, page);
  // Of the two frames, the one in the background is hidden. With a third tab, this would match two
  // frames and fail.
  const other = wallet.locator('iframe').filter({ visible: false }).contentFrame();
  const news = `"accountsChanged" ["${ALICE.toLowerCase()}"]`;
  await expect(other.locator('#news')).toHaveText(news);

  const json = { error: { code: -32003, message: 'the pool is full' } };
  // Makes the node refuse the payment when it is sent, after the user has confirmed it. Its
  // message has to reach the site.
  await sandbox.addFault('/chains/2020/', { rpcMethod: 'eth_sendRawTransaction', json, times: 2 });
  const payment = { from: ALICE, to: BOB, value: '0x1' };
  const unsent = askInPage(page, 'eth_sendTransaction', payment).catch(String);
  await button(wallet, 'Confirm').click();
  expect(await unsent).toContain('the pool is full');
  await expect(wallet.getByText('RPC error. Please try again later.')).toBeVisible();
  // Checked once the expected error is visible, so a second message beside it would be noticed.
  await expect(wallet.getByText(/Something went wrong/)).toHaveCount(0);
});

test("a site connects in browsers that hide the wallet's origin or lack the Navigation API", async ({
  page: wallet,
}) => {
  // Runs before the scripts of each document, in frames too, and so has to be added before the
  // wallet is opened. A site can read its parent's origin from `location.ancestorOrigins`, a
  // `DOMStringList`, and here gets `null` as in browsers that hide it.
  await wallet.addInitScript(() => {
    DOMStringList.prototype.item = () => 'null';
    Reflect.deleteProperty(window, 'navigation');
  });
  await wallet.goto('/');
  await home(wallet).waitFor();
  await openInTab(wallet, siteUrl('falcon'));
  const page = shownPage(wallet);
  await page.getByRole('heading').waitFor();
  await connectPage(wallet, page);
});

test("a site's request for a disabled network leads to the settings that enable it", async ({
  wallet,
}) => {
  await home(wallet).waitFor();
  await openInTab(wallet, siteUrl('falcon'));
  const page = shownPage(wallet);
  await page.getByRole('heading').waitFor();
  await connectPage(wallet, page);
  // Unlike the dApp's test, this one has not enabled Ethereum. The request is refused even though
  // the user goes on to the settings.
  const refused = askInPage(page, 'wallet_addEthereumChain', { chainId: '0x1' }).catch(String);
  await expect(wallet.getByRole('dialog')).toContainText('would like to enable Ethereum Mainnet');
  await button(wallet, 'Go to Settings').click();
  expect(await refused).toContain('not available');
  await expect(heading(wallet, 'Settings')).toBeVisible();
});

test('a page loads when its tab is first shown, and not again when it comes back', async ({
  wallet,
}) => {
  const loaded: string[] = [];
  // Listens before the first tab opens. The filter keeps page loads of the sandbox's sites and
  // drops their images and scripts as well as the wallet's own page.
  wallet.on('request', request => {
    if (request.isNavigationRequest() && request.url().includes('.localhost:8082')) {
      loaded.push(new URL(request.url()).hostname);
    }
  });
  await home(wallet).waitFor();
  await openInTab(wallet, siteUrl('falcon'));
  await expect(shownPage(wallet).getByRole('heading')).toBeVisible();
  await openInTab(wallet, siteUrl('heron'));
  await expect(wallet.locator('iframe')).toHaveCount(2);
  await chooseTab(wallet, 'Falcon');
  await expect(shownPage(wallet).getByRole('heading')).toBeVisible();
  // Going back to Falcon has added no third entry, so its frame was kept while Heron was in front.
  expect(loaded).toEqual(['falcon.localhost', 'heron.localhost']);

  await wallet.reload();
  await home(wallet).waitFor();
  await openBrowser(wallet);
  await chooseTab(wallet, 'Heron');
  await expect(shownPage(wallet).getByRole('heading')).toBeVisible();
  // Skips the two loads from before the reload. Both tabs are remembered, but only Heron has been
  // chosen since, so Falcon must not have loaded.
  expect(loaded.slice(2)).toEqual(['heron.localhost']);
});
