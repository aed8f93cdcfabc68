/*
 * Tests the form for custom networks, and what a network added there changes in the rest of the
 * wallet. The tests share the way to the form and the values typed into it, then go on to use the
 * network, slow its node down, let it fail or change its chain ID. The wallet talks to the node by
 * URL, while `sandbox.rpc` reaches the same chain from outside the wallet to check or alter it.
 * The sandbox's record of requests shows which server was told what.
 */
import type { Page } from '@playwright/test';
import { parseEther, toQuantity } from 'ethers';
import { BOB } from '../sandbox/chains/worldMap.ts';
import { expect, test } from './fixtures.ts';
import { button, goBack, heading, holdBack, home } from './onScreen.ts';
import { preparePayment } from './payment.ts';
import { reach } from './reach.ts';

/**
 * The path begins with `/chains/4711`, so the faults that are set on that prefix below hit this
 * node.
 */
const NODE = 'http://localhost:8082/chains/4711/rpc';
const PRIVATE = 4711;

test.use({ device: 'none' });

const field = (wallet: Page, name: string) => wallet.getByRole('textbox', { name });

/**
 * Starts at home and ends on the form, which lies above Settings, Developer Settings and Custom
 * RPC. Both switches are turned on along the way, so this suits a wallet in which they are still
 * off.
 */
async function openForm(wallet: Page) {
  await expect(home(wallet)).toBeVisible();
  await button(wallet, 'Settings').click();
  await button(wallet, 'Developer Settings').click();
  await wallet.getByRole('switch', { name: 'Enable Dev-mode' }).click();
  await button(wallet, 'Custom RPC').click();
  await wallet.getByRole('switch', { name: 'Enable Custom RPC' }).click();
  await button(wallet, 'Add more').click();
}

/**
 * Leaves the chain ID out, because the wallet gets it from the node once the URL is known. Callers
 * wait for that field to be filled before they press `Add`.
 */
async function fillIn(wallet: Page, url: string) {
  await field(wallet, 'New RPC URL').fill(url);
  await field(wallet, 'Network name').fill('Penny Chain');
  await field(wallet, 'Currency Symbol').fill('PNY');
}

