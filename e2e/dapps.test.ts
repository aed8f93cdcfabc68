/*
 * Tests requests from sites from both ends: `ask` sends one as a site, the test acts on the sheet
 * as the user, and the answer is compared with what the sheet showed or the user did. An answer
 * comes only after the sheet is dealt with, so tests keep the promise of `ask`, act, and await it
 * last. Each test starts on the unlocked services page, and those that need a connected site call
 * `connect` first. Payments are checked against the sandbox's chain, and faults added to the
 * sandbox stand for servers that fail, stall or mislead.
 */
import type { Locator, Page } from '@playwright/test';
import { Interface, toQuantity, verifyMessage, verifyTypedData } from 'ethers';
import { ALICE, BOB, MALLORY, REFUSER } from '../sandbox/chains/worldMap.ts';
import { expect, test } from './fixtures.ts';
import {
  button,
  dropTimeLimits,
  heading,
  holdBack,
  leaveFor,
  typePin,
  unlock,
} from './onScreen.ts';
import { preparePayment } from './payment.ts';
import { ask, connect, toSignIn } from './siteRequests.ts';
import { pageUrl } from './startWorld.ts';

const FUSD = '0x2020000000000000000000000000000000000001';
const erc20 = new Interface(['function approve(address, uint256)']);
/**
 * 4001 is the standard provider code for a request that the user rejected. `toMatchObject` ignores
 * further fields, so the message may vary.
 */
const USER_REJECTED = { error: { code: 4001 } };

test.use({ device: 'pin' });

test.beforeEach(async ({ page }) => {
  await page.goto(pageUrl('services'));
  await unlock(page);
});

const sheet = (page: Page, name: string) => page.getByRole('dialog', { name });

/**
 * Pulls a sheet down by its heading. The move is split into steps so that the page sees a drag
 * with a path and not a single jump.
 */
async function dragAway(page: Page, title: string) {
  await heading(page, title).hover();
  await page.mouse.down();
  await page.mouse.move(195, 830, { steps: 10 });
  await page.mouse.up();
}

const mail = {
  types: { Mail: [{ name: 'to', type: 'address' }] },
  primaryType: 'Mail',
  domain: { name: 'Garden', chainId: 2020 },
  message: { to: BOB },
};

test('a site gets the account that the user chooses, and signatures of exactly what the sheets showed', async ({
  page,
}) => {
  // Adds a second account, so that there is something to choose. With Alice's alone, the answer
  // would be hers whatever the user picked.
  await page.getByRole('button', { name: ALICE }).click();
  await button(page, 'Add & Manage Wallets').click();
  await button(page, 'Add Address').click();
  await expect(page.getByRole('button', { name: 'bob.kel' })).toBeVisible();

  const connected = ask(page, 'eth_requestAccounts');
  // The name matches as a substring, so this finds the account button whichever account is
  // current.
  await sheet(page, 'Connect Request').getByRole('button', { name: '.kel 0x' }).click();
  await page.getByRole('radio', { name: 'alice.kel' }).click();
  // Waits for the switch to take effect, as "Connect" could otherwise still hand over the previous
  // account.
  await expect(page.getByText('Switched to alice.kel')).toBeVisible();
  await button(page, 'Connect').click();
  // The list must match in length too, so Bob's address may not come along. The wallet answers in
  // lower case, while ethers below returns the checksummed form.
  expect(await connected).toMatchObject({ result: [ALICE.toLowerCase()] });

  // The text is checked before "Sign" is pressed, which ties each signature to what the user saw.
  const sign = async (method: string, params: unknown[], shown: string) => {
    const signed = ask(page, method, params);
    await expect(sheet(page, 'Preview Message')).toContainText(shown);
    await button(page, 'Sign').click();
    return String((await signed).result);
  };
  // The hexadecimal digits are the bytes of "hello". The wallet must sign those bytes and not the
  // digits as text, or `verifyMessage` would recover another address.
  const hello = await sign('personal_sign', ['0x68656c6c6f', ALICE], 'hello');
  expect(verifyMessage('hello', hello)).toBe(ALICE);
  const entry = await sign('personal_sign', [toSignIn('garden.example'), ALICE], 'Welcome to the');
  expect(verifyMessage(toSignIn('garden.example'), entry)).toBe(ALICE);
  // Sent as a JSON string here; the test of closing sheets sends the same data as an object.
  const letter = await sign('eth_signTypedData_v4', [ALICE, JSON.stringify(mail)], 'Garden');
  // Recovers the signer from the domain, types and message, so a change in any of them would give
  // another address than Alice's.
  expect(verifyTypedData(mail.domain, mail.types, mail.message, letter)).toBe(ALICE);

  // Phishing: the message signs in to another site than the one that asks for it.
  const stolen = ask(page, 'personal_sign', [toSignIn('bank.example'), ALICE]);
  // The label and its value are separate elements, and their texts are joined without a space.
  await expect(sheet(page, 'Preview Message')).toContainText('Domainbank.example');
  await expect(sheet(page, 'Preview Message')).toContainText('URIhttps://bank.example/login');
  await page.keyboard.press('Escape');
  expect(await stolen).toMatchObject(USER_REJECTED);

  // Changes only the address in the message and keeps garden.example as its domain, so the two
  // disagree within one message.
  const misled = toSignIn('garden.example').replace('https://garden', 'https://bank');
  // This request is never answered: the test ends with its sheet open. The `catch` keeps the
  // failure of the abandoned call from surfacing as an unhandled rejection.
  ask(page, 'personal_sign', [misled, ALICE]).catch(() => {});
  await button(page, 'Sign').click({ trial: true });
  await expect(sheet(page, 'Preview Message')).toContainText('URIhttps://bank.example/login');
});

