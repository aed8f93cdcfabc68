/*
 * Tests sheets, the loading overlay and the swipe button on a gallery page that is built apart
 * from the wallet, where the query chooses the section. The input is close to the real thing:
 * keys, a dragged mouse and raw touch events. The page counts dismissals and swipes, so the tests
 * notice a callback that runs twice as well as one that doesn't run. Several steps depend on
 * whether a sheet has stopped moving, which Playwright's hover and trial click wait for.
 */
import { expect, test } from './fixtures.ts';
import { button, heading } from './onScreen.ts';
import { pageUrl } from './startWorld.ts';

const section = (name: string) => `${pageUrl('gallery')}/?section=${name}`;

test('a sheet keeps the focus inside, and Escape returns it to where it was', async ({ page }) => {
  await page.goto(section('sheets'));
  const opener = page.getByRole('button', { name: 'Open sheet' });
  // Pressing a key on a locator focuses it first, so the opener has the focus that must come back
  // to it at the end.
  await opener.press('Enter');
  const field = page.getByRole('textbox', { name: 'Name' });
  await expect(page.getByRole('dialog', { name: 'Rename wallet' })).toBeVisible();
  await expect(field).toBeFocused();
  // Going back from the first field must wrap around to the last button and not leave the sheet.
  await page.keyboard.press('Shift+Tab');
  await expect(page.getByRole('button', { name: 'Save' })).toBeFocused();

  // Save has the focus, so Enter opens a second dialog above the sheet.
  await page.keyboard.press('Enter');
  const dialog = page.getByRole('dialog', { name: 'Remove this wallet?' });
  await expect(dialog).toBeFocused();
  await page.keyboard.press('Escape');
  await expect(dialog).toBeHidden();
  // The first Escape closed only the upper dialog, and the focus is back on the button that opened
  // it.
  await expect(page.getByRole('button', { name: 'Save' })).toBeFocused();

  await field.press('Escape');
  await expect(field).toBeHidden();
  await expect(opener).toBeFocused();
});

test('a sheet that contains only text can be scrolled with the keyboard', async ({ page }) => {
  await page.goto(section('sheets'));
  await page.getByRole('button', { name: 'Open list' }).press('Enter');
  const first = page.getByText('Row 1', { exact: true });
  // Hovering waits until the row has stopped moving, so the keys are pressed when the sheet is in
  // place.
  await first.hover();
  // The sheet has no button or field to focus, so its scrolling area must take the focus itself.
  // End would otherwise have nothing to scroll.
  await page.keyboard.press('Tab');
  await page.keyboard.press('End');
  await expect(first).not.toBeInViewport();
});

test('a sheet can be dragged away, and still opens after it was dismissed while closed', async ({
  page,
}) => {
  await page.goto(section('sheets'));
  const title = page.getByRole('heading', { name: 'Rename wallet' });
  await page.getByRole('button', { name: 'Dismiss sheet' }).click();
  await page.getByRole('button', { name: 'Open sheet' }).click();
  await expect(title).toBeInViewport();

  await title.hover();
  await page.mouse.down();
  // Moves in ten steps down the middle of a screen 390 pixels wide. A single jump would give the
  // sheet no drag to follow.
  await page.mouse.move(195, 800, { steps: 10 });
  await page.mouse.up();
  await expect(title).toBeHidden();
  // The sheet was told to close twice, once while it was closed and once by the drag, but the
  // count is 1.
  await expect(page.getByText('Dismissed: 1')).toBeVisible();
});

test.describe('by touch', () => {
  test.use({ hasTouch: true });

  // The second value is how far the finger moves after the dismissal, in pixels. It starts from
  // 60, so 'up' ends at -40 and 'down' at 260, relative to where the finger first touched.
  for (const [where, end] of [
    ['up', -100],
    ['down', 200],
  ] as const) {
    test(`a dismissed sheet closes even while a finger moves it ${where}`, async ({ page }) => {
      await page.goto(section('sheets'));
      await page.getByRole('button', { name: 'Open sheet' }).click();
      const title = page.getByRole('heading', { name: 'Rename wallet' });
      await title.hover();
      const { y = 0 } = (await title.boundingBox()) ?? {};
      // Playwright's own touchscreen can only tap, so the separate phases of a touch are sent
      // through the browser's debugging protocol.
      const browser = await page.context().newCDPSession(page);
      const touch = (type: 'touchStart' | 'touchMove', by: number) =>
        browser.send('Input.dispatchTouchEvent', { type, touchPoints: [{ x: 195, y: y + by }] });
      await touch('touchStart', 0);
      // The finger has to be dragging the sheet already when Escape is pressed, so that the
      // closing and the drag compete for its position.
      for (const by of [20, 40, 60]) await touch('touchMove', by);
      await page.keyboard.press('Escape');
      // Continues from 60 in tenths of the distance: 50, 40 and so on for 'up', 80, 100 and so on
      // for 'down'.
      for (let step = 1; step <= 10; step += 1) await touch('touchMove', 60 + (step * end) / 10);
      await browser.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] });
      await expect(title).toBeHidden();
      await expect(page.getByText('Dismissed: 1')).toBeVisible();
    });
  }
});

