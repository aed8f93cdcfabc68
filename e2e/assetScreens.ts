/*
 * Lists asset screens of the wallet, each with the device lock, the optional recovery phrase and
 * the steps that lead to it. An entry's open function receives the wallet's page and the sandbox
 * client, and stops with the wanted state on screen: loaded, empty, failed, loading or scrolled.
 * Many openers are made by functions that take button names and return the steps, so entries
 * differ only in their arguments. Faults and settings are sent to the sandbox before the step that
 * requests the data, as an answer that has already arrived would hide them.
 */
import type { Page } from '@playwright/test';
import { CROESUS, CROESUS_MNEMONIC } from '../sandbox/chains/croesus.ts';
import { ALICE } from '../sandbox/chains/worldMap.ts';
import type { SandboxClient } from '../sandbox/client.ts';
import { unlock } from './onScreen.ts';
import {
  EMPTY_MNEMONIC,
  openHomeOfTwoNetworks,
  openWallets,
  openWholeHome,
  press,
  pressAll,
  type Screen,
} from './screenSteps.ts';

/** Opens a token of the home screen, which may be far down in its list. */
const openToken = (symbol: string) => async (wallet: Page) => {
  // The rows exist only once the wallet is unlocked, so this has to come first.
  await unlock(wallet);
  const row = wallet.getByRole('button', { name: new RegExp(`^${symbol}`) });
  // Wheel events go to whatever is under the pointer, so the pointer is placed over the list
  // before scrolling.
  await wallet.getByRole('listitem').first().hover();
  // isVisible() answers at once, without waiting, so the loop scrolls 300 pixels and gives the
  // list 200 ms to draw further rows before it looks again. The symbol must be in the list, as
  // nothing else ends the loop.
  while (!(await row.isVisible())) {
    await wallet.mouse.wheel(0, 300);
    await wallet.waitForTimeout(200);
  }
  await row.click();
  // Waits until the screen has slid in: before that, it can't be scrolled.
  await wallet.getByText('Your balance').hover();
};

const PRICES = '/manager/proxy/v3/public/tokens/price/chart';
const TOKEN_INFO = '/manager/proxy/v3/public/tokens';

/** Opens a token while the server fails to return its details and prices. */
async function openFailedToken(wallet: Page, sandbox: SandboxClient) {
  // Both requests fail, so neither the chart nor the details can fill in. The screen's entry has
  // to expect the error with status 503 that the browser logs for them.
  for (const path of [PRICES, TOKEN_INFO]) await sandbox.addFault(path, { status: 503 });
  await openToken('MDW')(wallet);
}

async function openLoadingToken(wallet: Page, sandbox: SandboxClient) {
  // The request stays unanswered, which keeps the screen in its loading state. Its entry is
  // therefore marked with isLoading.
  await sandbox.addFault(TOKEN_INFO, { hold: true });
  await openToken('MDW')(wallet);
}

/** Opens a token and presses its price chart. */
async function openTouchedToken(wallet: Page) {
  await openToken('MDW')(wallet);
  await wallet.getByRole('img', { name: 'Price chart' }).hover();
  // The button is not released, because the chart's pressed state would end with it.
  await wallet.mouse.down();
}

/** Opens a token and scrolls down to its transfers, where the header shows a small title. */
async function openTokenTransfers(wallet: Page, sandbox: SandboxClient) {
  // Gives the account 20 past activities, enough to scroll through. This is set before unlocking,
  // so that the wallet finds them when it loads the history.
  await sandbox.changeSettings({ pastActivities: { [CROESUS]: 20 } });
  await openToken('KEL')(wallet);
  // Scrolling before the transfers have arrived would stop at the end of a shorter page.
  await wallet.getByText('Yesterday').waitFor();
  await wallet.mouse.wheel(0, 700);
}

async function openLongToken(wallet: Page) {
  await openToken('MARSHGOV')(wallet);
  await wallet.getByText('Contract address').waitFor();
  // A small scroll of 60 pixels, made only after the contract address is there and the content has
  // its full height.
  await wallet.mouse.wheel(0, 60);
}

