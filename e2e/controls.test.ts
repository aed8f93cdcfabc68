/*
 * Checks how the gallery's controls react to real clicks and keys, and whether they are fit for
 * fingers and have names. Most of this is done by operating one control and reading the visible
 * result, such as an amount or a count of presses. One test instead goes through seven sections
 * and lets `findControlFaults` list what is wrong, which must come out empty. Each test opens the
 * section that it needs, without a wallet.
 */
import { findControlFaults } from './findControlFaults.ts';
import { expect, test } from './fixtures.ts';
import { pageUrl } from './startWorld.ts';

const section = (name: string) => `${pageUrl('gallery')}/?section=${name}`;

test('the keypad accepts clicks and keys, and a long press clears the amount', async ({ page }) => {
  await page.goto(section('keypads'));
  const amount = page.getByTestId('amount');
  const seven = page.getByTestId('decimal-pad-7').last();
  await seven.click();
  await expect(amount).toHaveText('7');
  // After the 7, these keys give `70.5`, as the second point is ignored. Backspace leaves `70.`,
  // and `25` completes `70.25`. Had the second point been accepted, Backspace would only have
  // removed that, and the result would be `70.525`.
  await page.keyboard.type('0.5.');
  await page.keyboard.press('Backspace');
  await page.keyboard.type('25');
  await expect(amount).toHaveText('70.25');
  // Holding the key for 800 ms counts as a long press, which must empty the amount and not add
  // another 7.
  await seven.click({ delay: 800 });
  await expect(amount).toBeEmpty();
});

test("every control has a name, is large enough for a finger, and isn't covered by another", async ({
  page,
}) => {
  await page.setViewportSize({ width: 390, height: 932 });
  for (const name of ['buttons', 'choices', 'headers', 'inputs', 'layouts', 'rows', 'tabs']) {
    await page.goto(section(name));
    // A page without controls has no faults either, so the search waits until the first control is
    // visible.
    await expect(page.locator('button, [tabindex="0"]').first()).toBeVisible();
    // The section's name is passed as the message, so that a failure tells which of them it was.
    await expect.poll(() => findControlFaults(page), name).toEqual([]);
  }
});

test('pressing the label below a round button presses the button', async ({ page }) => {
  await page.goto(section('buttons'));
  // Forced, since the button receives the press instead of the label.
  await page.getByText('Save', { exact: true }).click({ force: true });
  await expect(page.getByText('Presses: 1')).toBeVisible();
});

test('the space bar changes a toggle and a checkbox once', async ({ page }) => {
  await page.goto(section('choices'));
  const toggle = page.getByRole('switch', { name: 'Notifications' });
  const checkbox = page.getByRole('checkbox', { name: 'I understand' });
  await expect(toggle).toBeChecked();
  // If one press counted twice, for instance as a key and as the click that the browser derives
  // from it, the toggle would be back where it started and the next check would fail.
  await toggle.press('Space');
  await expect(toggle).not.toBeChecked();
  await checkbox.press('Space');
  await expect(checkbox).toBeChecked();
});

test('a field that is cleared is ready for typing', async ({ page }) => {
  await page.goto(section('inputs'));
  const search = page.getByRole('textbox', { name: 'Search', exact: true });
  await page.getByRole('button', { name: 'Clear text' }).click();
  await expect(page.getByRole('button', { name: 'Clear text' })).toBeHidden();
  // These keys go to the page and not to a chosen field, so they reach the search only if clearing
  // it has put the focus there.
  await page.keyboard.type('dai');
  await expect(search).toHaveValue('dai');
});
