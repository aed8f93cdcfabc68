import type { Page } from '@playwright/test';
import type { SandboxClient } from '../sandbox/client.ts';
import { openHome, press, type Screen } from './screenSteps.ts';

const openWay = (tab: string, name: string | RegExp) => async (wallet: Page) => {
  await openHome(wallet);
  await press(wallet, 'Deposit');
  await wallet.getByText(tab, { exact: true }).click();
  await press(wallet, name);
  await wallet.getByRole('heading', { name: 'Select Asset' }).waitFor();
  await wallet.waitForTimeout(1500);
};

const openOnRamp = openWay('On-Ramp', 'Continue selecting assets');

const openPurchase = async (wallet: Page) => {
  await openOnRamp(wallet);
  await press(wallet, /^KEL/);
  await wallet.getByText('Limit:').waitFor();
  await wallet.waitForTimeout(1000);
};

const device = 'pin';

/** Ways to bring in the first coins. */
export const buyScreens: Screen[] = [
  { name: 'buy-assets', device, open: openOnRamp },
  { name: 'buy', device, open: openPurchase },
  {
    name: 'buy-too-little',
    device,
    async open(wallet) {
      await openPurchase(wallet);
      await wallet.keyboard.type('01');
      await wallet.getByText('Invalid amount').waitFor();
      await wallet.waitForTimeout(500);
    },
  },
  {
    name: 'buy-nobody-sells',
    device,
    async open(wallet) {
      await openOnRamp(wallet);
      await wallet.getByRole('textbox').fill('Egg');
      await press(wallet, /^EGG|^MDW/);
      await wallet.waitForTimeout(1500);
    },
  },
  {
    name: 'buy-providers',
    device,
    async open(wallet) {
      await openPurchase(wallet);
      await press(wallet, /Fee:/);
      await wallet.waitForTimeout(700);
    },
  },
  {
    name: 'buy-currencies',
    device,
    async open(wallet) {
      await openPurchase(wallet);
      await press(wallet, /^Currency/);
      await wallet.waitForTimeout(700);
    },
  },
  {
    name: 'buy-ramp',
    device,
    async open(wallet) {
      await openPurchase(wallet);
      await press(wallet, 'Next');
      await wallet.waitForTimeout(700);
    },
  },
  { name: 'binance-assets', device, open: openWay('Exchanges', /Binance/) },
  { name: 'coinbase-assets', device, open: openWay('Exchanges', /Coinbase/) },
  {
    name: 'binance-away',
    device,
    expectedErrors: [/503/],
    async open(wallet, sandbox: SandboxClient) {
      await sandbox.addFault('/binance', { status: 503 });
      await openWay('Exchanges', /Binance/)(wallet);
    },
  },
];
