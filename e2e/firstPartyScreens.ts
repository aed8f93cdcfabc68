/*
 * Each entry pairs a name and a device with a function that brings the wallet to one screen.
 * Openers build on each other: `follow` enters through a deep link, `openLittleBrowser` continues
 * from the discovery page, and some entries add one more press. An opener resolves only after
 * something on its screen has appeared or a press has been made.
 */
import type { Page } from '@playwright/test';
import { firstPartyPage, followLink, home, waitUntilStill } from './onScreen.ts';
import { press, type Screen } from './screenSteps.ts';

const follow = (path: string) => async (wallet: Page) => {
  await home(wallet).waitFor();
  await followLink(wallet, `ravuvedazavar://${path}`);
  await firstPartyPage(wallet).getByRole('heading').waitFor();
};

/** Opens a page over the discovery center. */
async function openLittleBrowser(wallet: Page) {
  await follow('discovery')(wallet);
  await waitUntilStill(firstPartyPage(wallet));
  await firstPartyPage(wallet).getByRole('link', { name: 'Garden Exchange' }).click();
  await wallet.getByRole('dialog').getByRole('heading', { name: 'Garden Exchange' }).waitFor();
  // The padlock appears once the URL has stopped changing.
  await wallet.waitForTimeout(1500);
}

/** Screens of first-party pages, and of the little browser that opens their links. */
export const firstPartyScreens: Screen[] = [
  { name: 'discovery', device: 'none', open: follow('discovery') },
  {
    name: 'discovery-product',
    device: 'none',
    open: follow('views/discovery/products/garden'),
  },
  {
    name: 'discovery-list',
    device: 'none',
    open: follow('views/discovery/widgets/7'),
  },
  { name: 'quests', device: 'none', open: follow('kestrel-bounties') },
  {
    name: 'quests-rewards',
    device: 'none',
    async open(wallet) {
      await follow('kestrel-bounties')(wallet);
      await press(wallet, 'Rewards');
    },
  },
  { name: 'quest', device: 'none', open: follow('kestrel-bounties/3') },
  { name: 'little-browser', device: 'none', open: openLittleBrowser },
  {
    name: 'little-browser-menu',
    device: 'none',
    async open(wallet) {
      await openLittleBrowser(wallet);
      await press(wallet, 'Page options');
    },
  },
  {
    name: 'little-browser-minimised',
    device: 'none',
    // The press alone doesn't finish this state: the frame has to be hidden before the screen
    // counts as open.
    async open(wallet) {
      await openLittleBrowser(wallet);
      await press(wallet, 'Minimize');
      await wallet.getByRole('dialog').locator('iframe').waitFor({ state: 'hidden' });
    },
  },
];
