import type { Page } from '@playwright/test';
import type { SandboxClient } from '../sandbox/client.ts';
import { unlock } from './onScreen.ts';
import { pageUrl, type World } from './startWorld.ts';
import type { DeviceLock, LegacyLock } from './storeWallet.ts';

export interface Screen {
  /** The picture's file name. */
  name: string;
  /** One that has never seen the wallet, when left out. */
  device?: DeviceLock | LegacyLock;
  /** What the device holds; the sandbox's test phrase, when left out. */
  phrase?: string;
  /** It is pictured while it waits for an answer. */
  isLoading?: true;
  /** Those that its server causes. */
  expectedErrors?: RegExp[];
  /** What to do on the device until the screen shows. */
  open?(wallet: Page, sandbox: SandboxClient, world: World): Promise<void>;
}

/** Nobody has sent anything to its addresses. */
export const EMPTY_MNEMONIC =
  'legal winner thank year wave sausage worth useful legal winner thank yellow';

export const press = (wallet: Page, name: string | RegExp) =>
  wallet.getByRole('button', { name, exact: true }).click();

/** Presses one button after another, the first on the introduction. */
export const pressAll =
  (...names: (string | RegExp)[]) =>
  async (wallet: Page) => {
    for (const name of names) await press(wallet, name);
  };

/** Kestrel Mainnet and Ethereum. */
export async function openHomeOfTwoNetworks(wallet: Page) {
  await wallet.goto(pageUrl('services'));
  await unlock(wallet);
  await wallet.evaluate(() => {
    const { store, updateActiveNetworks } = globalThis.walletServices;
    return store.dispatch(updateActiveNetworks({ activeChainConfigIds: ['2020', '1'] }));
  });
}

/** The button over its list comes last. */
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