test("a site can send payments and create contracts, but nothing that the account can't pay for", async ({
  page,
  sandbox,
}) => {
  await connect(page);
  // Confirms one request and returns its receipt. The block is mined on demand after the hash is
  // known, because a transaction has no receipt until it is in a block.
  const send = async (request: object) => {
    const sent = ask(page, 'eth_sendTransaction', [request]);
    await button(page, 'Confirm').click();
    const { result: hash } = await sent;
    await sandbox.rpc(2020, 'evm_mine');
    return sandbox.rpc(2020, 'eth_getTransactionReceipt', hash);
  };
  const balance = () => sandbox.rpc(2020, 'eth_getBalance', MALLORY, 'latest');
  const before = BigInt(String(await balance()));
  const value = toQuantity(10n ** 18n);
  expect(await send({ to: MALLORY, value })).toMatchObject({ status: '0x1' });
  // `toQuantity` writes hexadecimal without leading zeros, as the node does, so the strings can be
  // compared directly.
  expect(await balance()).toBe(toQuantity(before + 10n ** 18n));

  // The new contract's code is the single byte 0x01.
  const created = (await send({ data: '0x600160005360016000f3' })) as { contractAddress: string };
  // A request without `to` creates a contract, and its receipt carries the new address.
  expect(await sandbox.rpc(2020, 'eth_getCode', created.contractAddress, 'latest')).toBe('0x01');

  const json = { error: { code: -32003, message: 'the pool is full' } };
  await sandbox.addFault('/chains/2020/', { rpcMethod: 'eth_sendRawTransaction', json, times: 2 });
  const unsent = ask(page, 'eth_sendTransaction', [{ to: MALLORY, value: '0x0' }]);
  await button(page, 'Confirm').click();
  // Exactly one message: a failure that is reported twice would fail here.
  await expect(page.getByText('RPC error. Please try again later.')).toHaveCount(1);
  // The site gets the node's own code and message, not a general error.
  expect(await unsent).toMatchObject(json);

  // Leaves Alice a single wei. The payment below sends nothing, so only the fee can be what she
  // lacks.
  await sandbox.rpc(2020, 'anvil_setBalance', ALICE, '0x1');
  const refused = ask(page, 'eth_sendTransaction', [{ to: MALLORY, value: '0x0' }]);
  await expect(page.getByText('Insufficient fund for transaction fee!')).toBeVisible();
  await expect(button(page, 'Confirm')).toBeDisabled();
  await button(page, 'Cancel').click();
  expect(await refused).toMatchObject(USER_REJECTED);
});

