/*
 * Brings the wallet to each state of its purchase and exchange-deposit screens, and lists these
 * states as `Screen` entries. The openers build on each other: a factory makes the path from the
 * start to the asset list, the purchase opener picks the KEL row there, and the large purchase
 * adds an amount. Entries take one of these openers as it is or add their own last steps. The
 * waits at the end of the shared openers let the next step act on a screen that has already
 * arrived.
 */
import type { Page } from '@playwright/test';
import type { SandboxClient } from '../sandbox/client.ts';
import { typeKeys, unlock } from './onScreen.ts';
import { EMPTY_MNEMONIC, openHomeOfTwoNetworks, press, type Screen } from './screenSteps.ts';

/**
 * Returns an opener instead of running the steps, so that an entry in the list can hold the result
 * as its `open`. The start is a parameter because one screen needs another home than the one
 * `unlock` leads to.
 */
const openDepositMethod =
  (tab: string, name: string | RegExp, open = unlock) =>
  async (wallet: Page) => {
    await open(wallet);
    await press(wallet, 'Deposit');
    await wallet.getByText(tab, { exact: true }).click();
    await press(wallet, name);
    await wallet.getByRole('heading', { name: 'Select Asset' }).waitFor();
  };

const openOnRamp = openDepositMethod('On-Ramp', 'Continue selecting assets');

const openPurchase = async (wallet: Page) => {
  await openOnRamp(wallet);
  await press(wallet, /^KEL/);
  await wallet.getByText('Limit:').waitFor();
};

/** Enters an amount that several providers have offers for. */
const openLargePurchase = async (wallet: Page) => {
  await openPurchase(wallet);
  await typeKeys(wallet, '100');
  // The fee button has to be there and enabled before this returns, since `buy-providers` presses
  // it next.
  await wallet.getByRole('button', { name: /Fee:/, disabled: false }).waitFor();
};

const device = 'pin';

/** Screens for buying coins and for transferring them from an exchange. */
export const buyScreens: Screen[] = [
  { name: 'buy-assets', device, open: openOnRamp },
  { name: 'buy-first-coins', device, phrase: EMPTY_MNEMONIC, open: openOnRamp },
  { name: 'buy', device, open: openLargePurchase },
  {
    name: 'buy-too-little',
    device,
    async open(wallet) {
      await openPurchase(wallet);
      await typeKeys(wallet, '1');
      await wallet.getByText('Invalid amount').waitFor();
    },
  },
  {
    name: 'buy-nobody-sells',
    device,
    async open(wallet) {
      // `openOnRamp` is bound to `unlock`, so this case builds its own opener that starts from a
      // home of two networks.
      await openDepositMethod(
        'On-Ramp',
        'Continue selecting assets',
        openHomeOfTwoNetworks,
      )(wallet);
      await press(wallet, /^ETH/);
      await wallet.getByText('Sorry, there’s no provider available').waitFor();
    },
  },
  {
    name: 'buy-providers',
    device,
    async open(wallet) {
      await openLargePurchase(wallet);
      await press(wallet, /Fee:/);
    },
  },
  {
    name: 'buy-currencies',
    device,
    async open(wallet) {
      await openPurchase(wallet);
      await press(wallet, /^Currency/);
    },
  },
  {
    name: 'buy-large-numbers',
    device,
    async open(wallet) {
      await openPurchase(wallet);
      await press(wallet, /^Currency/);
      await press(wallet, 'VND');
      // The digits wait for the dong sign, so that they are entered after the currency has
      // changed. The amount then becomes 76,000,000.
      await wallet.getByText('₫').waitFor();
      for (const key of '76000000') await press(wallet, key);
      await wallet.getByText('Transak').waitFor();
    },
  },
  {
    name: 'buy-ramp',
    device,
    async open(wallet) {
      await openPurchase(wallet);
      await press(wallet, 'Next');
    },
  },
  { name: 'binance-assets', device, open: openDepositMethod('Exchanges', /Binance/) },
  { name: 'coinbase-assets', device, open: openDepositMethod('Exchanges', /Coinbase/) },
  {
    name: 'binance-away',
    device,
    expectedErrors: [/503/],
    async open(wallet, sandbox: SandboxClient) {
      // The fault is set before the wallet opens, so even its first request to this path gets the
      // 503.
      await sandbox.addFault('/binance', { status: 503 });
      await openDepositMethod('Exchanges', /Binance/)(wallet);
    },
  },
];
