/*
 * Checks how a recovery phrase and a private key are revealed, copied and backed up, and when the
 * wallet reminds its user to make a backup. The first group repeats one test for each kind of
 * device lock, using the matching entry of the answers table whenever the wallet asks for its
 * owner. The reminder tests create a new wallet, then reload the page to restart it and move the
 * system time by weeks. Their steps depend on each other, since each check builds on when the
 * reminder was last dismissed.
 */
import type { Page } from '@playwright/test';
import { expect, test } from './fixtures.ts';
import {
  button,
  choosePin,
  followLink,
  goBack,
  heading,
  home,
  leaveFor,
  typePin,
  viewWallet,
} from './onScreen.ts';
import { reach } from './reach.ts';
import type { DeviceLock } from './storeWallet.ts';

/**
 * The well-known development phrase used by Hardhat and Anvil. KEY is the private key of its first
 * account, so both secrets belong to the same address.
 */
const PHRASE = 'test test test test test test test test test test test junk';
const KEY = '0xac0974bec39a17e36ba4a6b4d238ff944bacb478cbed5efcae784d7bf4f2ff80';
const WEEK_MS = 7 * 24 * 60 * 60 * 1000;

test.use({
  permissions: ['clipboard-read', 'clipboard-write'],
  // An unusual language and time zone, to find code that depends on them. Without animations, sheets open at once.
  locale: 'ar-EG',
  timezoneId: 'Pacific/Apia',
  contextOptions: { reducedMotion: 'reduce' },
});

/**
 * Reads the browser's real clipboard, which needs the clipboard-read permission granted above.
 */
const copied = (wallet: Page) => wallet.evaluate(() => navigator.clipboard.readText());

/**
 * Goes to the wallet list through the app's navigation object and opens Alice's address from
 * there. The wallet has to be unlocked already, as the first line waits for the home screen.
 */
async function openAccount(wallet: Page) {
  await expect(home(wallet)).toBeVisible();
  const navigation = await reach(wallet, 'navigation');
  await navigation.evaluate(main => main.navigate('ManageWallet', {}));
  await expect(heading(wallet, 'Your Wallets')).toBeVisible();
  await wallet.getByRole('button', { name: /^alice\.kel 0x/ }).click();
  await expect(heading(wallet, 'Edit Address')).toBeVisible();
}

/** Unlocks the wallet as its owner would. */
const answers: Record<DeviceLock, (wallet: Page) => Promise<void>> = {
  // The record's type demands an entry for each kind of lock. Without a lock there is nothing to
  // answer, so that entry returns at once and tests can call it in the same way.
  pin: wallet => typePin(wallet),
  biometrics: wallet => button(wallet, 'Use fingerprint').click(),
  none: async () => undefined,
};

/**
 * "word" is what to look for on screen, and "text" is what must be copied. For the phrase they
 * differ: "junk" occurs once in it, whereas "test" occurs eleven times and would match many
 * elements.
 */
const secrets = [
  {
    row: 'Show Secret Recovery Phrase',
    reveal: 'Reveal Recovery Phrase',
    word: 'junk',
    text: PHRASE,
  },
  { row: 'Show Private Key', reveal: 'Reveal Private Key', word: KEY, text: KEY },
];

// The lock is an option for a whole group of tests, so each kind needs its own describe block.
for (const lock of ['pin', 'biometrics', 'none'] as const) {
  test.describe(`with the lock "${lock}"`, () => {
    test.use({ device: lock });

    test('a phrase and a key stay hidden until the owner reveals them, and can be copied', async ({
      wallet,
    }) => {
      await answers[lock](wallet);
      await openAccount(wallet);
      for (const { row, reveal, word, text } of secrets) {
        const secret = wallet.getByText(word);
        await button(wallet, row).click();
        await button(wallet, 'Proceed').click();
        // The owner is asked again, although the wallet is already unlocked. Even then the secret
        // must not be in the DOM before the reveal button is pressed.
        await answers[lock](wallet);
        await expect(button(wallet, reveal)).toBeVisible();
        await expect(secret).toHaveCount(0);
        await button(wallet, reveal).click();
        await expect(secret).toBeVisible();
        // Leaving the app for a while must not hide the revealed secret again; it has to be
        // visible and ready to copy afterwards.
        await leaveFor(wallet, 60);
        await button(wallet, 'Copy to Clipboard').click();
        await expect.poll(() => copied(wallet)).toBe(text);
        await expect(secret).toBeVisible();
        // Returns to the address screen, where the next secret's row is.
        await goBack(wallet);
      }
    });
  });
}

