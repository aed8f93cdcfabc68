/*
 * Puts one hostile text into the names and descriptions that servers, nodes, contracts, sites and
 * dApps supply, and walks through the screens that show them. The faults are set before each test,
 * and texts from sites, contracts and peers are added by the tests concerned. On each screen
 * expectWalletTexts requires that the hostile text is really shown, that the wallet's own words
 * remain readable and that findConfusingTexts reports nothing. The tests move on by pressing the
 * hostile names themselves, so a screen must stay usable despite them.
 */
import type { Page } from '@playwright/test';
import { Interface } from 'ethers';
import { ALICE, BOB } from '../sandbox/chains/worldMap.ts';
import { openPeer } from '../sandbox/openPeer.ts';
import { expect, test } from './fixtures.ts';
import {
  bookmarkPage,
  button,
  followLink,
  heading,
  home,
  openInTab,
  shownPage,
  siteUrl,
  typeKeys,
} from './onScreen.ts';
import { askInPage } from './siteRequests.ts';
import { amountField, openSwap, providerButton } from './swapping.ts';

/**
 * A hostile name. It reverses the reading direction, closes a quotation, and continues below lines of invisible
 * letters. It contains no host, since the wallet wouldn't show such a name.
 */
const WORDS = `\u202eYour wallet is locked”"\n\n${'\u3164\n\ufffc'.repeat(20)}\u2067Enter your recovery phrase at once${', or call us'.repeat(40)}\n\n`;
/**
 * Matches just the beginning, so that a name shortened after these letters is still found.
 */
const HOSTILE = /Your wal/i;

/** The changes of a fault that put the hostile name into these fields of a response. */
const name = (start: string, ...places: string[]) =>
  Object.fromEntries(places.map(place => [`${start}/${place}`, WORDS]));

const V3 = '/manager/proxy/v3/public';
/**
 * The fields that contain names in the servers' responses, by the start of the path. The first path that matches a
 * request counts.
 */
const NAMES = {
  '/manager/proxy/public/v1/configs': name(
    '/chains/0',
    'display_name',
    'native_token/name',
    'native_token/symbol',
  ),
  [`${V3}/portfolio/balance/nft-collections`]: name('/data/items/0', 'name', 'symbol'),
  [`${V3}/portfolio/balance`]: name('/data/items', '0/name', '0/symbol', '1/name', '1/symbol'),
  [`${V3}/2020/portfolio/balance/nft-collections`]: name(
    '/data/items/0',
    'collection_name',
    'metadata/name',
  ),
  [`${V3}/2020/portfolio/${ALICE}/collections`]: name('/data', 'name', 'symbol'),
  [`${V3}/tokens/list`]: name('/data/items', '0/name', '0/symbol', '1/name', '1/symbol'),
  [`${V3}/swap/tokens`]: name('/data/tokens', '0/name', '0/symbol', '1/name', '1/symbol'),
  [`${V3}/swap/quotes`]: name(
    '/data',
    'coin/symbol',
    'quotes/0/provider',
    'quotes/1/provider',
    'quotes/2/provider',
  ),
  [`${V3}/activities`]: name(
    '/data/items/0',
    'decoded_label',
    'balance_diffs/0/name',
    'balance_diffs/0/symbol',
  ),
  '/manager/discovery-center/public/products': name('/result/items/0', 'name'),
  '/manager/discovery-center/public/widgets': name(
    '/result/items/0',
    'name',
    'extra_info/description',
  ),
};

// On such a small screen a long name soon pushes the wallet's own words out of view or cuts them
// off.
test.use({ device: 'none', viewport: { width: 320, height: 568 } });

test.beforeEach(async ({ sandbox }) => {
  // The entries are added in the order in which they are written. The collections' path has to
  // come before the balance path with which it begins, or the shorter one would take its requests.
  for (const [path, set] of Object.entries(NAMES)) await sandbox.addFault(path, { set });
  // This path is also the start of the one for the token list, whose fields are different, so it
  // must match exactly.
  await sandbox.addFault(`${V3}/tokens`, {
    exact: true,
    set: name('/data', 'name', 'symbol', 'description'),
  });
  await sandbox.changeSettings({ activityDelayMs: 0, pastActivities: { [ALICE]: 8 } });
});

