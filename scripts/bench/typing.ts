import type { Browser, Page } from '@playwright/test';
import { rememberSites } from '../../e2e/browserScreens.ts';
import { pageUrl, WALLET_URL } from '../../e2e/startWorld.ts';
import { BOB } from '../../sandbox/chains/worldMap.ts';
import type { Comparison } from './Comparison.ts';
import { countDrawnComponents, openCountingPage, waitForRest } from './countDrawnComponents.ts';
import { openFullHome, openHome } from './holdings.ts';
import { makeDevice } from './makeDevice.ts';

const inField: Comparison = compareTyping('letter of a seed phrase', {
  path: ['Close', 'Add existing wallet', /^Import wallet/],
  text: 'test ',
  focus: page => page.getByRole('textbox').click(),
});

const onKeypad: Comparison = compareTyping('digit of a new PIN', {
  path: ['Close', 'Create new wallet', 'Create with Seed Phrase', 'Use PIN code instead'],
  text: '12345',
});

const onAmountPad: Comparison = compareTyping('digit of an amount to send', {
  open: openHome,
  path: ['Send', /^Kestrel/, 'Enter amount'],
  fill: page => page.getByRole('textbox').fill(BOB),
  text: '12345',
  // Lower than usual: opening this screen renders much more than the keypad and the amount.
  limit: 0.08,
});

const overTokens: Comparison = compareTyping('letter of a search among 1,000 tokens', {
  open: browser => openFullHome(browser, 1_000),
  path: ['Manage tokens'],
  // The 1,000 custom tokens have this name, so all of them match after each letter.
  text: 'unknown token',
  focus: page => page.getByRole('textbox').click(),
  limit: 0.15,
});

const inAddressBar: Comparison = compareTyping('letter in the address bar', {
  open: openWithSites,
  path: ['Browser'],
  text: 'some words',
  async focus(page) {
    await page.getByRole('textbox').click();
    await page.getByRole('heading', { name: 'Top DApps' }).waitFor({ state: 'hidden' });
  },
  limit: 0.05,
});

interface Typing {
  /** Opens the wallet. By default, the device has no wallet yet. */
  open?(browser: Browser): Promise<Page>;
  /** The buttons that lead to the screen. */
  path: (string | RegExp)[];
  /** Fills in what the last button needs. */
  fill?(page: Page): Promise<void>;
  text: string;
  focus?(page: Page): Promise<void>;
  limit?: number;
}

/** Checks that typing renders only the field, not the whole screen. */
function compareTyping(
  piece: string,
  { open = openNewWallet, path, fill, text, focus, limit = 0.25 }: Typing,
): Comparison {
  return {
    measured: `Components drawn by each ${piece}`,
    reference: 'by opening its screen',
    limit,
    unit: 'times',
    measure: async browser => {
      const page = await open(browser);
      const press = (name?: string | RegExp) =>
        page.getByRole('button', { name, exact: true }).or(page.getByRole('tab', { name })).click();
      for (const name of path.slice(0, -1)) await press(name);
      await fill?.(page);
      const reference = await countDrawnComponents(page, () => press(path.at(-1)));
      await focus?.(page);
      const drawn = await countDrawnComponents(page, () => page.keyboard.type(text, { delay: 50 }));
      await page.close();
      return { measured: drawn / text.length, reference };
    },
  };
}

async function openNewWallet(browser: Browser): Promise<Page> {
  const page = await openCountingPage(browser);
  await page.goto(WALLET_URL);
  return page;
}

/** Opens a wallet with as many bookmarks and visits as it stores. */
async function openWithSites(browser: Browser): Promise<Page> {
  const device = await makeDevice(browser, { isLocked: false });
  const page = await openCountingPage(browser, device);
  await page.goto(pageUrl('services'));
  await rememberSites(page, 50);
  await waitForRest(page);
  return page;
}

export const comparison = [inField, onKeypad, onAmountPad, overTokens, inAddressBar];