/**
 * Returns the steps instead of running them, so the list of screens can hold the result. The names
 * are buttons to press after "Manage tokens", in order; without names, it stops at the list
 * itself.
 */
const openTokenChoice =
  (...names: (string | RegExp)[]) =>
  async (wallet: Page) => {
    await openWholeHome(wallet);
    await pressAll('Manage tokens', ...names)(wallet);
  };

/**
 * Works like openTokenChoice, but has to switch to the Collections tab first, because "Manage
 * NFTs" is reached from there.
 */
const openCollectionChoice =
  (...names: (string | RegExp)[]) =>
  async (wallet: Page) => {
    await openWholeHome(wallet);
    await wallet.getByRole('tab', { name: 'Collections' }).click();
    await pressAll('Manage NFTs', ...names)(wallet);
  };

/**
 * The first path returns the list of collections and the second, which contains the chain's number
 * 2020, the NFTs of one collection. A fault on the second leaves the list working, so a test can
 * still press a collection and see only the next screen fail.
 */
const COLLECTIONS = '/manager/proxy/v3/public/portfolio/balance/nft-collections';
const PIECES = '/manager/proxy/v3/public/2020/portfolio/balance/nft-collections';

/** Waits for the images. The wallet requests a missing one three times, with pauses. */
const awaitPictures = (wallet: Page) => wallet.waitForTimeout(5000);

/** Shows the home screen's collections, and presses the buttons that lead on from there. */
async function showCollections(wallet: Page, sandbox: SandboxClient, names: (string | RegExp)[]) {
  // One NFT's image is missing. The browser would log that as an error, so the server returns JSON instead.
  await sandbox.addFault('/images/odd/missing.png', { json: {} });
  // Expects the home screen to be open already. That lets wallets with one network, two networks
  // or a watched address share these steps.
  await wallet.getByRole('tab', { name: 'Collections' }).click();
  await pressAll(...names)(wallet);
  // Without names the steps end at the list of collections, and the long wait for pictures is
  // skipped.
  if (names.length > 0) await awaitPictures(wallet);
}

const openCollections =
  (...names: (string | RegExp)[]) =>
  async (wallet: Page, sandbox: SandboxClient) => {
    await openWholeHome(wallet);
    await showCollections(wallet, sandbox, names);
  };

/** Opens the collections while the server has this fault. */
const openFaultyCollections =
  (path: string, fault: Parameters<SandboxClient['addFault']>[1], ...names: (string | RegExp)[]) =>
  async (wallet: Page, sandbox: SandboxClient) => {
    // Set before the home screen opens, since the wallet may request the collections as soon as it
    // is shown.
    await sandbox.addFault(path, fault);
    await openCollections(...names)(wallet, sandbox);
  };

async function hideCollections(wallet: Page) {
  // The first call has no names, so it returns the steps that open the list of collections and
  // stop there; the second call runs them.
  await openCollectionChoice()(wallet);
  const toggles = wallet.getByRole('switch');
  // all() returns at once with the switches that exist at that moment, so the list must have been
  // drawn before it is called.
  await toggles.first().waitFor();
  // Turns the switches off one after another. Each locator stands for a position in the list, so
  // the rows must keep their order while this runs.
  for (const toggle of await toggles.all()) await toggle.click();
  await press(wallet, 'Back');
  // The message appears only when no collection is left switched on, so it also confirms that each
  // click took effect.
  await wallet.getByText("You've turned off all NFTs").waitFor();
}

const openEthereumCollections =
  (...names: (string | RegExp)[]) =>
  async (wallet: Page, sandbox: SandboxClient) => {
    // Starts from a home screen with two networks, so collections outside chain 2020, such as
    // Signal Flags, can be shown too.
    await openHomeOfTwoNetworks(wallet);
    await showCollections(wallet, sandbox, names);
  };

/**
 * Reaches an NFT in a wallet that has only an address and no keys. It adds the address by hand
 * instead of unlocking a stored phrase, and waits for the view-only notice before it goes on to
 * the collections.
 */
