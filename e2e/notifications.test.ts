/*
 * Tests the list of notifications, a single notification and the preferences against a sandbox
 * whose answers can be altered, delayed or made to fail. Faults with `times: 1` hit one request,
 * so that a retry or a later visit gets the real answer. The order matters throughout: a fault or
 * a delay has to be set up before the step that sends the request, but not so early that another
 * request uses it up.
 */
import type { Page } from '@playwright/test';
import { expect, test } from './fixtures.ts';
import { button, heading, holdBack, home, leaveFor, unlock } from './onScreen.ts';

test.use({ device: 'pin' });

/**
 * Matches the start of the name. The title goes into the pattern unescaped, so characters such as
 * "?" would have a special meaning.
 */
const news = (wallet: Page, title: string) =>
  wallet.getByRole('button', { name: new RegExp(`^${title}`) });

async function openCentre(wallet: Page) {
  await unlock(wallet);
  await wallet.getByRole('tab', { name: 'Notifications' }).click();
  await expect(news(wallet, 'Seven birds').first()).toBeVisible();
}

test('notifications are grouped by day and load page by page', async ({ wallet, sandbox }) => {
  // Requests are counted from here on, so earlier ones of the sandbox don't matter.
  const mark = await sandbox.mark();
  await openCentre(wallet);
  await expect(heading(wallet, 'Yesterday')).toBeVisible();
  // The wheel scrolls whatever is under the mouse, so the mouse has to be over the list.
  await news(wallet, 'Seven birds').first().hover();
  const countPages = async () =>
    (await sandbox.requestsSince(mark)).filter(({ url }) => url.includes('/news/users/')).length;
  // Scrolls step by step until ten pages have been requested. The count never falls, so an
  // eleventh request would make this fail for good.
  await expect(async () => {
    await wallet.mouse.wheel(0, 3000);
    expect(await countPages()).toBe(10);
  }).toPass();
  // The last page may be rendered only after the list has reached its end.
  await expect(async () => {
    await wallet.mouse.wheel(0, 100_000);
    await expect(news(wallet, 'What a network fee pays for').last()).toBeInViewport({
      timeout: 1000,
    });
  }).toPass();
});

test('a user who returns to the notifications after a while sees the latest ones', async ({
  wallet,
  sandbox,
}) => {
  // Only the first answer carries this title. Once it has gone from the screen, the list must have
  // been loaded again.
  await sandbox.addFault('/manager/manager/v3/public/notifications/news/users/', {
    set: { '/data/items/0/title': 'An hour ago' },
    times: 1,
  });
  await unlock(wallet);
  await wallet.getByRole('tab', { name: 'Notifications' }).click();
  await expect(news(wallet, 'An hour ago')).toBeVisible();
  // Sixty seconds pass on the page's clock, not in real time.
  await leaveFor(wallet, 60);
  await expect(news(wallet, 'An hour ago')).toHaveCount(0);
  await expect(news(wallet, 'Seven birds').first()).toBeVisible();
});

test('a notification shows markup as text, and its button opens a screen', async ({ wallet }) => {
  await openCentre(wallet);
  await news(wallet, 'Keep your phrase on paper').first().click();
  await expect(heading(wallet, 'All at once')).toBeVisible();
  // Markup in a notification is shown as text, and a link to a script isn't a link.
  await expect(wallet.getByText('<img src=x')).toBeVisible();
  await expect(wallet.getByRole('link', { name: 'nothing' })).toHaveCount(0);
  await button(wallet, 'My tokens').click();
  await expect(home(wallet)).toBeVisible();
});

test.describe('a server that fails', () => {
  test.use({ expectedErrors: [/404|503/] });

  test('a list that fails to load shows an error instead of being empty, and can be retried', async ({
    wallet,
    sandbox,
  }) => {
    await unlock(wallet);
    // Set after unlocking, directly before the tab is opened. It applies once, so "Try again"
    // succeeds.
    await sandbox.addFault('/manager/manager/v3/public/notifications/news/users/', {
      status: 503,
      times: 1,
    });
    await wallet.getByRole('tab', { name: 'Notifications' }).click();
    await expect(wallet.getByText("The notifications couldn't be loaded.")).toBeVisible();
    // A failed request must not look like an empty list, which would tell the user that there is
    // nothing to read.
    await expect(wallet.getByText('No notifications yet')).toBeHidden();
    await button(wallet, 'Try again').click();
    await expect(news(wallet, 'Seven birds').first()).toBeVisible();
  });

  test("a notification that can't be found shows an error", async ({ wallet, sandbox }) => {
    // The list has to be loaded before the fault is set: its path starts with the path of the
    // fault, so it could use up the single failure.
    await openCentre(wallet);
    await sandbox.addFault('/manager/manager/v3/public/notifications/news/', {
      status: 404,
      times: 1,
    });
    await news(wallet, 'Seven birds').first().click();
    await expect(wallet.getByText("This notification can't be shown.")).toBeVisible();
    await button(wallet, 'Try again').click();
    await expect(button(wallet, 'Read more')).toBeVisible();
  });

  test('each choice is kept, and one that the server rejects is reverted', async ({
    wallet,
    sandbox,
  }) => {
    const toggle = (name: string) => wallet.getByRole('switch', { name });
    const open = async () => {
      await unlock(wallet);
      await button(wallet, 'Settings').click();
      await wallet.getByRole('button', { name: /^Notification/ }).click();
    };
    // The first choice is made before the device is registered. Until then the server returns its accounts as off.
    const answer = await holdBack(wallet, /private\/devices\/registration/);
    await open();
    await toggle('Special offers from dApps').click();
    await expect(toggle('Special offers from dApps')).toBeChecked();
    answer();
    // Once the device is registered, the wallet subscribes it to the news.
    await expect(toggle('Update from Brindle')).toBeChecked();
    // This switches the news off again, against the default that the registration has just
    // brought. The reload below shows whether the choice lasts.
    await toggle('Update from Brindle').click();
    await wallet.getByRole('button', { name: /^Transaction updates/ }).click();
    await expect(toggle('Receive Updates')).toBeChecked();
    await toggle('Receive Updates').click();
    await expect(toggle('Receive Updates')).not.toBeChecked();

    await wallet.reload();
    await open();
    await expect(toggle('Update from Brindle')).not.toBeChecked();
    await expect(toggle('Special offers from dApps')).toBeChecked();
    // Without `times` the fault stays until it is cleared, so repeated attempts fail as well.
    await sandbox.addFault('/manager/wallet-manager/v2/private/preferences', { status: 503 });
    // The switch is on, so this tries to turn it off. After the error it has to be on again.
    await toggle('Special offers from dApps').click();
    await expect(wallet.getByText('Something went wrong')).toBeVisible();
    await sandbox.clearFaults();
    await expect(toggle('Special offers from dApps')).toBeChecked();
    // The failed change must not have touched the other choice, which was stored earlier.
    await wallet.getByRole('button', { name: /^Transaction updates/ }).click();
    await expect(toggle('Receive Updates')).not.toBeChecked();
  });
});
