/*
 * Checks when the wallet locks, what opens it again, and what happens to prompts that are open
 * meanwhile. Time away is simulated: the page is hidden, the clock is set, and the page is shown
 * again, either step by step or with `leaveFor`. Tests that call the wallet's own services load
 * the `services` page, which offers them as `globalThis.walletServices`. Calls that wait for the
 * user are started without `await`, then answered on the screen, and awaited last.
 */
import type { Page } from '@playwright/test';
import { expect, test } from './fixtures.ts';
import {
  button,
  expectRefusal,
  heading,
  home,
  leaveFor,
  setHidden,
  typeKeys,
  unlock,
} from './onScreen.ts';
import { reach } from './reach.ts';
import { ask } from './siteRequests.ts';
import { pageUrl } from './startWorld.ts';

const PIN = '123456';
const pinScreen = (page: Page) => heading(page, 'Enter PIN code');

test.describe('a wallet behind a PIN', () => {
  test.use({ device: 'pin' });

  test('refuses ten wrong PINs, and still opens with the right one', async ({ wallet }) => {
    await expect(pinScreen(wallet)).toBeVisible();
    // Types 099999 up to 999999, ten PINs of which none is the right one.
    for (let wrong = 0; wrong < 10; wrong += 1) {
      await wallet.keyboard.type(`${wrong}99999`);
      await expectRefusal(wallet);
    }
    // Uses the keys on the screen this time, so both ways to enter a PIN are covered.
    for (const digit of PIN) await wallet.getByTestId(`decimal-pad-${digit}`).click();
    await expect(home(wallet)).toBeVisible();
  });

  test('keeps the screen below when the PIN prompt is closed during the check', async ({
    wallet,
  }) => {
    await unlock(wallet);
    const navigation = await reach(wallet, 'navigation');
    await navigation.evaluate(main => main.navigate('PrivateKey', { address: '' }));
    await button(wallet, 'Proceed').click();
    await expect(pinScreen(wallet)).toBeVisible();
    // Types 12345 and holds back the 6, since the check starts with the last digit.
    await wallet.keyboard.type(PIN.slice(0, -1));
    await wallet.getByTestId('closePasscodeUnlock').evaluate((close: HTMLElement) => {
      // A key press is a keydown followed by a keyup. The last digit is entered on the first and
      // the prompt closes on the second, while the check is still running. The listener is added
      // after the first five digits, so that their keyups can't trigger it.
      document.addEventListener('keyup', () => close.click(), { once: true });
    });
    await wallet.keyboard.press(PIN.slice(-1));
    await expect(pinScreen(wallet)).toBeHidden();
    // Long enough for the check to end.
    await wallet.waitForTimeout(1000);
    // The late result of the check must not carry the user past a prompt that was closed.
    await expect(button(wallet, 'Proceed')).toBeVisible();
  });

  test('locks when the user returns after two minutes', async ({ wallet }) => {
    await unlock(wallet);
    // Two absences of 118 seconds make 236 together, but each is measured on its own and stays
    // below the limit of 120.
    await leaveFor(wallet, 118);
    await leaveFor(wallet, 118);
    await expect(home(wallet)).toBeVisible();
    await leaveFor(wallet, 120);
    await expect(pinScreen(wallet)).toBeVisible();
    await expect(home(wallet)).toBeHidden();

    // A press beside the keys removes the focus, but the keyboard must still work.
    await pinScreen(wallet).click();
    await wallet.keyboard.type(PIN);
    await expect(home(wallet)).toBeVisible();

    // The clock was set back, so the time away is unknown.
    await leaveFor(wallet, -60);
    await expect(pinScreen(wallet)).toBeVisible();
  });

  test('locks with all of its tabs open', async ({ wallet }) => {
    await unlock(wallet);
    // Visits each tab, so that all of them have been opened when the lock comes.
    for (const name of ['Discovery', 'Browser', 'Bounties', 'Activity', 'Notifications']) {
      const tab = wallet.getByRole('tab', { name, exact: true });
      await tab.click();
      await expect(tab).toHaveAttribute('aria-selected', 'true');
    }
    await wallet.waitForLoadState('networkidle');
    await leaveFor(wallet, 120);
    await unlock(wallet);
  });

  test('keeps its state when Android recreates its window, and locks after two minutes', async ({
    page,
  }) => {
    const setWindowOpen = (isOpen: boolean) =>
      page.evaluate(value => globalThis.walletServices.setWindowOpen(value), isOpen);
    await page.goto(pageUrl('services'));
    await unlock(page);
    // The request stays open until `Connect` is pressed, so awaiting it here would block the test.
    // The empty handler keeps a rejection from surfacing as an unhandled error.
    void ask(page, 'eth_requestAccounts').catch(() => undefined);
    // A trial click waits until the button could be pressed, but doesn't press it. The request
    // must still be open when the window goes away.
    await button(page, 'Connect').click({ trial: true });
    await setHidden(page, true);
    await setWindowOpen(false);
    await expect(button(page, 'Connect')).toBeHidden();
    await setWindowOpen(true);
    await setHidden(page, false);
    // The same request must be back in the new window and still accept an answer.
    await button(page, 'Connect').click();
    await expect(home(page)).toBeVisible();

    await setHidden(page, true);
    await setWindowOpen(false);
    await page.clock.setSystemTime(await page.evaluate(() => Date.now() + 120_000));
    // The page is shown before the window exists again, the reverse of the order above. The time
    // away must count all the same.
    await setHidden(page, false);
    await setWindowOpen(true);
    await unlock(page);
  });

  test('stays unlocked even if the PIN prompt was open for longer than the auto-lock delay', async ({
    wallet,
  }) => {
    await expect(pinScreen(wallet)).toBeVisible();
    // The page is hidden before the unlock, and 180 seconds pass, more than the 120 after which
    // the wallet locks. The unlock happens after that time, so the return must not count it.
    await setHidden(wallet, true);
    const now = await wallet.evaluate(() => Date.now());
    await wallet.clock.setSystemTime(now + 180_000);
    await wallet.keyboard.type(PIN);
    await expect(home(wallet)).toBeVisible();
    await setHidden(wallet, false);
    await expect(pinScreen(wallet)).toBeHidden();
    await expect(home(wallet)).toBeVisible();
  });

  test('accepts the PIN from a keyboard after a dialog above the lock screen was closed', async ({
    page,
  }) => {
    await page.goto(pageUrl('services'));
    await unlock(page);
    await page.evaluate(() => {
      // Opens the dialog that asks for confirmation. The promise is not returned, because
      // `evaluate` would wait for it and the dialog is answered only later.
      globalThis.walletServices.AuthService.resetApp().catch(() => undefined);
    });
    await leaveFor(page, 120);
    // Checks that the lock screen exists rather than that it is visible, since the dialog is still
    // above it.
    await expect(pinScreen(page)).toBeAttached();
    await button(page, 'No, please cancel').click();
    // Waits until the new screen accepts presses.
    await page.getByTestId('decimal-pad-0').click({ trial: true });
    await page.keyboard.type(PIN);
    await expect(home(page)).toBeVisible();
  });

  test('returns no PIN to the caller if the PIN prompt is left', async ({ page }) => {
    /** Asks for the PIN, and returns a function that waits for the result. */
    const ask = async () => {
      // The promise is wrapped in an object because `evaluateHandle` awaits a promise that it gets
      // directly, and would then hang until the prompt is answered.
      const request = await page.evaluateHandle(() => {
        const pin = globalThis.walletServices.AuthService.authenticate();
        // A prompt that was left gives null or undefined, which becomes a text that can't be
        // mistaken for a PIN.
        return { end: pin.then(text => text ?? 'nothing') };
      });
      await expect(button(page, 'Close')).toBeVisible();
      return () => request.evaluate(({ end }) => end);
    };
    await page.goto(pageUrl('services'));
    await unlock(page);

    const typed = await ask();
    await page.keyboard.type(PIN);
    expect(await typed()).toBe(PIN);
    const left = await ask();
    await page.goBack();
    expect(await left()).toBe('nothing');
    // The prompt is open when the wallet locks, and the lock must end the request instead of
    // leaving the caller waiting.
    const locked = await ask();
    await leaveFor(page, 120);
    expect(await locked()).toBe('nothing');
  });
});