/** Answers the current question about a word of the phrase, and waits until the verdict has disappeared. */
async function answer(wallet: Page, words: string[], isRight: boolean) {
  // The title gives the position, counted from 1: "#7 Word" becomes 7, and the word is words[6].
  const question = wallet.getByText(/^#\d+ Word$/).first();
  const title = (await question.textContent()) ?? '';
  const word = words[Number.parseInt(title.slice(1), 10) - 1] ?? '';
  const others = await wallet.getByRole('button', { name: /^[a-z]+$/ }).allTextContents();
  // A wrong answer is any offered word that differs in its text, not just in its position, since a
  // phrase may contain the same word twice.
  const choice = isRight ? word : (others.find(other => other !== word) ?? '');
  const verdict = wallet.getByText(isRight ? 'Correct' : 'Incorrect', { exact: true });
  // The verdict is shown only for a moment, so the wait starts before the click.
  await Promise.all([verdict.waitFor({ state: 'attached' }), button(wallet, choice).click()]);
  await expect(verdict).toHaveCount(0);
}

test('the wallet reminds the user of a new phrase once a week, until it is backed up', async ({
  wallet,
}) => {
  const reminder = heading(wallet, 'Backup your Wallet');
  // A reload restarts the wallet and locks it. The heading only has to be attached, not visible,
  // because the reminder may open on top of the home screen.
  const unlock = async () => {
    await wallet.reload();
    await answers.pin(wallet);
    await expect(wallet.getByRole('heading', { name: 'Portfolio' })).toBeAttached();
  };
  await button(wallet, 'Close').click();
  await button(wallet, 'Create new wallet').click();
  await button(wallet, 'Create with Seed Phrase').click();
  await choosePin(wallet);
  await viewWallet(wallet);
  await button(wallet, "I'll do it later").click();
  await expect(reminder).toBeHidden();
  await unlock();
  // A reminder that opens late would be missed by an immediate check, so this waits a second
  // first.
  await wallet.waitForTimeout(1000);
  await expect(reminder).toBeHidden();

  // The reminder was last dismissed at about this time. Once the clock is set 52 weeks back, that
  // moment lies in the future and the time since then is negative. The reminder must appear
  // anyway, rather than stay silent for a year.
  const now = await wallet.evaluate(() => Date.now());
  // The clock had been a year ahead, and is now corrected.
  await wallet.clock.setSystemTime(now - 52 * WEEK_MS);
  await unlock();
  await button(wallet, "I'll do it later").click();
  await expect(reminder).toBeHidden();

  // The last dismissal was at the corrected time, 52 weeks before "now", so more than a week has
  // passed and the reminder is due again.
  await wallet.clock.setSystemTime(now + WEEK_MS);
  await wallet.reload();
  await heading(wallet, 'Enter PIN code').waitFor();
  // The link opens another screen before the reminder has opened. The reminder must still appear afterwards.
  await followLink(wallet, 'ravuvedazavar://settings');
  await answers.pin(wallet);
  await heading(wallet, 'Settings').waitFor();
  await wallet.goBack();
  await button(wallet, 'Back up manually').click();
  await answers.pin(wallet);
  await expect(wallet.getByRole('listitem')).toHaveCount(12);
  await button(wallet, 'Copy to Clipboard').click();
  // Polls, because copying finishes some time after the click. The pattern requires exactly twelve
  // lower-case words with single spaces, which the split below relies on.
  await expect.poll(() => copied(wallet)).toMatch(/^([a-z]+ ){11}[a-z]+$/);
  const words = (await copied(wallet)).split(' ');
  await button(wallet, 'I understand, Continue !').click();
  // The check must continue after the user has left the app, and a wrong answer must not end it:
  // one more right answer then completes the backup.
  await answer(wallet, words, true);
  await leaveFor(wallet, 60);
  await answer(wallet, words, false);
  await answer(wallet, words, true);
  await expect(heading(wallet, 'Manual Backup Completed')).toBeVisible();
  await button(wallet, 'View Wallet').click();
  await expect(home(wallet)).toBeVisible();

  // Two weeks after the backup a reminder would be due if the wallet still counted the phrase as
  // unsaved.
  await wallet.clock.setSystemTime(now + 3 * WEEK_MS);
  await unlock();
  await wallet.waitForTimeout(1000);
  await expect(reminder).toBeHidden();
});

test('the backup reminder also appears if the app was closed on the success screen of a new wallet', async ({
  wallet,
}) => {
  await button(wallet, 'Close').click();
  await button(wallet, 'Create new wallet').click();
  await button(wallet, 'Create with Seed Phrase').click();
  await choosePin(wallet);
  await expect(button(wallet, 'View Wallet')).toBeVisible();
  // The reminder must not cover the success screen, and the pause gives it the chance to appear
  // there by mistake.
  await wallet.waitForTimeout(1000);
  await expect(heading(wallet, 'Backup your Wallet')).toBeHidden();
  // Restarts without pressing "View Wallet", so the reminder can't depend on that button having
  // been used.
  await wallet.reload();
  await answers.pin(wallet);
  await expect(heading(wallet, 'Backup your Wallet')).toBeVisible();
});