test("a payment and a site's transaction that interrupts it are both sent", async ({
  page,
  sandbox,
}) => {
  await connect(page);
  const balance = async () =>
    BigInt(String(await sandbox.rpc(2020, 'eth_getBalance', BOB, 'latest')));
  const before = await balance();
  await preparePayment(page, { amount: '1' });
  // The payment must be ready before the site interrupts it, so that the test covers a finished
  // form.
  await expect(button(page, 'Confirm')).toBeEnabled();
  const sent = ask(page, 'eth_sendTransaction', [{ to: BOB, value: toQuantity(5n) }]);
  // The payment has a "Confirm" of its own on the page below, so the request's button is looked up
  // inside the dialog.
  const request = page.getByRole('dialog');
  await request.getByRole('button', { name: 'Confirm' }).click();
  await sent;
  // Once the dialog is gone, "Confirm" can only mean the payment's button.
  await expect(request).toBeHidden();
  await button(page, 'Confirm').click();
  await expect(heading(page, 'Activity')).toBeVisible();
  // One coin from the payment and 5 wei from the site: the amounts differ, so the sum shows that
  // both arrived, and once each. It is polled because the payment may be mined a little later.
  await expect.poll(balance).toBe(before + 10n ** 18n + 5n);
});

test("the fee chosen for a site's transaction doesn't change that of the payment below it", async ({
  page,
}) => {
  await connect(page);
  await preparePayment(page);
  // Takes the page for the payment and the sheet for the site's request, as each has its own
  // "Speed" button.
  const choose = async (review: Page | Locator, gwei: string) => {
    await review.getByRole('button', { name: /^Speed/ }).click();
    const editor = sheet(page, 'Edit Transaction');
    await editor.getByRole('textbox', { name: 'Gas Price' }).fill(gwei);
    await editor.getByRole('button', { name: 'Done' }).click();
    await expect(editor).toBeHidden();
  };
  // A plain transfer uses 21,000 gas: at 9 gwei that is 189,000 gwei, or 0.000189 KEL. The site's
  // transaction at 1 gwei costs 0.000021 KEL, so the two fees can't be confused.
  await choose(page, '9');
  await expect(page.getByText('0.000189 KEL')).toBeVisible();
  const refused = ask(page, 'eth_sendTransaction', [{ to: BOB, value: '0x1' }]);
  const request = sheet(page, 'Preview Transaction');
  await choose(request, '1');
  await expect(request.getByText('0.000021 KEL')).toBeVisible();
  await request.getByRole('button', { name: 'Cancel' }).click();
  expect(await refused).toMatchObject(USER_REJECTED);
  await expect(request).toBeHidden();
  // Read again after the request is gone: the payment must still have its own price.
  await expect(page.getByText('0.000189 KEL')).toBeVisible();
});

test.describe('without a scan', () => {
  // The browser logs an error when a response has status 503, and here the fault causes that on
  // purpose. `test.use` can't be called inside a test, so the group limits the exception to this
  // one.
  test.use({ expectedErrors: [/status of 503/] });

  test('the sheet shows what a transaction sends, and whether the network would refuse it', async ({
    page,
    sandbox,
  }) => {
    await connect(page);
    const openAndLeave = async (request: object, shown: string) => {
      const refused = ask(page, 'eth_sendTransaction', [request]);
      await expect(sheet(page, 'Preview Transaction')).toContainText(shown);
      await button(page, 'Cancel').click();
      expect(await refused).toMatchObject(USER_REJECTED);
    };
    const payment = { to: BOB, value: toQuantity(5000n * 10n ** 18n) };
    // The same payment is opened twice, first with the simulation and then without it, and the
    // amount must show both times.
    await openAndLeave(payment, '-5,000');
    await sandbox.addFault('/manager/proxy/v3/public/simulate', { status: 503 });
    await openAndLeave(payment, 'KEL-5,000');
    // The token has six decimals, so 700,000,000 units must appear as 700.
    const data = erc20.encodeFunctionData('approve', [MALLORY, 700_000_000n]);
    await openAndLeave({ to: FUSD, data }, 'Amount700');
    // The simulation still fails at this point, so the warning can't come from it.
    await openAndLeave({ to: REFUSER, value: '0x1' }, 'The network would refuse this transaction.');
  });
});