test("pressing Tab while a sheet slides in doesn't change where it ends up", async ({ page }) => {
  await page.goto(section('sheets'));
  const save = page.getByRole('button', { name: 'Save' });
  // Opens the sheet, does something while it slides in, and returns where Save came to rest. It
  // closes the sheet again, so that each call starts from the same state.
  const open = async (onItsWay: () => Promise<void>) => {
    await page.getByRole('button', { name: 'Open sheet' }).press('Enter');
    // Being attached is enough here. Waiting for the button to stand still would miss the slide
    // that the test is about.
    await save.waitFor({ state: 'attached' });
    await onItsWay();
    // Waits until the button is at rest and can be pressed, so the box below is the final one.
    await save.click({ trial: true });
    const box = await save.boundingBox();
    await page.keyboard.press('Escape');
    await expect(save).toBeHidden();
    return box;
  };
  const usual = await open(async () => undefined);
  // A browser scrolls what gets the focus into view, which could shift a sheet that is still
  // partly off the screen. Position and size must both match.
  expect(await open(() => page.keyboard.press('Tab'))).toEqual(usual);
});

test('the keyboard reaches nothing below the loading overlay', async ({ page }) => {
  await page.clock.install();
  await page.goto(section('feedback'));
  const load = page.getByRole('button', { name: 'Load', exact: true });
  await load.hover();
  // Loading takes two seconds. The clock is stopped, so that they don't pass before the checks.
  await page.clock.pauseAt(await page.evaluate(() => Date.now() + 60_000));
  await load.press('Enter');
  const cover = page.getByRole('dialog');
  await expect(cover).toBeFocused();
  // The overlay contains nothing else to focus and can't be closed by the user, so neither key may
  // change anything.
  await page.keyboard.press('Tab');
  await page.keyboard.press('Escape');
  await expect(cover).toBeFocused();
  await page.clock.resume();
  await expect(cover).toBeHidden();
  await expect(load).toBeFocused();
});

test('the auto-lock sheet changes the setting, which survives a reload', async ({ page }) => {
  await page.goto(section('settings'));
  const row = page.getByRole('button', { name: 'Auto Lock' });
  await expect(row).toContainText('2 minutes');
  await row.click();
  await page.getByRole('button', { name: 'Never' }).click();
  await expect(page.getByRole('dialog')).toBeHidden();
  await expect(row).toContainText('Never');

  await page.reload();
  await expect(row).toContainText('Never');
});

test('a swipe confirms once if it reaches the end, and so do two presses of Enter', async ({
  page,
}) => {
  await page.goto(section('sheets'));
  await button(page, 'Open swipe').click();
  const knob = button(page, 'Swipe to Delete');
  await expect(knob).toBeInViewport();
  // Grabs the knob in its middle and drags it to a fixed place, not by a distance: 130 leads to x
  // = 180, -40 to 10 and 300 to 350.
  const pull = async (dx: number) => {
    await knob.hover();
    await page.mouse.down();
    await page.mouse.move(50 + dx, 840, { steps: 10 });
    await page.mouse.up();
  };
  const home = (await knob.boundingBox())?.x ?? 0;
  // Polls, because the knob needs a moment to slide back after it is released.
  const expectHome = () => expect.poll(async () => (await knob.boundingBox())?.x).toBe(home);
  await pull(130);
  await expectHome();
  await pull(-40);
  // Neither the pull that stopped halfway nor the one to the left counts.
  await expect(heading(page, 'Swiped: 0')).toBeVisible();
  await pull(300);
  await expect(heading(page, 'Swiped: 1')).toBeVisible();
  await expectHome();

  // The first Enter only changes the button's label, by which the next line finds it. The second
  // one confirms.
  await knob.press('Enter');
  await button(page, 'Press again to confirm').press('Enter');
  await expect(heading(page, 'Swiped: 2')).toBeVisible();
  await button(page, 'Cancel').click();
  await expect(knob).toBeHidden();
});
