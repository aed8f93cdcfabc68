import { expect, type Page } from '@playwright/test';

export const heading = (page: Page, name: string) =>
  page.getByRole('heading', { name, exact: true });
export const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });
/** Stands there once the wallet is open. */
export const home = (page: Page) => heading(page, 'Portfolio');

/** Opens a wallet that is locked with the PIN of the fixtures' devices. */
export async function unlock(page: Page): Promise<void> {
  await heading(page, 'Enter PIN code').waitFor();
  await page.keyboard.type('123456');
  await home(page).waitFor();
}

/** Chooses a PIN for the first wallet where biometrics are offered, and goes on to the home screen. */
export async function choosePin(page: Page, pin: string): Promise<void> {
  await button(page, 'Use PIN code instead').click();
  for (const title of ['Create PIN code', 'Confirm PIN code']) {
    await expect(heading(page, title)).toBeVisible();
    await page.keyboard.type(pin);
  }
  await button(page, 'View Wallet').click();
  await expect(home(page)).toBeVisible();
}

/** Plays what the browser does when another tab is shown, or this one again. */
export const setHidden = (page: Page, isHidden: boolean) =>
  page.evaluate(value => {
    Object.defineProperty(document, 'hidden', { configurable: true, value });
    document.dispatchEvent(new Event('visibilitychange'));
  }, isHidden);

/** Shows another tab for so long. */
export async function leaveFor(page: Page, seconds: number) {
  await setHidden(page, true);
  const now = await page.evaluate(() => Date.now());
  await page.clock.setSystemTime(now + seconds * 1000);
  await setHidden(page, false);
}