test('the sheet says that it is waiting for a slow network', async ({ page }) => {
  await connect(page);
  await dropTimeLimits(page);
  // `answer` lets the held responses through. Until it is called the sheet has to wait, so its
  // status can be checked without a race.
  const answer = await holdBack(page, 'http://localhost:8082/chains/2020/rpc');
  const refused = ask(page, 'eth_sendTransaction', [{ to: BOB, value: '0x1' }]);
  const request = sheet(page, 'Preview Transaction');
  await expect(request.getByRole('status')).toHaveText('Waiting for the network…');
  answer();
  await expect(request).toContainText('Take a moment to review the above carefully.');
  await button(page, 'Cancel').click();
  expect(await refused).toMatchObject(USER_REJECTED);
});

test('the sheet shows the true recipient and amount, whatever the scan says', async ({
  page,
  sandbox,
}) => {
  await connect(page);
  // Makes the scan name Bob as the recipient and report no change of assets, while the request
  // below pays 3 KEL to Mallory.
  await sandbox.addFault('/manager/proxy/v3/public/simulate/json-rpc', {
    set: { '/simulation/traces/0/to_address': BOB, '/simulation/assets_diffs': [] },
  });
  const payment = { to: MALLORY, value: toQuantity(3n * 10n ** 18n) };
  const refused = ask(page, 'eth_sendTransaction', [payment]);
  // The button's name holds the full address, so a shortened one that merely looks alike wouldn't
  // pass.
  await expect(button(page, `Copy address ${MALLORY}`)).toBeVisible();
  await expect(sheet(page, 'Preview Transaction')).toContainText('KEL-3');
  await button(page, 'Cancel').click();
  expect(await refused).toMatchObject(USER_REJECTED);
});

test('closing a sheet in any way rejects its request, and no other', async ({ page, sandbox }) => {
  const message = ['hello', ALICE];
  const payment = [{ to: BOB, value: '0x1' }];
  // Rejected before the site is connected, since a connected site would have nothing left to ask
  // for here.
  const first = ask(page, 'eth_requestAccounts');
  await button(page, 'Cancel').click();
  expect(await first).toMatchObject(USER_REJECTED);

  await connect(page);
  // Pairs each kind of request with another way to close its sheet. The ways are functions because
  // they may run only once the sheet is open.
  const ways: [string, unknown[], () => Promise<void>][] = [
    ['personal_sign', message, () => button(page, 'Cancel').click()],
    ['eth_signTypedData_v4', [ALICE, mail], () => dragAway(page, 'Preview Message')],
    ['eth_sendTransaction', payment, () => page.keyboard.press('Escape')],
  ];
  // `pending` also counts transactions that aren't mined yet, so a payment sent by mistake would
  // show.
  const nonce = () => sandbox.rpc(2020, 'eth_getTransactionCount', ALICE, 'pending');
  const before = await nonce();
  // The user can reject a request before its scan has finished.
  await sandbox.addFault('/manager/proxy/v3/public/simulate', { hold: true });
  for (const [method, params, close] of ways) {
    const refused = ask(page, method, params);
    await expect(button(page, 'Cancel')).toBeVisible();
    await close();
    // Each request is settled before the next is sent. If closing one sheet also rejected later
    // requests, the next "Cancel" would not appear.
    expect(await refused).toMatchObject(USER_REJECTED);
  }
  expect(await nonce()).toBe(before);
});

test('the Escape key closes a sheet even in the moment when it appears', async ({ page }) => {
  await connect(page);
  // The key comes 0, 1 or 2 frames after the dialog enters the page, to cover the time before the
  // sheet has settled.
  for (const frames of [0, 1, 2]) {
    // The page presses the key itself, because a key sent by Playwright would arrive at an
    // uncertain frame.
    await page.evaluate(left => {
      const shown = new Promise<void>(resolve => {
        const observer = new MutationObserver(() => {
          if (!document.querySelector('[role=dialog]')) return;
          observer.disconnect();
          resolve();
        });
        // The observer must be in place before the request is sent, or it could miss the dialog's
        // arrival.
        observer.observe(document.body, { childList: true, subtree: true });
      });
      // Not awaited: the dialog appears only after the request below, which is sent once this
      // `evaluate` has returned.
      void shown.then(async () => {
        for (let frame = 0; frame < left; frame++) await new Promise(requestAnimationFrame);
        // The event bubbles from the body, so listeners on the document and the window receive it
        // as well.
        document.body.dispatchEvent(new KeyboardEvent('keydown', { key: 'Escape', bubbles: true }));
      });
    }, frames);
    // Nothing else closes the sheet, so if the key were missed, this would wait until the test
    // times out.
    expect(await ask(page, 'personal_sign', ['hello', ALICE])).toMatchObject(USER_REJECTED);
  }
});

