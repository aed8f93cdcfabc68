/*
 * Lists the states of the swap as named screens, with a function for each that brings an unlocked
 * wallet into that state. The openers build on one another: openForm and openQuote do the common
 * steps, and the others add a press, a fault or a halted chain. An opener waits for a text that
 * marks its state where a later step could otherwise come too early. Faults are added after the
 * first quote has loaded, because prepareSwap couldn't finish without one.
 */
import type { Page } from '@playwright/test';
import type { SandboxClient } from '../sandbox/client.ts';
import { button, unlock } from './onScreen.ts';
import { press, type Screen } from './screenSteps.ts';
import {
  amountField,
  openSwap,
  pickToken,
  prepareSwap,
  providerButton,
  startSwap,
} from './swapping.ts';

const openForm = async (wallet: Page) => {
  await unlock(wallet);
  await openSwap(wallet);
};

/**
 * Returns an opener instead of running, so that the list below can hold it with its amount and
 * token filled in. Without a symbol, prepareSwap picks FUSD.
 */
const openQuote = (amount: string, symbol?: string) => async (wallet: Page) => {
  await unlock(wallet);
  await prepareSwap(wallet, amount, symbol);
};

const openAll = async (wallet: Page) => {
  await openQuote('10')(wallet);
  await press(wallet, 'More details');
};

async function openUnroutable(wallet: Page) {
  await unlock(wallet);
  await openSwap(wallet);
  await press(wallet, 'Select receive');
  await pickToken(wallet, 'RBN');
  // Uses single steps instead of prepareSwap, which would wait in vain for an enabled button when
  // there is no route.
  await amountField(wallet, 'From').fill('5');
  await wallet.getByText('Route not found').waitFor();
}

async function openSlow(wallet: Page, sandbox: SandboxClient) {
  await openQuote('10')(wallet);
  // The quote for 10 is already there, so the hold catches the request for 20 and the form keeps
  // loading.
  await sandbox.addFault('/manager/proxy/v3/public/swap/quotes', { hold: true });
  await amountField(wallet, 'From').fill('20');
}

/** Starts a swap that stays pending, since the chain mines nothing. */
async function openSwapping(wallet: Page, sandbox: SandboxClient) {
  await openQuote('10')(wallet);
  // Mining stops before the swap starts, or the transaction could be confirmed at once.
  await sandbox.rpc(2020, 'evm_setAutomine', false);
  await startSwap(wallet);
  await wallet.getByText('Swapping', { exact: true }).waitFor();
}

async function openSwapped(wallet: Page) {
  await openQuote('10')(wallet);
  await startSwap(wallet);
  await wallet.getByText('Swapped', { exact: true }).waitFor();
}

async function openFailed(wallet: Page, sandbox: SandboxClient) {
  await openQuote('10')(wallet);
  // Just the gas estimate fails, so the form keeps its quote while the swap itself ends in an
  // error.
  await sandbox.addFault('/chains/2020/', { rpcMethod: 'eth_estimateGas', status: 503 });
  await startSwap(wallet);
  await wallet.getByText('Swap failed').waitFor();
}

/**
 * The name is both the side to choose for and the heading of the list. The selling side already
 * holds KEL, so its button is found by that token.
 */
const openPicker = (name: string) => async (wallet: Page) => {
  await openForm(wallet);
  if (name === 'From') await wallet.getByRole('button', { name: /^KEL .* KEL$/ }).click();
  else await press(wallet, 'Select receive');
  await wallet.getByRole('heading', { name, exact: true }).waitFor();
};

const device = 'pin';

/** The swap in each of its states. */
export const swapScreens: Screen[] = [
  { name: 'swap', device, open: openForm },
  { name: 'swap-quote', device, open: openQuote('10') },
  { name: 'swap-details', device, open: openAll },
  { name: 'swap-high-impact', device, open: openQuote('1000', 'MDW') },
  {
    name: 'swap-too-much',
    device,
    open: async wallet => {
      await openQuote('10')(wallet);
      await amountField(wallet, 'From').fill('123456789');
      // The button's label changes from "Swap now" when the amount exceeds the balance, which
      // marks the state as reached.
      await button(wallet, 'Insufficient balance').waitFor();
    },
  },
  { name: 'swap-no-route', device, expectedErrors: [/404/], open: openUnroutable },
  { name: 'swap-quoting', device, isLoading: true, open: openSlow },
  { name: 'swap-wrap', device, open: openQuote('10', 'WKEL') },
  { name: 'swap-swapping', device, isLoading: true, open: openSwapping },
  { name: 'swap-swapped', device, open: openSwapped },
  { name: 'swap-failed', device, expectedErrors: [/503/], open: openFailed },
  { name: 'swap-sell', device, open: openPicker('From') },
  { name: 'swap-receive', device, open: openPicker('Receive') },
  {
    name: 'swap-slippage',
    device,
    open: async wallet => {
      await openQuote('10')(wallet);
      // Found by its default value, so this relies on an account whose slippage hasn't been
      // changed.
      await press(wallet, '0.5%');
    },
  },
  {
    name: 'swap-fees',
    device,
    open: async wallet => {
      await openQuote('1000')(wallet);
      await press(wallet, 'Sluice Fee');
    },
  },
  {
    name: 'swap-network-fee',
    device,
    open: async wallet => {
      await openQuote('10')(wallet);
      await press(wallet, 'Est. Network fee');
    },
  },
  {
    name: 'swap-providers',
    device,
    open: async wallet => {
      // The provider's button is among the details, so they have to be open first.
      await openAll(wallet);
      await providerButton(wallet).click();
      await wallet.getByText('These are all the quotes').waitFor();
    },
  },
];