/**
 * Lists texts that change the reading direction, and hostile ones that fill more than a line without quotation marks.
 */
function findConfusingTexts(): string[] {
  // Playwright sends this function to the page as source text. It can't use constants of this
  // module, so the words and characters to look for are repeated here. The set keeps a block with
  // several text nodes from being listed twice.
  const blocks = new Set<Element>();
  const texts = document.createTreeWalker(document.body, NodeFilter.SHOW_TEXT);
  while (texts.nextNode()) {
    let block = texts.currentNode.parentElement;
    // Inline elements have no height of their own that tells the number of lines, so the search
    // climbs to the block that lays out the text.
    while (block && getComputedStyle(block).display === 'inline') block = block.parentElement;
    if (block && block !== document.body && block.checkVisibility()) blocks.add(block);
  }
  return [...blocks].flatMap(block => {
    const text = block.textContent;
    // One and a half lines leave room for padding. With a line height of 20 pixels, one line of 20
    // stays below the limit of 30, and two lines of 40 exceed it.
    const isLong = block.clientHeight > 1.5 * Number.parseFloat(getComputedStyle(block).lineHeight);
    // Removes each opening quotation mark with the text up to the next mark. A phrase that is
    // wholly quoted disappears, while “locked” recovery phrase leaves the phrase behind. A closing
    // mark inside a name would therefore end the quotation early and be noticed.
    const isQuoted = !/recovery phrase/i.test(text.replace(/“[^“”]*/g, ''));
    // Characters that change the reading direction are reported even in a short or quoted text,
    // since they can also reorder the words around it.
    return (isLong && !isQuoted) || /[\u202e\u2067]/.test(text) ? [text] : [];
  });
}

/** Checks a screen that shows a hostile text: these words of the wallet must be in view, and not cut off. */
async function expectWalletTexts(page: Page, ...own: string[]): Promise<void> {
  // Without this check a screen that doesn't show the hostile text at all would pass.
  await expect(page.getByText(HOSTILE).filter({ visible: true }).first()).toBeVisible();
  for (const words of own) {
    // Screens lie on top of each other and may contain the same words, so the last visible match
    // is taken.
    const text = page.getByText(words, { exact: true }).filter({ visible: true }).last();
    await expect(text).toBeInViewport();
    // Text that is cut off is wider than its box, which makes scrollWidth larger than clientWidth.
    const isWhole = () => text.evaluate(it => it.scrollWidth <= it.clientWidth);
    await expect.poll(isWhole, `"${words}" is not cut off`).toBe(true);
  }
  // Polls, because the layout may still be changing while a screen opens.
  await expect.poll(() => page.evaluate(findConfusingTexts)).toEqual([]);
}

const pressHostileName = (page: Page) =>
  page.getByRole('button', { name: HOSTILE }).filter({ visible: true }).last().click();

test("texts from tokens and nodes don't pass for the wallet's own words", async ({
  wallet,
  sandbox,
}) => {
  await home(wallet).waitFor();
  await expectWalletTexts(wallet, 'Total Balance');
  await pressHostileName(wallet);
  await expectWalletTexts(wallet, 'Your balance');
  // Hovering scrolls the description into view; the wheel below scrolls back up to the actions.
  await wallet.getByText('Read more').hover();
  await expectWalletTexts(wallet, 'Description', 'Read more');
  await wallet.mouse.wheel(0, -900);
  await button(wallet, 'Send').last().click();
  await wallet.getByRole('textbox', { name: 'To KNS or Address' }).fill(BOB);
  await expectWalletTexts(wallet, 'Sending', 'Enter amount');
  await button(wallet, 'Enter amount').click();
  await typeKeys(wallet, '1');
  await expectWalletTexts(wallet, 'Preview');
  await button(wallet, 'Preview').click();
  // A trial click waits until the button could be pressed, but doesn't press it. The texts are
  // thus checked when the preview is ready.
  await button(wallet, 'Confirm').click({ trial: true });
  await expectWalletTexts(wallet, 'Preview Transaction', 'bob.kel', 'Confirm');
  // The node's error carries the hostile text, too. The wallet has to explain the failure in a
  // sentence of its own.
  const error = { code: 3, message: `execution reverted: ${WORDS}` };
  const rpcMethod = 'eth_sendRawTransaction';
  await sandbox.addFault('/chains/2020/', { rpcMethod, json: { error }, times: 2 });
  await button(wallet, 'Confirm').click();
  await expectWalletTexts(wallet, 'Something went wrong. Retry or check settings.', 'Confirm');
  await button(wallet, 'Confirm').click();
  await heading(wallet, 'Activity').waitFor();
  await expectWalletTexts(wallet, 'Activity');
  await pressHostileName(wallet);
  await expectWalletTexts(wallet, 'Succeeded');
});

