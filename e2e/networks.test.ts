/*
 * Follows the choice of networks through the gallery page: switches are changed in a dialog, the
 * page's list of active networks takes them over when the dialog closes, and the current network
 * has to stay one of the active ones. The test reads the result from the page and counts the
 * analytics events that the sandbox has received.
 */
import { expect, test } from './fixtures.ts';
import { reach } from './reach.ts';
import { pageUrl } from './startWorld.ts';

// One badge of the page asks for a logo that doesn't exist.
test.use({ expectedErrors: [/404/] });

test('networks are switched on and off, and one of them becomes the current one', async ({
  page,
  sandbox,
}) => {
  const countChanges = async () =>
    (await sandbox.events()).filter(
      ({ data }) => data.event === 'noop_settings_users-active-other-chains',
    ).length;
  await page.goto(`${pageUrl('gallery')}/?section=networks`);
  const openNetworks = () => page.getByRole('button', { name: 'Choose networks' }).click();
  const close = async () => {
    await page.keyboard.press('Escape');
    await expect(page.getByRole('dialog')).toHaveCount(0);
  };

  await openNetworks();
  const ethereum = page.getByRole('switch', { name: 'Ethereum Mainnet' });
  await ethereum.click();
  // Simulates the server's list of chains, which arrives a moment later.
  const store = await reach(page, 'store');
  // Replaces one chain's config while the dialog is open with an unsaved choice. The switch of
  // Ethereum must stay on when the list is rendered again.
  await store.evaluate(({ dispatch, getState }) => {
    const base = getState().chainConfigs.chainConfigs.entities[8453];
    const payload = [{ ...base, displayName: 'Renamed' }];
    dispatch({ type: 'chainConfigs/upsertChainConfigs', payload });
  });
  await expect(page.getByRole('switch', { name: 'Renamed' })).toBeVisible();
  await expect(ethereum).toBeChecked();
  await page.getByText('BNB Smart Chain', { exact: true }).click();
  await expect(page.getByRole('switch', { name: 'BNB Smart Chain', exact: true })).toBeChecked();
  // Two networks are switched on by now, but the choice takes effect only when the dialog closes.
  await expect(page.getByTestId('activeNetworks')).toHaveText('2020');
  await close();
  await expect(page.getByTestId('activeNetworks')).toHaveText('1, 56, 2020');

  await openNetworks();
  await expect(ethereum).toBeChecked();
  await close();

  await page.getByRole('button', { name: 'Network: Kestrel Mainnet' }).click();
  await expect(page.getByRole('dialog', { name: 'Switch network' })).toBeVisible();
  await expect(page.getByRole('radio', { name: 'Kestrel Mainnet' })).toBeChecked();
  await page.getByRole('radio', { name: 'Ethereum Mainnet' }).press(' ');
  await expect(page.getByRole('button', { name: 'Network: Ethereum Mainnet' })).toBeVisible();

  await openNetworks();
  // Ethereum is the current network at this point. Without it 56 and 2020 remain, and the wallet
  // has to move to one of them.
  await ethereum.click();
  await expect(ethereum).not.toBeChecked();
  await close();
  await expect(page.getByRole('button', { name: 'Network: BNB Smart Chain' })).toBeVisible();
  // The dialog was closed three times, but the second time nothing had changed, so two events are
  // expected. They may arrive late, hence the polling.
  await expect.poll(countChanges).toBe(2);
});
