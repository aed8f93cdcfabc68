/*
 * Tests cloud backups from end to end in two flows, built from the shared steps for the password,
 * the PIN and the Google account. The first flow backs up a wallet, restores it in a second
 * browser context, deletes the backup and replaces it with one under another password. The second
 * lets the sandbox's Drive refuse one upload after another and submits the same form again each
 * time. A table pairs each cause of a refusal with the text that the user has to see.
 */
import type { Page } from '@playwright/test';
import type { Fault } from '../sandbox/http/Faults.ts';
import {
  BACKUP_PASSWORD,
  chooseAccount,
  enterNewPassword,
  enterPassword,
  openBackups,
  openPhrase,
  passwordField,
  submitNewPassword,
} from './cloudBackups.ts';
import { expect, test } from './fixtures.ts';
import { button, choosePin, home, pullUntil, typePin, viewWallet } from './onScreen.ts';
import { reach } from './reach.ts';

const NEW_PASSWORD = 'Curlews on 3 sands';

test.use({
  device: 'pin',
  // Requests that the sandbox rejects or doesn't respond to.
  expectedErrors: [/\/google\//],
});

const NOT_WRITTEN = 'Unable to write data to your Google Drive. Please try again!';

/** Google's response when the Drive is full. */
const FULL = { error: { code: 403, errors: [{ reason: 'storageQuotaExceeded' }] } };

/**
 * An entry without `account` uses the default of `chooseAccount`, and one without `fault` leaves
 * the upload path alone, so the refusal depends on the account. Two entries answer with 403: only
 * the one that carries Google's reason for a full Drive may show the text about making room.
 */
const refusals: { account?: string; fault?: Omit<Fault, 'path'>; text: string }[] = [
  {
    account: 'ann@example.com, Drive unticked',
    text: 'Please try again, and tick the box for Google Drive when Google asks.',
  },
  {
    fault: { status: 403, json: FULL },
    text: 'Your Google Drive is full. Please make room first.',
  },
  { fault: { status: 403 }, text: NOT_WRITTEN },
  { fault: { drop: 'answer' }, text: NOT_WRITTEN },
];

/**
 * The pattern asks for the date text as well as the address, so a button that shows only the
 * address doesn't match.
 */
const row = (wallet: Page) => wallet.getByRole('button', { name: /^0xf39F.*Added on/ });

/**
 * Starts on the recovery phrase screen, so `openPhrase` comes first. Without a password,
 * `undefined` reaches `enterNewPassword`, whose default `BACKUP_PASSWORD` then applies.
 */
async function backUp(wallet: Page, password?: string) {
  await button(wallet, 'Backup now').click();
  await enterNewPassword(wallet, password);
  await chooseAccount(wallet);
  await expect(wallet.getByText('Backed up successfully')).toBeVisible();
  await expect(home(wallet)).toBeVisible();
}

test('a wallet can be restored from its cloud backup on a new phone, and the backup can be replaced', async ({
  wallet,
  browser,
}) => {
  await typePin(wallet);
  await openPhrase(wallet);
  await expect(wallet.getByText('Not backed up')).toBeVisible();
  await backUp(wallet);

  // A new context shares no storage with the first one, so the wallet can reach this phone only
  // through the cloud.
  const phone = await (await browser.newContext()).newPage();
  await phone.goto('/');
  await openBackups(phone);
  await button(phone, 'Cancel').click();
  // A cancelled sign-in says nothing about the Drive, so the message for an empty one must not
  // appear yet. It belongs to the next step, where Bob's account has no backup.
  await expect(phone.getByText('Nothing to Restore')).toBeHidden();
  await button(phone, 'Try again').click();
  await chooseAccount(phone, 'bob@example.com');
  await expect(phone.getByText('Nothing to Restore')).toBeVisible();
  await button(phone, 'Try again').click();
  await chooseAccount(phone);
  await row(phone).hover();
  const cancel = button(phone, 'Cancel');
  await pullUntil(phone, limit => expect(cancel).toBeVisible(limit));
  await cancel.click();
  await row(phone).click();
  // Pulling the list has signed the user out, and the new sign-in was cancelled. So the wallet asks for the Google
  // account again.
  await enterPassword(phone, NEW_PASSWORD);
  await chooseAccount(phone);
  // The backup was made with `BACKUP_PASSWORD`, so `NEW_PASSWORD` is still the wrong one here.
  // Near the end of the test, the two have changed roles.
  await expect(phone.getByText('Wrong password')).toBeVisible();
  await expect(passwordField(phone)).toBeFocused();
  // Spaces around the right password must not spoil it. No account is chosen this time, since the
  // sign-in from the failed attempt still holds.
  await enterPassword(phone, ` ${BACKUP_PASSWORD} `);
  await choosePin(phone);
  await viewWallet(phone);
  await expect(phone.getByRole('button', { name: /0xf39F/i }).first()).toBeVisible();

  await openPhrase(phone);
  await expect(phone.getByText('Backed up', { exact: true })).toBeVisible();
  await button(phone, 'Delete Cloud backup').click();
  await button(phone, 'Yes, delete now').click();
  await typePin(phone);
  await chooseAccount(phone);
  await expect(phone.getByText('Backup deleted successfully')).toBeVisible();
  await expect(phone.getByText('Not backed up')).toBeVisible();
  // The other password makes the new backup distinguishable from the deleted one: if the old file
  // were still in use, `BACKUP_PASSWORD` would open it below.
  await backUp(phone, NEW_PASSWORD);

  const navigation = await reach(phone, 'navigation');
  await navigation.evaluate(main => main.navigate('ManageWallet', {}));
  await button(phone, 'Import Existing Wallet').click();
  await phone.getByRole('button', { name: 'Restore from Cloud Backup' }).click();
  await chooseAccount(phone);
  await row(phone).click();
  await enterPassword(phone, BACKUP_PASSWORD);
  await expect(phone.getByText('Wrong password')).toBeVisible();
  await enterPassword(phone, NEW_PASSWORD);
  // This phone already has the wallet, so the message is the sign that the password was accepted
  // and the backup was read.
  await expect(phone.getByText('This wallet already existed')).toBeVisible();
});

test('a backup that Google Drive refuses can be retried with the same password', async ({
  wallet,
  sandbox,
}) => {
  const success = wallet.getByText('Backed up successfully');
  await typePin(wallet);
  await openPhrase(wallet);
  await button(wallet, 'Backup now').click();
  await enterNewPassword(wallet);
  await button(wallet, 'Cancel').click();
  // Cancelling at the account prompt must leave the form as it was, ready for another try and
  // without an error. The loop below depends on that.
  await expect(button(wallet, 'Next')).toBeEnabled();
  await expect(wallet.getByText(/went wrong|Unable/)).toBeHidden();

  for (const { account, fault, text } of refusals) {
    // Removes the fault of the previous round, so that each refusal has only its own cause.
    await sandbox.clearFaults();
    if (fault) await sandbox.addFault('/google/upload', fault);
    // Presses `Next` and gives the PIN, but types no password. A form that lost its password after
    // a refusal would therefore fail here.
    await submitNewPassword(wallet);
    await chooseAccount(wallet, account);
    const refusal = wallet.getByText(text);
    await expect(refusal).toBeVisible();
    // A click dismisses the message. The last two entries expect the same text, so a message left
    // over from one round could pass for that of the next.
    await refusal.click();
    await expect(refusal).toBeHidden();
  }
  // An expired token is renewed without an error.
  await sandbox.clearFaults();
  // With `times: 1` only one request gets the 401, and the repeated upload can succeed.
  await sandbox.addFault('/google/upload', { status: 401, times: 1 });
  await submitNewPassword(wallet);
  await chooseAccount(wallet);
  await expect(success).toBeVisible();
  await expect(home(wallet)).toBeVisible();

  // While the cloud can't be reached, the wallet shows the state that this device has stored.
  await sandbox.addFault('/google', { status: 503 });
  await openPhrase(wallet);
  await expect(wallet.getByText('Backed up', { exact: true })).toBeVisible();
});