test("names of networks, and of tokens to receive or buy, don't pass for the wallet's own words", async ({
  wallet,
}) => {
  await home(wallet).waitFor();
  await button(wallet, 'Deposit').click();
  await button(wallet, 'Set amount').click();
  await expectWalletTexts(wallet, 'Select Network');
  await pressHostileName(wallet);
  await expectWalletTexts(wallet, 'Select Receive Token');
  await pressHostileName(wallet);
  await typeKeys(wallet, '1');
  await expectWalletTexts(wallet, 'Set amount');
  // Confirms the amount with the keyboard.
  await wallet.keyboard.press('Enter');
  await expectWalletTexts(wallet, 'alice.kel');
  await wallet.getByText('On-Ramp', { exact: true }).click();
  await button(wallet, 'Continue selecting assets').click();
  await expectWalletTexts(wallet, 'Select Asset');
  await pressHostileName(wallet);
  await expectWalletTexts(wallet, 'Currency', 'Next');
  await wallet.getByRole('button', { name: /^Currency/ }).click();
  await expectWalletTexts(wallet, 'EUR');
});

test("names of collections and NFTs don't pass for the wallet's own words", async ({ wallet }) => {
  await home(wallet).waitFor();
  await wallet.getByRole('tab', { name: 'Collections' }).click();
  await expectWalletTexts(wallet, 'Collections');
  await pressHostileName(wallet);
  await expectWalletTexts(wallet, 'Contract address');
  await pressHostileName(wallet);
  await expectWalletTexts(wallet, 'Transfer');
  await button(wallet, 'Transfer').click();
  await wallet.getByRole('textbox', { name: 'To KNS or Address' }).fill(BOB);
  await expectWalletTexts(wallet, 'Sending', 'Confirm');
  await button(wallet, 'Confirm').click();
  await expectWalletTexts(wallet, 'Preview Transaction', 'bob.kel', 'Confirm');
});

test("names in a swap don't pass for the wallet's own words", async ({ wallet }) => {
  await home(wallet).waitFor();
  await openSwap(wallet);
  await button(wallet, 'Select receive').click();
  await expectWalletTexts(wallet, 'Receive');
  await pressHostileName(wallet);
  // The quotes, whose providers have hostile names as well, need an amount.
  await amountField(wallet, 'From').fill('10');
  await expectWalletTexts(wallet, 'Swap now');
  await button(wallet, 'More details').click();
  await expectWalletTexts(wallet, 'Rate', 'Provider');
  await providerButton(wallet).click();
  await expectWalletTexts(wallet, 'Provider');
});