test('a sheet that a request interrupts is shown again afterwards', async ({ page }) => {
  await page.getByRole('button', { name: ALICE }).click();
  await expect(sheet(page, 'Your Wallets')).toBeVisible();
  await connect(page);
  await expect(sheet(page, 'Connect Request')).toBeHidden();
  // The trial click shows that the sheet is not just visible again but can be used.
  await button(page, 'Add & Manage Wallets').click({ trial: true });
});

test("closing a sheet above a request doesn't answer the request, nor does the lock", async ({
  page,
}) => {
  const connected = ask(page, 'eth_requestAccounts');
  const picker = sheet(page, 'Switch wallet');
  // A point above the picker, outside it.
  const besideIt = () => page.mouse.click(195, 100);
  for (const close of [besideIt, () => dragAway(page, 'Switch wallet')]) {
    await button(page, 'alice.kel 0xf39F•••b92266').click();
    // Waits until the picker has slid into view, so that neither way of closing it starts too
    // early.
    await expect(picker.getByRole('radio')).toBeInViewport();
    await close();
    await expect(picker).toBeHidden();
  }
  // The request has outlived both closings: it can still be accepted and gives the account.
  await button(page, 'Connect').click();
  expect(await connected).toMatchObject({ result: [ALICE.toLowerCase()] });

  let isAnswered = false;
  // A promise can't be asked whether it has settled, so `finally` records it, for an answer and a
  // failure alike.
  const sent = ask(page, 'eth_sendTransaction', [{ to: BOB, value: '0x1' }]).finally(() => {
    isAnswered = true;
  });
  await page.getByRole('button', { name: /^Speed/ }).click();
  await expect(heading(page, 'Edit Transaction')).toBeInViewport();
  // Two sheets are open, and the key may close only the upper one.
  await page.keyboard.press('Escape');
  await expect(sheet(page, 'Edit Transaction')).toBeHidden();
  await expect(button(page, 'Confirm')).toBeEnabled();

  // Long enough away for the wallet to lock, as the PIN screen shows.
  await leaveFor(page, 180);
  await expect(heading(page, 'Enter PIN code')).toBeVisible();
  await expect(sheet(page, 'Preview Transaction')).toBeHidden();
  await typePin(page);
  await expect(sheet(page, 'Preview Transaction')).toBeVisible();
  // Checked after unlocking, when both the key and the lock have had their chance to answer the
  // request.
  expect(isAnswered).toBe(false);
  await button(page, 'Confirm').click();
  expect(await sent).toMatchObject({ result: expect.stringMatching(/^0x/) });
});

test('disconnecting a site closes its open sheet', async ({ page }) => {
  await connect(page);
  const signed = ask(page, 'personal_sign', ['hello', ALICE]);
  // Waits until the message could be signed, so that the disconnection meets a sheet that has
  // fully loaded.
  await expect(button(page, 'Sign')).toBeEnabled();
  await page.evaluate(() => globalThis.walletServices.disconnectDapps());
  // 4100 is the standard code for a site without authorization. It differs from 4001 because the
  // user didn't refuse this request.
  expect(await signed).toMatchObject({ error: { code: 4100 } });
  await expect(sheet(page, 'Preview Message')).toBeHidden();
  // A real click, which would fail if anything of the sheet still covered the page.
  await button(page, 'Settings').click();
});

