import { expect, type FrameLocator, type Locator, type Page } from '@playwright/test';

export const heading = (page: Page, name: string) =>
  page.getByRole('heading', { name, exact: true });
export const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });
/** The heading of the home screen, which is visible once the wallet is open. */
export const home = (page: Page) => heading(page, 'Portfolio');

/** Closes the top screen, and waits until it has gone: the screen below may have the same button. */
export async function goBack(page: Page): Promise<void> {
  const back = await button(page, 'Back').last().elementHandle();
  await back?.click();
  await back?.waitForElementState('hidden');
}

/** Types the PIN when the wallet asks for it. Default: the PIN of the fixtures' devices. */
export async function typePin(page: Page, pin = '123456'): Promise<void> {
  await heading(page, 'Enter PIN code').waitFor();
  await typeKeys(page, pin);
}

/** Types on the keypad. Waits until nothing covers it: a dialog that is still closing would get the digits. */
export async function typeKeys(page: Page, keys: string): Promise<void> {
  await button(page, '1').click({ trial: true });
  await page.keyboard.type(keys);
}

/** Waits until a PIN is refused, and then until the next one can be typed at any speed. */
export async function expectRefusal(
  page: Page,
  error = "PIN code don't match. Try again",
): Promise<void> {
  await expect(page.getByText(error)).toBeVisible();
  // If digits follow a refused PIN without a pause, the wallet drops them at the next one.
  await page.waitForTimeout(700);
}

/** Opens a wallet that is locked with a PIN. */
export async function unlock(page: Page, pin?: string): Promise<void> {
  await typePin(page, pin);
  await home(page).waitFor();
}

/** Opens the tab "Collections" of the home screen, once the banner that pushes it down has arrived. */
export async function openCollections(page: Page): Promise<void> {
  await page.getByRole('button', { name: /^Keep your phrase/ }).hover();
  await page.getByRole('tab', { name: 'Collections' }).click();
}

/** Chooses a PIN for the first wallet where biometrics are offered. */
export async function choosePin(page: Page, pin = '123456'): Promise<void> {
  await button(page, 'Use PIN code instead').click();
  for (const title of ['Create PIN code', 'Confirm PIN code']) {
    await heading(page, title).waitFor();
    await typeKeys(page, pin);
  }
}

/** Goes from the success screen of the first wallet to the home screen. */
export async function viewWallet(page: Page): Promise<void> {
  await button(page, 'View Wallet').click();
  await home(page).waitFor();
}

/** Restarts the wallet on a device that has kept only the entries whose names start with `kept`. `null` keeps none. */
export const restartWith = (page: Page, kept: string | null) =>
  page.evaluate(start => {
    // The old page must not store anything any more.
    Storage.prototype.setItem = () => undefined;
    for (const key of Object.keys(localStorage)) {
      if (start === null || !key.startsWith(start)) localStorage.removeItem(key);
    }
    location.reload();
  }, kept);

/** Simulates that the system passes a link to the app. */
export const followLink = (page: Page, link: string) =>
  page.evaluate(detail => dispatchEvent(new CustomEvent('applink', { detail })), link);

/** Opens a web page in a new tab of the wallet's browser. */
export const openInTab = (page: Page, url: string) =>
  followLink(page, `ravuvedazavar://in_app_browser?url=${encodeURIComponent(url)}`);

/** Delays the page's requests to this URL until the returned function is called. */
export async function holdBack(page: Page, url: string | RegExp): Promise<() => void> {
  const { promise, resolve } = Promise.withResolvers<void>();
  await page.route(url, async route => {
    await promise;
    await route.continue();
  });
  return resolve;
}

/**
 * Disables the wallet's long time limits. On a slow machine they would end before the test has seen the wallet wait.
 */
export const dropTimeLimits = (page: Page) =>
  page.evaluate(() => {
    const start = globalThis.setTimeout;
    const startShort = (run: () => void, ms = 0, ...values: []) =>
      ms >= 10_000 ? 0 : start(run, ms, ...values);
    Object.assign(globalThis, { setTimeout: startShort });
  });

/** A website of the sandbox. */
export const siteUrl = (name: string, path = '') => `http://${name}.localhost:8082/${path}`;