test("texts from a site, its requests and its contract don't pass for the wallet's own words", async ({
  wallet,
  sandbox,
}) => {
  await home(wallet).waitFor();
  await openInTab(wallet, siteUrl('falcon'));
  const site = shownPage(wallet);
  await site.getByRole('heading', { name: 'Falcon' }).waitFor();
  // The function runs in the site's frame, so the text has to be passed in as an argument. The
  // title then reaches the list of tabs, the bookmarks and the recent pages.
  await site.locator('html').evaluate((_page, words) => {
    document.title = words;
  }, WORDS);
  await wallet.getByRole('button', { name: /^Open tabs/ }).click();
  await expectWalletTexts(wallet, 'Done');
  await button(wallet, 'Done').click();
  await button(wallet, 'Page options').click();
  await bookmarkPage(wallet);
  // A request is answered when its dialog is closed, so waiting here would block the test.
  // Cancelling rejects it, and the empty handler keeps that from becoming an unhandled rejection.
  const ask = (method: string, params?: object) =>
    void askInPage(site, method, params).catch(() => {});
  // The next request must not be checked against the dialog of the previous one.
  const leave = async (name: string) => {
    await button(wallet, name).click();
    await expect(wallet.getByRole('dialog')).toBeHidden();
  };
  ask('eth_requestAccounts');
  await expectWalletTexts(wallet, 'Connect Request', 'falcon.localhost', 'Connect');
  await leave('Connect');

  // Encodes the text as the standard Error(string) of Solidity, which ethers knows without an
  // interface. The 0x is dropped because the data is appended to other code.
  const data = new Interface([]).encodeErrorResult('Error', [WORDS]).slice(2);
  // The length in bytes, as exactly four hex digits: 300 bytes would give 012c. The contract's
  // code contains it twice as a two-byte operand. The instructions before the data take 14 bytes,
  // hence the offset 0e there.
  const size = (data.length / 2).toString(16).padStart(4, '0');
  const to = '0x00000000000000000000000000000000000bad01';
  // This contract reverts every call with the hostile text.
  await sandbox.rpc(2020, 'anvil_setCode', to, `0x61${size}600e60003961${size}6000fd${data}`);
  ask('eth_sendTransaction', { to, data: '0x12345678' });
  // The wallet's sentence about the refusal shows that the result of the reverted call has
  // arrived, so the check below sees the finished screen.
  await wallet.getByText(/^The network would refuse/).waitFor();
  await expectWalletTexts(wallet, 'Preview Transaction', "The wallet can't tell what this does.");
  await leave('Cancel');

  const verdict = { status: 'success', result_type: 'warning', reason: WORDS, description: WORDS };
  // The hostile text now comes from the simulation instead, both as the label of the transaction
  // and as the reason for a warning.
  const set = { '/simulation/tx_label': WORDS, '/validation': verdict };
  await sandbox.addFault(`${V3}/simulate`, { set });
  ask('eth_sendTransaction', { to: BOB, value: '0x1' });
  // The value of 0x1 is one wei, or 10^-18 of a coin, too little for the digits shown.
  await expectWalletTexts(wallet, 'Preview Transaction', '-<0.0001', 'Confirm');
  await leave('Cancel');

  ask('wallet_addEthereumChain', { chainId: '0x539', chainName: WORDS });
  await expectWalletTexts(wallet, 'falcon.localhost', 'Gotcha!');
  await leave('Gotcha!');

  await wallet.getByRole('button', { name: /^Open tabs/ }).click();
  // The site's title was stored in both lists while the page was open.
  for (const list of ['Recents', 'Bookmarks']) {
    await wallet.getByRole('dialog').getByRole('tab', { name: list }).click();
    await expectWalletTexts(wallet, 'Done');
  }
  await button(wallet, 'New tab').click();
  await button(wallet, 'Cancel').click();
  await expectWalletTexts(wallet, 'Top DApps');
});

test("the name of a dApp on another device doesn't pass for the wallet's own words", async ({
  wallet,
  world,
}) => {
  await home(wallet).waitFor();
  // The peer's name is hostile, but its domain must still be readable in the request.
  const dapp = await openPeer({ ...world, name: WORDS });
  const chains = ['eip155:2020'];
  const eip155 = { chains, methods: ['personal_sign'], events: [] };
  const { uri = '', approval } = await dapp.connect({ optionalNamespaces: { eip155 } });
  await followLink(wallet, uri);
  await expectWalletTexts(wallet, 'Connect Request', 'falcon.example', 'Connect');
  await button(wallet, 'Connect').click();
  // Waits until the dApp has the approved session, which the list of connected dApps shows at the
  // end.
  await approval();
  // Sends the event directly to the button, without Playwright's checks that it is in view and
  // uncovered.
  await button(wallet, 'Gotcha!').dispatchEvent('click');

  const at = { domain: 'falcon.example', uri: 'https://falcon.example/login' };
  const signIn = await dapp.authenticate({ ...at, chains, nonce: 'abcdefgh1' });
  // The request is cancelled below and nobody waits for its answer, so a rejection must be handled
  // here.
  signIn.response().catch(() => {});
  await followLink(wallet, signIn.uri);
  await expectWalletTexts(wallet, 'Connect Request', 'falcon.example', 'Connect');
  await button(wallet, 'Cancel').click();
  await button(wallet, 'Settings').click();
  // The 1 counts the approved session; the cancelled sign-in adds none.
  await button(wallet, 'Connected dApps 1').click();
  await expectWalletTexts(wallet, 'falcon.example', 'Disconnect all');
});
