/*
 * Lists the screens of the wallet's own web pages, each with a recipe that takes a wallet at its
 * home screen to that state. Every recipe goes through `follow`, which opens a page by a link with
 * the app's own scheme; some then press on within the page or in the little browser above it. The
 * recipes share no state, so each can run alone and in any order.
 */
import type { Page } from '@playwright/test';
import { followLink, home, ownPage } from './onScreen.ts';
import { press, type Screen } from './screenSteps.ts';

/**
 * Takes the path first and the wallet later, so that `follow('kestrel-bounties/3')` can itself
 * serve as an `open` function. The link is followed only once the home screen is there, and the
 * heading shows that the page has rendered its content.
 */
const follow = (path: string) => async (wallet: Page) => {
  await home(wallet).waitFor();
  await followLink(wallet, `ravuvedazavar://${path}`);
  await ownPage(wallet).getByRole('heading').waitFor();
  await wallet.waitForTimeout(1000);
};

/** Opens a page over the discovery center. */
async function openLittleBrowser(wallet: Page) {
  await follow('discovery')(wallet);
  await ownPage(wallet).getByRole('link', { name: 'Garden Exchange' }).click();
  await wallet.getByRole('dialog').getByRole('heading', { name: 'Garden Exchange' }).waitFor();
  // The lock comes once the address rests.
  await wallet.waitForTimeout(1500);
}

/** The maker's own pages, and the little browser that their links open. */
export const ownPageScreens: Screen[] = [
  { name: 'discovery', device: 'none', isLoading: true, open: follow('discovery') },
  {
    name: 'discovery-product',
    device: 'none',
    isLoading: true,
    open: follow('views/discovery/products/garden'),
  },
  {
    name: 'discovery-list',
    device: 'none',
    isLoading: true,
    open: follow('views/discovery/widgets/7'),
  },
  { name: 'quests', device: 'none', isLoading: true, open: follow('kestrel-bounties') },
  {
    name: 'quests-rewards',
    device: 'none',
    isLoading: true,
    async open(wallet) {
      await follow('kestrel-bounties')(wallet);
      await press(wallet, 'Rewards');
      await wallet.waitForTimeout(1000);
    },
  },
  { name: 'quest', device: 'none', isLoading: true, open: follow('kestrel-bounties/3') },
  { name: 'little-browser', device: 'none', isLoading: true, open: openLittleBrowser },
  {
    name: 'little-browser-menu',
    device: 'none',
    isLoading: true,
    async open(wallet) {
      await openLittleBrowser(wallet);
      await press(wallet, 'Page options');
      await wallet.waitForTimeout(500);
    },
  },
  {
    name: 'little-browser-minimised',
    device: 'none',
    isLoading: true,
    async open(wallet) {
      await openLittleBrowser(wallet);
      await press(wallet, 'Minimize');
      // Minimising keeps the dialog and hides only the iframe in it, so waiting for the dialog to
      // disappear would time out.
      await wallet.getByRole('dialog').locator('iframe').waitFor({ state: 'hidden' });
    },
  },
];
