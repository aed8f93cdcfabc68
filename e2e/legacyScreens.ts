/*
 * Lists the screens that a user with an older install can meet, each with a device and an `open`
 * function that drives the wallet there. The functions build on `openUnlock`, which leaves the
 * greeting. Those that need a damaged install change `localStorage` first, because the move reads
 * it after the unlock.
 */
import type { Page } from '@playwright/test';
import { button, typePin } from './onScreen.ts';
import { press, pressAll, type Screen } from './screenSteps.ts';

const openUnlock = pressAll('Continue');

/**
 * Takes the PINs first and returns an `open` function, which enters them in order and waits for
 * the refusal after each.
 */
const refuse =
  (...pins: string[]) =>
  async (wallet: Page) => {
    await openUnlock(wallet);
    for (const pin of pins) {
      await typePin(wallet, pin);
      await wallet.getByText('Try again').waitFor();
    }
  };

/** Screens for users who still have the wallets of an older install. */
export const legacyScreens: Screen[] = [
  {
    name: 'legacy-greeting',
    device: 'legacyPin',
    open: wallet => button(wallet, 'Continue').waitFor(),
  },
  { name: 'legacy-pin', device: 'legacyPin', open: openUnlock },
  { name: 'legacy-pin-wrong', device: 'legacyPin', open: refuse('999999') },
  {
    name: 'legacy-biometrics',
    device: 'legacyBiometrics',
    async open(wallet) {
      await openUnlock(wallet);
      await press(wallet, 'Cancel');
    },
  },
  {
    name: 'legacy-not-moved',
    device: 'legacyBiometrics',
    async open(wallet) {
      await wallet.evaluate(() => localStorage.removeItem('credential:vault_key'));
      await openUnlock(wallet);
      await press(wallet, 'Cancel');
      await typePin(wallet);
      await wallet.getByText('Try again').waitFor();
    },
  },
  {
    name: 'legacy-leave',
    device: 'legacyPin',
    async open(wallet) {
      // With this entry gone, a single attempt with the PIN is enough to bring up the button
      // pressed below.
      await wallet.evaluate(() => localStorage.removeItem('credential:vault_key'));
      await openUnlock(wallet);
      await typePin(wallet);
      await press(wallet, "Can't open your wallets?");
    },
  },
  {
    name: 'legacy-unreadable',
    device: 'legacyPin',
    async open(wallet) {
      // An empty object is valid JSON without any fields, so the item exists but yields no wallet.
      await wallet.evaluate(() => localStorage.setItem('item:account_key', '{}'));
      await openUnlock(wallet);
      await typePin(wallet);
      await wallet.getByText("Some wallets couldn't be moved").waitFor();
    },
  },
];