test.describe('a wallet behind biometrics', () => {
  test.use({ device: 'biometrics' });

  test.describe('refused at first', () => {
    test.use({ expectedErrors: [/Unlock error/] });

    test('opens at a second try, also after the sensor is gone', async ({ wallet }) => {
      await button(wallet, 'Cancel').click();
      await button(wallet, 'Unlock').click();
      await button(wallet, 'Simulate a device without a sensor').click();
      await button(wallet, 'Use passcode').click();
      await expect(home(wallet)).toBeVisible();
    });
  });

  test('is deleted from the lock screen only after a confirmation', async ({ wallet }) => {
    await button(wallet, 'Cancel').click();
    await button(wallet, 'Reset App').click();
    await button(wallet, 'No, please cancel').click();
    await expect(button(wallet, 'Unlock')).toBeVisible();
    await button(wallet, 'Reset App').click();
    await button(wallet, 'Yes, delete now').click();
    await expect(heading(wallet, 'Kestrel Wallet')).toBeVisible();
    // Looks into the storage itself, since the greeting alone doesn't show that the credentials
    // are gone.
    const credentials = wallet.evaluate(() =>
      Object.keys(localStorage).filter(key => key.startsWith('credential:')),
    );
    expect(await credentials).toEqual([]);
    await wallet.reload();
    await expect(heading(wallet, 'Kestrel Wallet')).toBeVisible();
  });

  test('switches to a PIN and back, and leaves no trace of the PIN', async ({ page, sandbox }) => {
    const newPin = '908172';
    const switchTo = (method: 'pin' | 'biometric') =>
      page.evaluate(value => globalThis.walletServices.AuthService.switchLockMethod(value), method);

    await page.goto(pageUrl('services'));
    await button(page, 'Use fingerprint').click();
    await expect(home(page)).toBeVisible();

    // Stays pending while the test answers the prompts below, and is awaited once the new PIN is
    // confirmed.
    const toPin = switchTo('pin');
    await button(page, 'Use fingerprint').click();
    await expect(heading(page, 'Create PIN code')).toBeVisible();
    await typeKeys(page, '111111');
    await expect(heading(page, 'Confirm PIN code')).toBeVisible();
    // Differs from the 111111 typed first, so the confirmation is refused. `Back` then returns to
    // the choice of a PIN, which starts afresh.
    await typeKeys(page, newPin);
    await expectRefusal(page);
    await button(page, 'Back').click();
    await expect(heading(page, 'Create PIN code')).toBeVisible();
    await typeKeys(page, newPin);
    await expect(heading(page, 'Confirm PIN code')).toBeVisible();
    await typeKeys(page, newPin);
    await expect(home(page)).toBeVisible();
    // Makes sure that the switch has ended before the reload, and fails the test if it was
    // rejected.
    await toPin;

    await page.reload();
    await expect(pinScreen(page)).toBeVisible();
    await typeKeys(page, newPin);
    await expect(home(page)).toBeVisible();
    // Spreading `localStorage` copies its entries into a plain object, so keys and values both end
    // up in the searched text.
    const traces = await page.evaluate(() =>
      JSON.stringify([location.href, history.state, { ...localStorage }]),
    );
    expect(traces + JSON.stringify(await sandbox.requestsSince(0))).not.toContain(newPin);

    // The way back asks for the PIN first, so the lock can't be changed without the current one.
    const toBiometrics = switchTo('biometric');
    await expect(pinScreen(page)).toBeVisible();
    await typeKeys(page, newPin);
    await expect(pinScreen(page)).toBeHidden();
    await toBiometrics;
    await page.reload();
    await button(page, 'Use fingerprint').click();
    await expect(home(page)).toBeVisible();
  });
});
