/*
 * Tests wallets that are created by an e-mail sign-in and backed up under a recovery password.
 * They follow such a wallet through its life: creation, payment, opening on other devices, change
 * of password, renewed sign-in, deletion and sign-out. Other devices are separate browser
 * contexts, so they share nothing with the first but the services behind the app. The sandbox
 * makes those services fail or answer differently through faults, which stay until they are
 * cleared. An equal address on two devices is the proof that both hold the same wallet.
 */
import type { Browser, Page, Response } from '@playwright/test';
import { parseEther, toQuantity, verifyMessage } from 'ethers';
import { BOB } from '../sandbox/chains/worldMap.ts';
import {
  createByEmail,
  EMAIL,
  enterPassword,
  openLogin,
  openRegistration,
  PASSWORD,
  setPassword,
  signIn,
  signInPage,
} from './byEmail.ts';
import { expect, test } from './fixtures.ts';
import {
  button,
  choosePin,
  followLink,
  heading,
  home,
  leaveFor,
  typePin,
  unlock,
  viewWallet,
} from './onScreen.ts';
import { preparePayment } from './payment.ts';
import { ask } from './siteRequests.ts';
import { pageUrl } from './startWorld.ts';

// A new user has neither a wallet nor a backup, an outdated key share is refused, and the tests provoke the other
// errors.
test.use({ expectedErrors: [/status of (401|404|409|503) .*\/(ziveder|accounts?)\//] });

const KESTREL = 2020;
const NEW_PASSWORD = 'Otters-4-breakfast';

/** The address of the account that the home screen shows. */
const readAddress = async (wallet: Page) => {
  // The label consists of the whole address, 0x and 40 hex digits. More than one element may carry
  // it, hence first().
  const address = await wallet
    .getByLabel(/^0x[\da-f]{40}$/i)
    .first()
    .getAttribute('aria-label');
  return String(address);
};

/** Another device, which has never seen the wallet. */
async function openOtherDevice(browser: Browser) {
  // A new context has its own empty storage, so no key, PIN or session is carried over.
  const page = await (await browser.newContext()).newPage();
  await page.goto('/');
  return page;
}

/**
 * Has to start on the home screen, where the button labelled with the address opens the list of
 * wallets.
 */
async function openAccount(wallet: Page, email = EMAIL) {
  await wallet.getByRole('button', { name: /0x\w{40}/ }).click();
  await button(wallet, 'Add & Manage Wallets').click();
  // Waits until the sheet has closed: it has the same title as the screen.
  await expect(wallet.getByRole('dialog')).toBeHidden();
  await heading(wallet, 'Your Wallets').waitFor();
  // The last one, since the home screen has such a button, too, until the list has slid over it.
  await wallet.getByRole('button', { name: email }).last().click();
  await heading(wallet, 'Ziveder Address').waitFor();
}

const alert = (wallet: Page, title: string) => wallet.getByRole('alertdialog', { name: title });
/**
 * The name must match exactly, because "Yes" would otherwise also find "Yes, Sign out now".
 */
const answer = (wallet: Page, title: string, name: string) =>
  alert(wallet, title).getByRole('button', { name, exact: true }).click();

/**
 * Goes through the whole form, with two refusals on the way: a wrong current password and a new
 * one that is too common. Callers only have to check the outcome.
 */
async function typeNewPassword(wallet: Page, former: string, next: string) {
  // Exact, since names match by substring and regardless of case: "Enter new password" is also
  // contained in "Re-enter new password".
  const type = (name: string, text: string) =>
    wallet.getByRole('textbox', { name, exact: true }).fill(text);
  await type('Enter current password', 'Heron over 9 hills');
  await button(wallet, 'Next').click();
  await expect(wallet.getByText('Wrong password')).toBeVisible();
  await type('Enter current password', former);
  await button(wallet, 'Next').click();
  // Has capitals, digits and a symbol, yet must be refused, so counting kinds of characters isn't
  // enough.
  await type('Enter new password', 'P@ssw0rd');
  await expect(wallet.getByText('easy to guess')).toBeVisible();
  await type('Enter new password', next);
  await button(wallet, 'Next').click();
  await type('Re-enter new password', next);
  await wallet.getByRole('checkbox').click();
  await button(wallet, 'Next').click();
}

test('a wallet created by e-mail pays and signs, and its password opens it on another device', async ({
  page: wallet,
  browser,
  sandbox,
}) => {
  // This page provides the walletServices object that is used below to reload the tokens.
  await wallet.goto(pageUrl('services'));
  await createByEmail(wallet);
  const address = await readAddress(wallet);

  // The new account owns nothing, so its balance is set directly on the chain. The wallet doesn't
  // learn of that by itself here, hence the reload of its tokens.
  await sandbox.rpc(KESTREL, 'anvil_setBalance', address, toQuantity(parseEther('10')));
  await wallet.evaluate(() => globalThis.walletServices.reloadTokens());
  // BOB may own coins already, so the test compares the difference. A payment of 2.5 must add
  // exactly 2500000000000000000 units.
  const before = BigInt(String(await sandbox.rpc(KESTREL, 'eth_getBalance', BOB, 'latest')));
  await preparePayment(wallet, { amount: '2.5' });
  await button(wallet, 'Confirm').click();
  await expect(wallet.getByText('-2.5 KEL')).toBeVisible();
  const after = BigInt(String(await sandbox.rpc(KESTREL, 'eth_getBalance', BOB, 'latest')));
  expect(after - before).toBe(parseEther('2.5'));

  const connected = ask(wallet, 'eth_requestAccounts');
  await button(wallet, 'Connect').click();
  await connected;
  const signed = ask(wallet, 'personal_sign', ['0x68656c6c6f', address]);
  await button(wallet, 'Sign').click();
  // Ethers returns a checksummed address, while the label may use another letter case, so both
  // sides are lowered.
  expect(verifyMessage('hello', String((await signed).result)).toLowerCase()).toBe(
    address.toLowerCase(),
  );

  const other = await openOtherDevice(browser);
  await openLogin(other);
  await signIn(other);
  // A wrong attempt first: it must be reported and still leave room for the right one.
  await enterPassword(other, 'wrong one');
  await expect(other.getByText('Wrong password')).toBeVisible();
  await enterPassword(other);
  await choosePin(other);
  await viewWallet(other);
  expect(await readAddress(other)).toBe(address);
});

test('after a password change, the other devices need the new password', async ({
  wallet,
  browser,
}) => {
  await createByEmail(wallet);
  const other = await openOtherDevice(browser);
  await openLogin(other);
  await signIn(other);
  await enterPassword(other);
  await choosePin(other);
  await viewWallet(other);
  // On this device the owner has forgotten the password, and looks it up on the first one.
  const late = await openOtherDevice(browser);
  await openLogin(late);
  await signIn(late);
  await enterPassword(late, 'wrong one');
  await expect(late.getByText('Wrong password')).toBeVisible();

  await openAccount(wallet);
  await button(wallet, 'Secret Recovery Password').click();
  // Showing the password requires the PIN, even though the wallet is unlocked.
  await typePin(wallet);
  await button(wallet, 'Show password').click();
  await expect(wallet.getByText(PASSWORD)).toBeVisible();
  await button(wallet, 'Change Password').click();
  await answer(wallet, 'Are you sure?', 'Yes');
  await typeNewPassword(wallet, PASSWORD, NEW_PASSWORD);
  await expect(wallet.getByText('Password changed successfully')).toBeVisible();
  await expect(wallet.getByText(NEW_PASSWORD)).toBeVisible();

  // This device signed in before the change and still shows its password prompt. It must accept
  // the new password without another sign-in.
  await enterPassword(late, NEW_PASSWORD);
  await choosePin(late);
  await viewWallet(late);

  // This device still holds a key share from before the change. After the reload it has to ask for
  // the password again, and the former one must no longer do.
  await other.reload();
  await unlock(other);
  await answer(other, "Verify it's you", 'Yes');
  await enterPassword(other);
  await expect(other.getByText('Wrong password')).toBeVisible();
  await enterPassword(other, NEW_PASSWORD);
  await expect(home(other)).toBeVisible();
  await other.reload();
  await unlock(other);
  // An alert that hasn't appeared yet counts as hidden, too. Waiting for the requests to finish
  // gives it the chance to appear.
  await other.waitForLoadState('networkidle');
  await expect(alert(other, "Verify it's you")).toBeHidden();
});

test("a password with an iPhone's smart punctuation opens the wallet elsewhere, and can be changed there", async ({
  wallet,
  browser,
}) => {
  await openRegistration(wallet);
  await signIn(wallet);
  // Typed with a curly apostrophe and a long dash. The other device enters a straight apostrophe
  // and two hyphens, and both must lead to the same wallet.
  await setPassword(wallet, 'it’s my dog—Rex');
  await choosePin(wallet);
  await viewWallet(wallet);

  const other = await openOtherDevice(browser);
  await openLogin(other);
  await signIn(other);
  // An iPhone has replaced two hyphens by a dash, so this counts as six characters, which is the minimum.
  await other.getByRole('textbox', { name: 'Recovery password' }).fill('dog—R');
  await expect(button(other, 'Continue')).toBeEnabled();
  await enterPassword(other, "it's my dog--Rex");
  await choosePin(other);
  await viewWallet(other);
  expect(await readAddress(other)).toBe(await readAddress(wallet));

  await openAccount(other);
  await button(other, 'Secret Recovery Password').click();
  await typePin(other);
  await button(other, 'Change Password').click();
  await answer(other, 'Are you sure?', 'Yes');
  // The form for the change must treat both spellings alike as well, since the current password is
  // given in the plain one.
  await typeNewPassword(other, "it's my dog--Rex", NEW_PASSWORD);
  await expect(other.getByText('Password changed successfully')).toBeVisible();
});

test('an expired sign-in can be renewed, but only by the same account', async ({
  wallet,
  sandbox,
}) => {
  await createByEmail(wallet);
  const renewal = '/manager/wallet-manager/v2/public/account/refresh-token';
  // The service refuses to renew the sign-in, so once it has expired, the user has to sign in
  // again.
  await sandbox.addFault(renewal, { status: 401 });
  await leaveFor(wallet, 8 * 24 * 60 * 60);
  await wallet.reload();
  await unlock(wallet);
  await answer(wallet, "Verify it's you", 'Yes');
  // A different e-mail address must be refused, and the question must come back for another
  // attempt.
  await signIn(wallet, 'mallory@example.org');
  await expect(wallet.getByText('Authenticate failed')).toBeVisible();
  await answer(wallet, "Verify it's you", 'Yes');
  // The wallet locks while the user is away to open the link in the e-mail.
  await leaveFor(wallet, 10 * 60);
  // The next sign-in lasts 30 days, longer than the 8 days and 10 minutes that the test has let
  // pass.
  await sandbox.changeSettings({ signInLifetimeS: 30 * 24 * 60 * 60 });
  // Meanwhile another device has requested the deletion of the account.
  await sandbox.addFault('/manager/wallet-manager/v2/public/account/token', {
    set: { '/status': 'deleting' },
  });
  await signIn(wallet);
  // The sign-in page has to close although the wallet is locked behind it.
  await expect(signInPage(wallet).locator('body')).toBeHidden();
  // Marked before the unlock, so that earlier requests for the backup can't satisfy the checks
  // below.
  const start = await sandbox.mark();
  await unlock(wallet);
  await answer(wallet, 'Account deletion in progress', 'Yes, please recover');
  // Polled, because the requests go out some time after the answer.
  const checks = async () => (await sandbox.requestsSince(start)).map(({ url }) => url);
  await expect.poll(checks).toContain('/ziveder/v1/backup');
  await expect.poll(checks).toContain('/accounts/v2/public/auth/kestrel/undelete');
  await expect(alert(wallet, "Verify it's you")).toBeHidden();
  // Lifts both the refused renewal and the "deleting" status. The fresh start then shows whether
  // the renewed sign-in was stored.
  await sandbox.clearFaults();
  await wallet.reload();
  await unlock(wallet);
  // As above, lets the requests finish first, since an alert that is merely late would count as
  // hidden.
  await wallet.waitForLoadState('networkidle');
  await expect(alert(wallet, "Verify it's you")).toBeHidden();
});

test('deleting an account removes its wallet, and signing in again can recover both', async ({
  wallet,
  browser,
  sandbox,
}) => {
  await createByEmail(wallet);
  const address = await readAddress(wallet);
  await openAccount(wallet);
  await button(wallet, 'Delete this account').click();
  await answer(wallet, 'Delete account', 'I understand');
  // The slider can be operated from the keyboard: the first Enter arms it, and the second one
  // confirms.
  await button(wallet, 'Swipe to Delete').press('Enter');
  await button(wallet, 'Press again to confirm').press('Enter');
  await button(wallet, 'Sign').click();
  await expect(wallet.getByText('Your account is currently being deleted.')).toBeVisible();

  await button(wallet, 'Add existing wallet').click();
  await wallet.getByRole('button', { name: 'Continue with Email' }).click();
  await signIn(wallet);
  await answer(wallet, 'Account deletion in progress', 'Yes, please recover');
  // The user has already agreed to the recovery, but the request for it will fail. The wallet must
  // open nevertheless, and say that the deletion is still under way.
  await sandbox.addFault('/accounts/v2/public/auth/kestrel/undelete', { status: 503 });
  await enterPassword(wallet);
  await choosePin(wallet);
  await expect(wallet.getByText('Your account is still being deleted.')).toBeVisible();
  await viewWallet(wallet);
  expect(await readAddress(wallet)).toBe(address);

  // Failed attempts end in the same path, so the response must be successful as well.
  const isRecovered = (answer: Response) => answer.url().endsWith('/undelete') && answer.ok();
  // Starts to listen before the fault is lifted, so no early retry is missed. A timeout of 0
  // removes the limit of this wait and leaves the test's own.
  const recovered = wallet.waitForResponse(isRecovered, { timeout: 0 });
  await sandbox.clearFaults();
  await wallet.reload();
  await unlock(wallet);
  await recovered;
  // A fresh device gets from the sign-in straight to the password, with no question about a
  // deletion in between.
  const other = await openOtherDevice(browser);
  await openLogin(other);
  await signIn(other);
  await enterPassword(other);
});

test('a wallet without a backup shows a warning until it has one', async ({ wallet }) => {
  await openRegistration(wallet);
  // No fault is added here: this e-mail address alone stands for an account whose backup fails.
  await signIn(wallet, 'tester@backup-fails.example');
  await setPassword(wallet, 'No-Backup-1');
  await choosePin(wallet);
  await expect(wallet.getByText('not yet backed up')).toBeVisible();
  await button(wallet, 'Skip').click();
  await answer(wallet, 'Are you sure?', 'Yes');
  await expect(home(wallet)).toBeVisible();

  await wallet.getByRole('button', { name: /0x\w{40}/ }).click();
  await wallet.getByRole('button', { name: 'Ziveder wallet is not backed up' }).click();
  await heading(wallet, 'Create recovery password').waitFor();
  // Leaves without setting a password, so the warning still applies when the test tries the second
  // way, through signing out.
  await button(wallet, 'Back').click();
  await openAccount(wallet, 'tester@backup-fails.example');
  await button(wallet, 'Sign out this wallet').click();
  // Signing out would lose a wallet that has no backup, so the dialog offers to set up the
  // password first.
  await answer(wallet, 'Before moving on', 'Set up Recovery Password');
  await setPassword(wallet);
  await expect(wallet.getByText('Successful')).toBeVisible();
  await wallet.reload();
  await unlock(wallet);
  await wallet.getByRole('button', { name: /0x\w{40}/ }).click();
  // Shows that the list has opened. Before that, the warning would be hidden in any case.
  await expect(button(wallet, 'Add & Manage Wallets')).toBeVisible();
  await expect(wallet.getByText('Ziveder wallet is not backed up')).toBeHidden();
});

test("a confirmation that was left open can't sign anybody out of the locked wallet", async ({
  wallet,
}) => {
  await createByEmail(wallet);
  await openAccount(wallet);
  await button(wallet, 'Sign out this wallet').click();
  await button(wallet, 'Yes, Sign out now').waitFor();
  await leaveFor(wallet, 600);
  // The button can still be clicked after ten minutes away, when the wallet has locked. The unlock
  // that follows works only if the wallet is still there.
  await button(wallet, 'Yes, Sign out now').click();
  await unlock(wallet);
});

test('only the link of the current sign-in is accepted, and only once', async ({
  wallet,
  sandbox,
}) => {
  await openRegistration(wallet);
  // Requests are counted from here, so the foreign links below are included in the count.
  const start = await sandbox.mark();
  const foreign = 'ravuvedazavar://web3auth?code=stolen&state=of-somebody-else';
  // Followed twice: first while a sign-in is open, then after it has been cancelled. The link
  // belongs to neither case and must not lead to a token request.
  await followLink(wallet, foreign);
  await signInPage(wallet).getByRole('link', { name: 'Cancel' }).click();
  await expect(wallet.getByRole('dialog')).toBeHidden();
  await followLink(wallet, foreign);

  // While the service is down, the wallet must not conclude that the account has no wallet.
  await sandbox.addFault('/ziveder', { status: 503 });
  const register = button(wallet, 'Create new wallet').last();
  await register.click();
  await signIn(wallet);
  await expect(wallet.getByText('Something went wrong')).toBeVisible();
  await sandbox.clearFaults();

  // Keeps the link that the app receives as a message in the page's title, where the test can read
  // it later. The listener must be there before the sign-in.
  await wallet.evaluate(() => {
    addEventListener('message', ({ data }) => {
      document.title = data.link;
    });
  });
  await register.click();
  await signIn(wallet);
  await expect(heading(wallet, 'Create recovery password')).toBeVisible();
  // Repeats the link that has just been used. The password screen must go on undisturbed.
  await followLink(wallet, await wallet.title());
  await setPassword(wallet);
  await expect(button(wallet, 'Use PIN code instead')).toBeVisible();
  const asked = await sandbox.requestsSince(start);
  // One request for the sign-in during the outage and one for the next make two. A third would
  // mean that a foreign or repeated link was accepted.
  expect(asked.filter(({ url }) => url.endsWith('/account/token'))).toHaveLength(2);

  // If the wallet can't be created, the user returns to the choice of a lock, and can go further back.
  await sandbox.addFault('/ziveder', { status: 503 });
  // The password has been accepted by now, so the outage strikes when the wallet is to be created.
  await choosePin(wallet);
  await expect(wallet.getByText('Something went wrong')).toBeVisible();
  await expect(button(wallet, 'Use PIN code instead')).toBeVisible();
});

/** Signs in on the service's page, and returns the link from the e-mail without opening it. */
const readMail = (wallet: Page) =>
  signInPage(wallet)
    .locator('form')
    .evaluate(async (_form, email) => {
      // Runs inside the frame of the sign-in page, so location is that page's address. Only the
      // path changes and the e-mail is added; the rest of the query stays, so the link belongs to
      // the sign-in in progress.
      const url = new URL(location.href.replace('/authorize', '/approve'));
      url.searchParams.set('email', email);
      const mail = new DOMParser().parseFromString(await (await fetch(url)).text(), 'text/html');
      // An answer without the link gives an empty string instead of an error.
      return mail.querySelector('#return')?.getAttribute('href') ?? '';
    }, EMAIL);

test('a sign-in can continue after the system has ended the app', async ({ wallet }) => {
  await openRegistration(wallet);
  const link = await readMail(wallet);
  // A reload ends the app but keeps its storage, from which the sign-in has to continue.
  await wallet.reload();
  await expect(button(wallet, 'Create new wallet')).toBeVisible();
  // Replaces the first four characters of the state: state=abcd1234 would become state=else1234.
  // This link must be refused without spoiling the pending sign-in, since the genuine one is
  // followed next.
  await followLink(wallet, link.replace(/state=.{4}/, 'state=else'));
  await expect(wallet.getByText('This sign-in expired. Please start again.')).toBeVisible();
  await followLink(wallet, link);
  await setPassword(wallet);
  await expect(button(wallet, 'Use PIN code instead')).toBeVisible();
});

test.describe('on a device with a phrase', () => {
  test.use({ device: 'pin' });

  test('a sign-in for another wallet can continue after a restart, too', async ({ wallet }) => {
    await unlock(wallet);
    await wallet.getByRole('button', { name: /0x\w{40}/ }).click();
    await button(wallet, 'Add & Manage Wallets').click();
    await button(wallet, 'Import Existing Wallet').click();
    await wallet.getByRole('button', { name: 'Continue with Email' }).click();
    const link = await readMail(wallet);
    await wallet.reload();
    // The link arrives while the wallet is locked, so it has to be kept until the unlock.
    await followLink(wallet, link);
    await unlock(wallet);
    await expect(heading(wallet, 'Create recovery password')).toBeVisible();
  });

  test('a wallet by e-mail can be added, and signing out of it keeps the other wallets', async ({
    wallet,
  }) => {
    await unlock(wallet);
    const own = await readAddress(wallet);
    await wallet.getByRole('button', { name: /0x\w{40}/ }).click();
    await button(wallet, 'Add & Manage Wallets').click();
    await button(wallet, 'Import Existing Wallet').click();
    await wallet.getByRole('button', { name: 'Continue with Email' }).click();
    // The wallet locks while the user waits for the e-mail.
    await signInPage(wallet).getByRole('heading').waitFor();
    await leaveFor(wallet, 10 * 60);
    await signIn(wallet);
    await unlock(wallet);
    await setPassword(wallet);
    // The device has a PIN already, so it is entered here rather than chosen, as it is for a first
    // wallet.
    await typePin(wallet);
    const offer = wallet.getByText('Save recovery password?');
    await expect(offer).toBeVisible();
    // The offer concerns the recovery password, so it must not stay on the screen once the wallet
    // has locked.
    await leaveFor(wallet, 600);
    await expect(offer).toBeHidden();
    await unlock(wallet);
    // The added wallet has become the current one, which the sign-out below relies on.
    expect(await readAddress(wallet)).not.toBe(own);

    await openAccount(wallet);
    await button(wallet, 'Sign out this wallet').click();
    await answer(wallet, 'Have you backed up your recovery password?', 'Yes, Sign out now');
    await expect(home(wallet)).toBeVisible();
    // With the e-mail wallet gone, the wallet from the phrase must be current again, under its
    // former address.
    expect(await readAddress(wallet)).toBe(own);
  });
});
