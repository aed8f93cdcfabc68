import type { Page } from '@playwright/test';
import type { SandboxClient } from '../sandbox/client.ts';
import { unlock } from './onScreen.ts';
import { pageUrl, type World } from './startWorld.ts';
import type { DeviceLock, LegacyLock } from './storeWallet.ts';

export interface Screen {
  /** The file name of the screenshot. */
  name: string;
  /** Default: a device on which the wallet has never run. */
  device?: DeviceLock | LegacyLock;
  /** The phrase that the device holds. Default: the sandbox's test phrase. */
  phrase?: string;
  /** Takes the screenshot while the screen waits for a response. */
  isLoading?: true;
  /** Errors that the sandbox causes for this screen. */
  expectedErrors?: RegExp[];
  /** What to do on the device until the screen shows. */
  open?(wallet: Page, sandbox: SandboxClient, world: World): Promise<void>;
}

/** Its addresses hold nothing and have no history. */
export const EMPTY_MNEMONIC =
  'legal winner thank year wave sausage worth useful legal winner thank yellow';

export const press = (wallet: Page, name: string | RegExp) =>
  wallet.getByRole('button', { name, exact: true }).click();

/** Presses these buttons, one after another. */
export const pressAll =
  (...names: (string | RegExp)[]) =>
  async (wallet: Page) => {
    for (const name of names) await press(wallet, name);
  };

/** Opens the home screen with Kestrel Mainnet and Ethereum enabled. */
export async function openHomeOfTwoNetworks(wallet: Page) {
  await wallet.goto(pageUrl('services'));
  await unlock(wallet);
  await wallet.evaluate(() => {
    const { store, updateActiveNetworks } = globalThis.walletServices;
    return store.dispatch(updateActiveNetworks({ activeChainConfigIds: ['2020', '1'] }));
  });
}

/** Opens the home screen, and waits for the button above its list, which appears last. */
export async function openWholeHome(wallet: Page) {
  await unlock(wallet);
  await wallet.getByRole('button', { name: 'Manage tokens' }).click({ trial: true });
}

export const openWallets =
  (...names: (string | RegExp)[]) =>
  async (wallet: Page) => {
    await wallet.getByRole('heading', { name: 'Portfolio' }).waitFor();
    await pressAll(/0x\w{40}/, 'Add & Manage Wallets', ...names)(wallet);
  };