test('a custom network can be added, used, edited and removed', async ({ wallet, sandbox }) => {
  await openForm(wallet);
  // The key in the query is a marker, which the end of this test looks for in the recorded
  // requests.
  await fillIn(wallet, `${NODE}?key=my_secret_key`);
  await expect(field(wallet, 'Chain ID')).toHaveValue(String(PRIVATE));
  await button(wallet, 'Add').click();
  await expect(button(wallet, 'Edit Penny Chain')).toBeVisible();
  // Adding the network leads back to the Custom RPC list. Three steps from there, through
  // Developer Settings and Settings, reach the home screen.
  for (let screen = 0; screen < 3; screen++) await goBack(wallet);

  await expect(button(wallet, 'Network: Penny Chain')).toBeVisible();
  const coin = wallet.getByRole('button', { name: /^PNY/ });
  await expect(coin).toContainText('10,000');
  // The wallet must not ask the servers about this chain: they would refuse, and the browser would log errors.
  await coin.click();
  await expect(wallet.getByText('It seems like there is no data')).toBeVisible();
  await expect(wallet.getByText('No activities yet')).toBeVisible();
  await goBack(wallet);
  await preparePayment(wallet, { symbol: 'PNY', recipient: BOB, amount: '2.5' });
  await button(wallet, 'Confirm').click();
  await expect(heading(wallet, 'Activity')).toBeVisible();
  await expect(wallet.getByRole('button', { name: /Sent.*2\.5 PNY/ })).toBeVisible();
  const balance = () => sandbox.rpc(PRIVATE, 'eth_getBalance', BOB, 'latest');
  // BOB held 10,000 before, so the payment of 2.5 makes 10,002.5. The node answers in wei as a
  // hexadecimal string, the form that `toQuantity` gives. Polling allows for the time until the
  // payment is in a block.
  await expect.poll(balance).toBe(toQuantity(parseEther('10002.5')));
  await wallet.getByRole('tab', { name: 'Home' }).press(' ');
  await button(wallet, 'Manage tokens').click();
  await button(wallet, 'Add custom token').click();
  // BOB's address is well formed, as the payment above went to it. The form has to refuse it for
  // not being a token.
  await wallet.getByRole('textbox', { name: 'Address' }).fill(BOB);
  await wallet.getByRole('textbox', { name: 'Address' }).blur();
  await expect(wallet.getByText('Token address is invalid')).toBeVisible();
  for (let screen = 0; screen < 2; screen++) await goBack(wallet);
  const navigation = await reach(wallet, 'navigation');
  await navigation.evaluate(({ navigate }) => navigate('SelectNetwork', { flow: 'MyQRCode' }));
  await button(wallet, 'Penny Chain').click();
  await expect(wallet.getByText('No tokens found')).toBeVisible();
  for (let screen = 0; screen < 2; screen++) await goBack(wallet);
  await coin.click();
  await wallet.getByRole('button', { name: /Sent.*2\.5 PNY/ }).click();
  await expect(wallet.getByText('Succeeded')).toBeVisible();

  // A reload discards what is only in memory, so the network that still shows afterwards has been
  // stored.
  await wallet.reload();
  await expect(button(wallet, 'Network: Penny Chain')).toBeVisible();
  await button(wallet, 'Settings').click();
  await button(wallet, 'Developer Settings').click();
  await button(wallet, 'Custom RPC').click();
  await button(wallet, 'Edit Penny Chain').click();
  await field(wallet, 'Network name').fill('Farthing Chain');
  await button(wallet, 'Save').click();
  // The button is named after the network, so finding it under the new name also proves that the
  // edit was saved.
  await button(wallet, 'Delete Farthing Chain').click();
  await wallet.getByRole('alertdialog').getByRole('button', { name: 'Delete' }).click();
  await expect(button(wallet, 'Delete Farthing Chain')).toHaveCount(0);
  for (let screen = 0; screen < 3; screen++) await goBack(wallet);
  // The network that was selected is gone, so the wallet has to fall back to another one.
  await expect(button(wallet, 'Network: Kestrel Mainnet')).toBeVisible();

  // The key in the node's URL went only to the node.
  const told = await sandbox.requestsSince(0);
  const others = told.filter(({ url }) => !url.startsWith('/chains/4711/rpc'));
  // Searches the whole record of each request as text, so the key is found in the URL, in the body
  // or in any other recorded part.
  const leaks = others.filter(told => JSON.stringify(told).includes('my_secret_key'));
  expect(leaks).toEqual([]);
  // The wallet's own server doesn't know this chain, and must not be asked about it.
  const asked = others.filter(({ url }) => url.startsWith('/manager/'));
  // The word boundaries keep longer numbers that contain 4711, such as 47110, from matching. URL
  // and body are searched together, since the chain could be named in either.
  expect(asked.filter(({ url, body }) => /\b4711\b/.test(url + body))).toEqual([]);
});

test.describe('on a small phone', () => {
  test.use({ viewport: { width: 320, height: 568 } });

  test('the error message of the last field is visible', async ({ wallet }) => {
    await openForm(wallet);
    await field(wallet, 'Block Explorer').fill('nonsense');
    // The test doesn't scroll to the message, so the form itself has to keep it in view on this
    // short screen.
    await expect(wallet.getByText('Invalid block explorer url')).toBeInViewport({ ratio: 1 });
  });

  test("a URL that phones don't open shows a warning at once", async ({ wallet, sandbox }) => {
    await openForm(wallet);
    // The empty answer contains no chain ID, so the warning can't depend on a useful reply from
    // the node.
    await sandbox.addFault('/chains/4711', { json: {} });
    await field(wallet, 'New RPC URL').fill(NODE);
    await expect(wallet.getByText('Use an https:// address')).toBeInViewport({ ratio: 1 });
  });
});

test('a request for the chain ID is repeated while the node is too busy', async ({
  wallet,
  sandbox,
}) => {
  await openForm(wallet);
  const json = { error: { code: -32005, message: 'limit exceeded' } };
  // Until the fault is cleared, each request to the node gets this error. The URL isn't typed
  // again afterwards, so the chain ID can only come from a request that the wallet repeats by
  // itself.
  await sandbox.addFault('/chains/4711', { json });
  await field(wallet, 'New RPC URL').fill(NODE);
  const notice = wallet.getByText('No response from the network. Retrying…');
  await expect(notice).toBeVisible();
  await sandbox.clearFaults();
  await expect(field(wallet, 'Chain ID')).toHaveValue(String(PRIVATE));
  await expect(notice).toHaveCount(0);
});