export const openBrowser = (page: Page) => page.getByRole('tab', { name: 'Browser' }).click();
export const addressBar = (page: Page) => page.getByRole('textbox', { name: 'Address' });
/** The web page in the tab that is shown. */
export const shownPage = (page: Page) =>
  page.locator('iframe').filter({ visible: true }).contentFrame();

/** Bookmarks the page whose menu is open. Retries, since this fails until the page has reported its name. */
export async function bookmarkPage(page: Page): Promise<void> {
  const option = button(page, 'Bookmark');
  await option.waitFor();
  await expect(async () => {
    if (await option.isVisible()) await option.click({ timeout: 1000 });
    await expect(option).toBeHidden({ timeout: 1000 });
  }).toPass();
}

/** Simulates that the browser shows another tab, or this one again. */
export const setHidden = (page: Page, isHidden: boolean) =>
  page.evaluate(value => {
    Object.defineProperty(document, 'hidden', { configurable: true, value });
    document.dispatchEvent(new Event('visibilitychange'));
  }, isHidden);

/** Simulates that the user leaves the wallet for this long. */
export async function leaveFor(page: Page, seconds: number) {
  const left = await page.evaluate(() => Date.now());
  const back = left + seconds * 1000;
  // The clock is stopped, so that the time is the same on a slow machine.
  await page.clock.setFixedTime(left);
  await setHidden(page, true);
  await page.clock.setFixedTime(back);
  await setHidden(page, false);
  await page.clock.setSystemTime(back);
}

/**
 * Taps twice, where a timer of the wallet should ignore the second tap. The page makes the second tap itself: on a busy
 * machine `dblclick()` would be too late.
 */
export async function tapTwice(control: Locator): Promise<void> {
  const again = control.evaluate(
    () =>
      new Promise<void>(resolve => {
        const tapAgain = ({ clientX, clientY }: MouseEvent) => {
          const click = new MouseEvent('click', { bubbles: true, clientX, clientY });
          document.elementFromPoint(clientX, clientY)?.dispatchEvent(click);
          resolve();
        };
        document.addEventListener('click', first => setTimeout(tapAgain, 200, first), {
          capture: true,
          once: true,
        });
      }),
  );
  await control.click();
  await again;
}

/** Waits until the control has stopped moving and nothing covers it. */
export async function findMiddle(control: Locator) {
  await control.hover();
  const box = await control.boundingBox();
  if (!box) throw new Error('The control is not on the screen');
  return { x: box.x + box.width / 2, y: box.y + box.height / 2 };
}

/** Taps a second time while the next screen slides in. On phones, the screen below still receives such taps. */
export async function tapWhileOpening(
  control: Locator,
  opened: Locator,
  second = control,
): Promise<void> {
  const element = await second.elementHandle();
  await control.click();
  await opened.waitFor();
  await element?.dispatchEvent('click');
}

/** Taps a button that closes its sheet, and goes on tapping the same place for ten frames after the sheet has gone. */
export async function tapThrough(control: Locator): Promise<void> {
  await control.hover();
  await control.evaluate(async (button: HTMLElement) => {
    const { left, top } = button.getBoundingClientRect();
    button.click();
    for (let seen = 0; seen < 10; ) {
      await new Promise(requestAnimationFrame);
      if (document.querySelector('[role=dialog]')) continue;
      document
        .elementFromPoint(left + 20, top + 20)
        ?.closest('button')
        ?.click();
      seen += 1;
    }
  });
}

/** Pulls the list under the mouse down until the check passes. While the list loads, it can't be pulled. */
export const pullUntil = (page: Page, check: (limit: { timeout: number }) => Promise<void>) =>
  expect(async () => {
    await page.mouse.wheel(0, -400);
    await check({ timeout: 1000 });
  }).toPass();

/** Waits until a web page has slid in. Playwright doesn't see the page's frame move, and would miss a button in it. */
export const waitUntilStill = (page: FrameLocator) => page.owner().hover();

/** The first-party page that is in front. */
export const firstPartyPage = (wallet: Page) =>
  wallet.locator('iframe').filter({ visible: true }).last().contentFrame();