async function openWatchedPiece(wallet: Page, sandbox: SandboxClient) {
  await openWallets('Import Existing Wallet', /^Watch an address/)(wallet);
  await wallet.getByRole('textbox').fill(CROESUS);
  await press(wallet, 'Add');
  await wallet.getByText('This is a view-only wallet').waitFor();
  await showCollections(wallet, sandbox, [/^Odd Birds/, 'Vector']);
}

/** Screens of tokens, collections and NFTs, and of the choice of what the home screen shows. */
export const assetScreens: Screen[] = [
  { name: 'token-details', device: 'pin', phrase: CROESUS_MNEMONIC, open: openToken('MDW') },
  {
    name: 'token-details-touched',
    device: 'pin',
    phrase: CROESUS_MNEMONIC,
    open: openTouchedToken,
  },
  {
    name: 'token-details-unpriced',
    device: 'pin',
    phrase: CROESUS_MNEMONIC,
    open: openToken('EGG'),
  },
  { name: 'token-details-long', device: 'pin', phrase: CROESUS_MNEMONIC, open: openLongToken },
  {
    name: 'token-details-failed',
    device: 'pin',
    expectedErrors: [/status of 503/],
    open: openFailedToken,
  },
  { name: 'token-details-loading', device: 'pin', isLoading: true, open: openLoadingToken },
  {
    name: 'token-details-transfers',
    device: 'pin',
    phrase: CROESUS_MNEMONIC,
    open: openTokenTransfers,
  },
  { name: 'coin-details', device: 'pin', open: openToken('KEL') },
  { name: 'manage-tokens', device: 'pin', phrase: CROESUS_MNEMONIC, open: openTokenChoice() },
  {
    name: 'manage-tokens-failed',
    device: 'pin',
    async open(wallet, sandbox) {
      // An answer that can't be read is a different failure from an error status. It is set before
      // the list opens, so the first request already receives it.
      await sandbox.addFault('/manager/proxy/v3/public/portfolio', { malformed: true });
      await openTokenChoice()(wallet);
    },
  },
  {
    name: 'manage-tokens-edit',
    device: 'pin',
    phrase: CROESUS_MNEMONIC,
    open: openTokenChoice('Edit'),
  },
  {
    name: 'manage-tokens-found',
    device: 'pin',
    async open(wallet) {
      await openTokenChoice()(wallet);
      // The text "ro" isn't part of the symbol RBN, so the result must have been found by
      // something other than its symbol. Waiting for its switch makes sure that the search has
      // finished.
      await wallet.getByTestId('idSearchOrAddToken').fill('ro');
      await wallet.getByRole('switch', { name: 'RBN' }).waitFor();
    },
  },
  {
    name: 'manage-nfts',
    device: 'pin',
    phrase: CROESUS_MNEMONIC,
    open: openCollectionChoice(),
  },
  {
    name: 'manage-nfts-edit',
    device: 'pin',
    phrase: CROESUS_MNEMONIC,
    open: openCollectionChoice('Edit'),
  },
  {
    name: 'manage-nfts-empty',
    device: 'pin',
    phrase: EMPTY_MNEMONIC,
    open: openCollectionChoice(),
  },
  { name: 'collections', device: 'pin', phrase: CROESUS_MNEMONIC, open: openCollections() },
  { name: 'collections-empty', device: 'pin', phrase: EMPTY_MNEMONIC, open: openCollections() },
  { name: 'collections-hidden', device: 'pin', phrase: CROESUS_MNEMONIC, open: hideCollections },
  {
    name: 'collections-networks',
    device: 'pin',
    phrase: CROESUS_MNEMONIC,
    open: openEthereumCollections(),
  },
  {
    name: 'collections-loading',
    device: 'pin',
    phrase: CROESUS_MNEMONIC,
    isLoading: true,
    open: openFaultyCollections(COLLECTIONS, { hold: true }),
  },
  {
    name: 'collections-failed',
    device: 'pin',
    phrase: CROESUS_MNEMONIC,
    open: openFaultyCollections(COLLECTIONS, { malformed: true }),
  },
  {
    name: 'collection',
    device: 'pin',
    phrase: CROESUS_MNEMONIC,
    open: openCollections(/^Odd Birds/),
  },
  {
    name: 'collection-folded',
    device: 'pin',
    phrase: CROESUS_MNEMONIC,
    async open(wallet, sandbox) {
      await openCollections(/^Odd Birds/)(wallet, sandbox);
      // Puts the pointer over the pictures, so that the wheel scrolls the collection and not
      // something else.
      await wallet.getByRole('button', { name: 'Vector' }).hover();
      await wallet.mouse.wheel(0, 240);
      // Scrolling can bring further pictures into view, so the wait is repeated after it.
      await awaitPictures(wallet);
    },
  },
  {
    name: 'collection-loading',
    device: 'pin',
    phrase: CROESUS_MNEMONIC,
    isLoading: true,
    open: openFaultyCollections(PIECES, { hold: true }, /^Odd Birds/),
  },
  {
    name: 'collection-failed',
    device: 'pin',
    phrase: CROESUS_MNEMONIC,
    open: openFaultyCollections(PIECES, { malformed: true }, /^Odd Birds/),
  },
  {
    name: 'nft',
    device: 'pin',
    phrase: CROESUS_MNEMONIC,
    open: openCollections(/^Odd Birds/, 'Vector'),
  },
  {
    name: 'nft-ethereum',
    device: 'pin',
    phrase: CROESUS_MNEMONIC,
    open: openEthereumCollections(/^Signal Flags/, 'Signal Flags #1'),
  },
  {
    name: 'nft-film',
    device: 'pin',
    phrase: CROESUS_MNEMONIC,
    open: openCollections(/^Odd Birds/, 'Film'),
  },
  {
    name: 'nft-missing',
    device: 'pin',
    phrase: CROESUS_MNEMONIC,
    open: openCollections(/^Odd Birds/, 'Missing'),
  },
  {
    name: 'nft-traits',
    device: 'pin',
    phrase: CROESUS_MNEMONIC,
    async open(wallet, sandbox) {
      await openCollections(/^Odd Birds/)(wallet, sandbox);
      // The same approach as for the folded collection, but 600 pixels down, before the traits are
      // opened.
      await wallet.getByRole('button', { name: 'Vector' }).hover();
      await wallet.mouse.wheel(0, 600);
      await pressAll('Traits')(wallet);
      // hover() waits until "Properties" is there and has stopped moving, and also places the
      // pointer over the list that is scrolled next.
      await wallet.getByText('Properties').hover();
      await wallet.mouse.wheel(0, 2000);
    },
  },
  { name: 'nft-watched', device: 'none', open: openWatchedPiece },
  {
    name: 'add-nft-refused',
    device: 'pin',
    async open(wallet) {
      // Alice's address belongs to an account and not to a collection, so the import must be
      // refused. Waiting for the message ensures that the check has finished.
      await openCollectionChoice('Add a collection by its address')(wallet);
      await wallet.getByRole('textbox', { name: 'Address' }).fill(ALICE);
      await wallet.getByRole('textbox', { name: 'Token ID' }).fill('1');
      await press(wallet, 'Import');
      await wallet.getByText('Collection standard not supported').waitFor();
    },
  },
  {
    name: 'add-token-refused',
    device: 'pin',
    // Both fields get values that can't be used: an account's address and a fraction as the number
    // of decimals. The message must appear without the form being submitted.
    async open(wallet) {
      await openTokenChoice()(wallet);
      await wallet.getByTestId('idIconAddCustom').click();
      await wallet.getByRole('textbox', { name: 'Address' }).fill(ALICE);
      await wallet.getByRole('textbox', { name: 'Decimals' }).fill('1.5');
      await wallet.getByText('Token address is invalid').waitFor();
    },
  },
  {
    name: 'add-token',
    device: 'pin',
    // Stops at the empty form, with no address entered.
    async open(wallet) {
      await openTokenChoice()(wallet);
      await wallet.getByTestId('idIconAddCustom').click();
    },
  },
];