test('leaving the form while its node is slow still adds the network, and changes no screen later', async ({
  wallet,
}) => {
  await openForm(wallet);
  await fillIn(wallet, NODE);
  await expect(field(wallet, 'Chain ID')).toHaveValue(String(PRIVATE));
  // Set up after the chain ID has arrived, so that it holds the answer to `Add` and not the one
  // that fills the field. Calling the returned function lets the answer through.
  const answer = await holdBack(wallet, NODE);
  // The wait starts together with the click, so the request can't slip past it. Only when the
  // request is out does the test leave the form.
  await Promise.all([wallet.waitForRequest(NODE), button(wallet, 'Add').click()]);
  await wallet.goBack();
  await expect(field(wallet, 'Chain ID')).toHaveCount(0);
  answer();
  await expect(button(wallet, 'Edit Penny Chain')).toBeVisible();
  // The late answer must not navigate as well: the user has already left the form, and another
  // step back would leave the list too.
  await expect(heading(wallet, 'Custom RPC')).toBeVisible();
});

test.describe('with a node that fails', () => {
  test.use({ expectedErrors: [/status of 503/] });

  test('the list of tokens to send shows an error instead of being empty', async ({
    wallet,
    sandbox,
  }) => {
    await openForm(wallet);
    await fillIn(wallet, NODE);
    await expect(field(wallet, 'Chain ID')).toHaveValue(String(PRIVATE));
    await button(wallet, 'Add').click();
    await expect(button(wallet, 'Edit Penny Chain')).toBeVisible();
    for (let screen = 0; screen < 3; screen++) await goBack(wallet);
    await expect(wallet.getByRole('button', { name: /^PNY/ })).toContainText('10,000');
    await sandbox.addFault('/chains/4711', { status: 503 });
    // Makes the wallet load the balance again, now from a failing node. It must show `--`, since
    // an unknown balance isn't zero.
    await wallet.reload();
    await expect(wallet.getByRole('button', { name: /^PNY/ })).toContainText('--');
    await button(wallet, 'Send').click();
    await expect(wallet.getByText('Failed to fetch the data.')).toBeVisible();
    await sandbox.clearFaults();
    await button(wallet, 'Refresh').click();
    await expect(wallet.getByRole('button', { name: /PNY 10,000/ })).toBeVisible();
  });
});

test("a payment on a fork isn't listed among the activities of the real chain", async ({
  wallet,
  sandbox,
}) => {
  // The private chain now reports the same ID as the real one, as a fork does, so the ID alone
  // can't tell the two networks apart.
  await sandbox.rpc(PRIVATE, 'anvil_setChainId', 2020);
  try {
    await openForm(wallet);
    await fillIn(wallet, NODE);
    await expect(field(wallet, 'Chain ID')).toHaveValue('2020');
    await button(wallet, 'Add').click();
    await expect(button(wallet, 'Edit Penny Chain')).toBeVisible();
    for (let screen = 0; screen < 3; screen++) await goBack(wallet);
    await preparePayment(wallet, { recipient: BOB, amount: '2.5' });
    await button(wallet, 'Confirm').click();
    const payment = wallet.getByRole('button', { name: /-2\.5 KEL/ });
    await expect(payment).toBeVisible();
    // Without a progress bar the payment is no longer pending, so the switch of networks below
    // happens with a finished payment.
    await expect(payment.getByRole('progressbar')).toHaveCount(0);

    await button(wallet, 'Network: Penny Chain').last().click();
    await wallet.getByRole('radio', { name: 'Kestrel Mainnet' }).press(' ');
    await expect(button(wallet, 'Network: Kestrel Mainnet').last()).toBeVisible();
    // The payment went through the custom node, so the real chain's list must stay empty in spite
    // of the shared ID.
    await expect(wallet.getByText('No activities yet')).toBeVisible();
  } finally {
    // The other tests expect 4711 from this node, so the ID is put back even when a step above
    // fails.
    await sandbox.rpc(PRIVATE, 'anvil_setChainId', PRIVATE);
  }
});
