/*
 * Builds the list of named screens, each with a function that takes a page to one state of the
 * wallet's account flows. The openers form chains: the password change starts from the shown
 * password, which starts from the account page, which starts from a wallet created by email. A
 * change to an early step therefore affects the screens built on it. No state is shared between
 * the openers except the page, and each one starts its flow from the beginning. At the end, all
 * entries get the same `expectedErrors`.
 */
import type { Page } from '@playwright/test';
import {
  createByEmail,
  EMAIL,
  openLogin,
  openRegistration,
  PASSWORD,
  setPassword,
  signIn,
  signInPage,
} from './byEmail.ts';
import { choosePin, restartWith, typePin } from './onScreen.ts';
import { openWallets, press, type Screen } from './screenSteps.ts';

// The service responds with 404, since a new user has neither a wallet nor a backup.
const expectedErrors = [/status of 404 .*\/ziveder\//];

/**
 * No wallet is created beforehand, unlike in `openPassword`, so the sign-in leads to a new
 * password instead of asking for an existing one. Stops at the untouched form, which callers then
 * fill in.
 */
async function openNewPassword(wallet: Page) {
  await openRegistration(wallet);
  await signIn(wallet);
  await wallet.getByRole('heading', { name: 'Create recovery password' }).waitFor();
}

/** Creates a wallet, resets the device, and signs in to the same account. */
async function openPassword(wallet: Page) {
  await createByEmail(wallet);
  // The account outlives the reset of the device, so the next sign-in asks for the password chosen
  // before.
  await restartWith(wallet, null);
  await openLogin(wallet);
  await signIn(wallet);
  await wallet.getByRole('textbox', { name: 'Recovery password' }).waitFor();
}

/**
 * Signs in with an address of its own instead of the default one. The password and the PIN are
 * still accepted, and the missing backup is reported only afterwards.
 */
async function openBackupFailed(wallet: Page) {
  await openRegistration(wallet);
  await signIn(wallet, 'tester@backup-fails.example');
  await setPassword(wallet, 'No-Backup-1');
  await choosePin(wallet);
  await wallet.getByText('not yet backed up').waitFor();
}

async function openAccount(wallet: Page) {
  await createByEmail(wallet);
  await openWallets()(wallet);
  // Waits until the sheet and the home screen have gone, since they name the account, too.
  await wallet.getByRole('dialog').waitFor({ state: 'detached' });
  await wallet.getByRole('heading', { name: 'Portfolio' }).waitFor({ state: 'hidden' });
  // Hidden elements may have the same name, and Playwright refuses to click if a locator matches
  // more than one element.
  await wallet.getByRole('button', { name: EMAIL }).filter({ visible: true }).click();
}

async function openShownPassword(wallet: Page) {
  await openAccount(wallet);
  await press(wallet, 'Secret Recovery Password');
  await typePin(wallet);
  await press(wallet, 'Show password');
}

/**
 * The number of texts decides how far the change goes. With two, the first is filled in, "Next" is
 * pressed and the second is filled in. "Next" isn't pressed after the last text, so the screen
 * shows it still unsubmitted. There are names for three texts at most.
 */
const openChange =
  (...typed: string[]) =>
  async (wallet: Page) => {
    await openShownPassword(wallet);
    await press(wallet, 'Change Password');
    await press(wallet, 'Yes');
    const names = ['Enter current password', 'Enter new password', 'Re-enter new password'];
    for (const [index, text] of typed.entries()) {
      if (index > 0) await press(wallet, 'Next');
      // Without `exact`, "Enter new password" would also match "Re-enter new password", because
      // Playwright looks for a part of the name and ignores case.
      await wallet.getByRole('textbox', { name: names[index], exact: true }).fill(text);
    }
  };

async function openDeletion(wallet: Page) {
  await openAccount(wallet);
  await press(wallet, 'Delete this account');
  await press(wallet, 'I understand');
}

/** Screens for creating and opening a Ziveder wallet, and for managing its account. */
export const zivederScreens: Screen[] = [
  {
    name: 'ziveder-sign-in',
    async open(wallet: Page) {
      await openRegistration(wallet);
      await signInPage(wallet).getByRole('heading').waitFor();
    },
  },
  { name: 'ziveder-new-password', open: openNewPassword },
  {
    name: 'ziveder-new-password-typed',
    async open(wallet: Page) {
      await openNewPassword(wallet);
      // "Password" needs `exact`, since it is also a part of "Confirm password".
      await wallet.getByRole('textbox', { name: 'Password', exact: true }).fill(PASSWORD);
      await wallet.getByRole('textbox', { name: 'Confirm password' }).fill('Heron');
      // Shows the form as it is once the user has left the field.
      await wallet.getByRole('textbox', { name: 'Confirm password' }).blur();
    },
  },
  { name: 'ziveder-password', open: openPassword },
  {
    name: 'ziveder-password-wrong',
    async open(wallet: Page) {
      await openPassword(wallet);
      await wallet.getByRole('textbox', { name: 'Recovery password' }).fill('wrong one');
      await press(wallet, 'Continue');
      await wallet.getByText('Wrong password').waitFor();
    },
  },
  {
    name: 'ziveder-password-forgotten',
    async open(wallet: Page) {
      await openPassword(wallet);
      await press(wallet, 'Forgot password?');
    },
  },
  { name: 'ziveder-not-backed-up', open: openBackupFailed },
  {
    name: 'ziveder-completed',
    async open(wallet: Page) {
      await openNewPassword(wallet);
      await setPassword(wallet);
      await choosePin(wallet);
      await wallet.getByText('Save recovery password?').waitFor();
    },
  },
  { name: 'ziveder-account', open: openAccount },
  { name: 'ziveder-password-shown', open: openShownPassword },
  { name: 'ziveder-change-1', open: openChange('') },
  { name: 'ziveder-change-2', open: openChange(PASSWORD, 'P@ssw0rd') },
  { name: 'ziveder-change-3', open: openChange(PASSWORD, 'Otters-4-breakfast', 'Otters-5') },
  { name: 'ziveder-delete', open: openDeletion },
  {
    name: 'ziveder-delete-sign',
    async open(wallet: Page) {
      await openDeletion(wallet);
      // Enter takes the place of the swipe. The second press needs the button's new name, so it
      // waits until the first one has taken effect.
      await wallet.getByRole('button', { name: 'Swipe to Delete' }).press('Enter');
      await wallet.getByRole('button', { name: 'Press again to confirm' }).press('Enter');
    },
  },
].map(screen => ({ ...screen, expectedErrors }));