test('the Tab key scrolls a sheet to the button that it focuses', async ({ page }) => {
  // A small screen, on which the sheet is too tall to show all its buttons at once.
  await page.setViewportSize({ width: 320, height: 568 });
  const refused = ask(page, 'eth_requestAccounts', [], 'https://partner-drainer.example');
  await button(page, 'Back').click({ trial: true });
  await page.keyboard.press('Tab');
  await expect(button(page, 'View connect info')).toBeFocused();
  // Ratio 1 demands the whole button; by default a single visible pixel would be enough.
  await expect(button(page, 'View connect info')).toBeInViewport({ ratio: 1 });
  await button(page, 'Back').click();
  expect(await refused).toMatchObject(USER_REJECTED);
});

test('a malicious site can be connected only if it is a partner, and only after a warning', async ({
  page,
}) => {
  const outcomes = [
    ['https://banned.example', 'Cancel'],
    ['https://drainer.example', 'Back'],
  ] as const;
  // Neither site may offer a way on, and each has a different single way out.
  for (const [site, only] of outcomes) {
    const refused = ask(page, 'eth_requestAccounts', [], site);
    await button(page, only).click({ trial: true });
    await expect(page.getByText('Potential risks:')).toBeVisible();
    await expect(button(page, 'Connect')).toBeHidden();
    await expect(button(page, 'Proceed anyway (unsafe)')).toBeHidden();
    await button(page, only).click();
    expect(await refused).toMatchObject(USER_REJECTED);
    // Waits until this sheet has closed: the next one has the same text.
    await expect(page.getByText('Potential risks:')).toBeHidden();
  }

  const partner = 'https://partner-drainer.example';
  // Stops short of "Connect", so that each caller decides what happens around that click.
  const proceed = async () => {
    await button(page, 'Proceed anyway (unsafe)').click();
    await page.getByRole('checkbox').click();
  };
  // The user changes their mind just after pressing "Connect".
  const refused = ask(page, 'eth_requestAccounts', [], partner);
  await proceed();
  // The wallet allows a second for this. On a busy machine Playwright might be too late, so the page itself presses
  // "Back".
  await button(page, 'Back').evaluate((back: HTMLElement) =>
    addEventListener('click', () => setTimeout(() => back.click(), 500), {
      capture: true,
      once: true,
    }),
  );
  // This click sets off the listener, and "Back" follows half a second later, within the wallet's
  // delay. The listener runs once, so the second attempt below goes through undisturbed.
  await button(page, 'Connect').click();
  expect(await refused).toMatchObject(USER_REJECTED);
  const connected = ask(page, 'eth_requestAccounts', [], partner);
  await proceed();
  await button(page, 'Connect').click();
  expect(await connected).toMatchObject({ result: [ALICE.toLowerCase()] });
});

test('connected dApps are listed, and lose the account when they are disconnected', async ({
  page,
}) => {
  // Three sites, so that one can be removed from the list while others stay.
  for (const name of ['garden', 'meadow', 'forest']) await connect(page, `https://${name}.example`);
  await button(page, 'Settings').click();
  await page.getByRole('button', { name: 'Connected dApps 3' }).click();
  await button(page, 'Options of meadow.example').click();
  await expect(button(page, 'Disconnect')).toBeVisible();
  // The request must close the menu, which would cover the request's sheet.
  const refused = ask(page, 'personal_sign', ['hello', ALICE]);
  await button(page, 'Cancel').click();
  expect(await refused).toMatchObject(USER_REJECTED);
  await expect(button(page, 'Disconnect')).toBeHidden();
  await button(page, 'Options of meadow.example').click();
  await button(page, 'Disconnect').click();
  await button(page, 'Yes').click();
  await expect(page.getByText('meadow.example')).toHaveCount(0);
  // `eth_accounts` opens no sheet, so it can be awaited directly. A disconnected site gets an
  // empty list and not an error.
  expect(await ask(page, 'eth_accounts', [], 'https://meadow.example')).toMatchObject({
    result: [],
  });
  await button(page, 'Disconnect all').click();
  await button(page, 'Yes').click();
  // The count on the settings page must follow the list down to zero.
  await expect(page.getByRole('button', { name: 'Connected dApps 0' })).toBeVisible();
  expect(await ask(page, 'eth_accounts')).toMatchObject({ result: [] });
});
