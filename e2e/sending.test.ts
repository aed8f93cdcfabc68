/*
 * Takes the wallet through payments and swaps while the sandbox's node refuses, drops or holds its
 * requests, and checks that the user's money moves once and that the screen tells the truth about
 * it. A test prepares a form, sets a fault, presses the button that sends, and clears the fault to
 * let things go on. Two sources are compared: the rows and notices that the wallet shows, and the
 * transactions that the sandbox reports. Requests are counted from a mark that is renewed before
 * each test.
 */
import type { Locator, Page } from '@playwright/test';
import { formatEther, toBeHex, ZeroAddress } from 'ethers';
import { ALICE, BOB } from '../sandbox/chains/worldMap.ts';
import type { SandboxClient } from '../sandbox/client.ts';
import { readChain } from './disturbances/compare.ts';
import { expect, test } from './fixtures.ts';
import { button, dropTimeLimits, followLink, heading, home, leaveFor } from './onScreen.ts';
import { preparePayment } from './payment.ts';
import { amountField, prepareSwap, startSwap } from './swapping.ts';

test.use({ device: 'none', expectedErrors: [/ERR_EMPTY_RESPONSE/] });

let start: number;
test.beforeEach(async ({ wallet, sandbox }) => {
  // The mark comes before the wait for the home screen, so requests that the wallet makes
  // meanwhile count too. Tests that need an exact number therefore compare it with an earlier
  // count.
  start = await sandbox.mark();
  await home(wallet).waitFor();
});

const KESTREL = 2020;
const FUSD = '0x2020000000000000000000000000000000000001';
const NODE = `/chains/${KESTREL}/`;
const SEND = 'eth_sendRawTransaction';
const GET_NONCE = 'eth_getTransactionCount';

const confirm = (page: Page) => button(page, 'Confirm');
/**
 * A string as a name matches part of the button's name, and the minus sign makes it exact enough:
 * '-2 KEL' isn't found in '-12 KEL'.
 */
const row = (page: Page, amount: string) => page.getByRole('button', { name: `-${amount} KEL` });

/** The amounts in KEL of the account's successful transactions, sorted. */
async function readMined(sandbox: SandboxClient): Promise<string[]> {
  const sent = await readChain(sandbox);
  const good = sent.filter(({ outcome }) => outcome === 'Succeeded');
  // The amounts are sorted as strings, so '10.0' would come before '2.0'. Whole amounts get a
  // decimal, so a payment of '2' is read as '2.0'.
  return good.map(({ value }) => formatEther(value)).sort();
}

async function mine(sandbox: SandboxClient): Promise<string[]> {
  // While automine is off, transactions stay in the pool until this call makes a block.
  await sandbox.rpc(KESTREL, 'evm_mine');
  return readMined(sandbox);
}

/**
 * Looks for the method's name anywhere in the body, so it counts requests, not calls: a batch that
 * named the method twice would count once.
 */
const countAsked = async (sandbox: SandboxClient, method: string) =>
  (await sandbox.requestsSince(start)).filter(({ body }) => body.includes(method)).length;

/** Presses a button while the node refuses all transactions, and waits for the notice. */
async function pressInVain(sandbox: SandboxClient, press: () => Promise<void>, notice: Locator) {
  const json = { error: { code: -32003, message: 'the pool is full' } };
  await sandbox.addFault(NODE, { rpcMethod: SEND, json });
  await press();
  // The fault must last until the notice appears. Otherwise a repeated broadcast could get
  // through, and the payment would no longer be a refused one.
  await notice.waitFor();
  await sandbox.clearFaults();
}

/**
 * Sends some requests to the node, one after another. Meanwhile the wallet has time for its own, on a slow machine,
 * too.
 */
const letAsk = (page: Page) =>
  page.evaluate(async url => {
    // This method is neither of those that the tests count or hold, so these requests change no
    // count and aren't held up themselves.
    const body = JSON.stringify({ jsonrpc: '2.0', id: 1, method: 'eth_chainId' });
    for (let left = 40; left > 0; left--) await fetch(url, { method: 'POST', body });
  }, `http://localhost:8082${NODE}rpc`);

test('a payment that is refused first and then gets no response is made only once', async ({
  wallet,
  sandbox,
}) => {
  await preparePayment(wallet);
  const notice = wallet.getByText('RPC error. Please try again later.');
  await pressInVain(sandbox, () => confirm(wallet).click(), notice);
  // Without an `rpcMethod`, the fault applies to every request to the node, so the wallet can't
  // find out either what became of its payment.
  await sandbox.addFault(NODE, { drop: 'request' });
  await confirm(wallet).click();
  await expect(row(wallet, '1.5')).toBeVisible();
  await sandbox.clearFaults();
  await expect.poll(() => readMined(sandbox)).toEqual(['1.5']);
  // The row must have settled before the next check, because `isVisible` answers at once and
  // doesn't wait.
  await expect(row(wallet, '1.5').getByRole('progressbar')).toHaveCount(0);

  // If the list says that the payment was dropped, the user pays again.
  if (await row(wallet, '1.5').getByText('Dropped').isVisible()) {
    await wallet.getByRole('tab', { name: 'Home' }).click();
    await preparePayment(wallet);
    await confirm(wallet).click();
    await expect(heading(wallet, 'Activity')).toBeVisible();
  }
  // A second payment would make this ['1.5', '1.5'].
  expect(await readMined(sandbox)).toEqual(['1.5']);
});

test('a payment that is confirmed while a swap continues after its approval gets its own nonce', async ({
  wallet,
  sandbox,
}) => {
  // Removes the best offer, which needs no approval.
  await sandbox.addFault('/manager/proxy/v3/public/swap/quotes', { remove: ['/data/quotes/0'] });
  await followLink(wallet, `ravuvedazavar://dex/${KESTREL}/${FUSD}/${KESTREL}/${ZeroAddress}`);
  await amountField(wallet, 'From').fill('10');
  // The approval now stays in the pool until `evm_mine`, which leaves time to prepare the payment
  // while the swap waits.
  await sandbox.rpc(KESTREL, 'evm_setAutomine', false);
  await startSwap(wallet);
  await expect.poll(() => countAsked(sandbox, SEND)).toBeGreaterThan(0);
  await button(wallet, 'Back').click();
  await preparePayment(wallet);
  // A trial click waits until the button could be pressed, but doesn't press it. The form must be
  // ready before the nonce requests are held.
  await confirm(wallet).click({ trial: true });

  // The swap fetches its nonce, and the payment does the same before the swap is broadcast.
  await sandbox.addFault(NODE, { rpcMethod: GET_NONCE, hold: true });
  // Counted before the block is mined, so that a higher count shows that the swap has gone on
  // after its approval and is asking for a nonce.
  const asked = await countAsked(sandbox, GET_NONCE);
  await sandbox.rpc(KESTREL, 'evm_mine');
  await expect.poll(() => countAsked(sandbox, GET_NONCE)).toBeGreaterThan(asked);
  await confirm(wallet).click();
  await expect(wallet.getByRole('button', { name: 'Confirm', disabled: false })).toHaveCount(0);
  // Gives the payment time to send its own nonce request while the swap's is still held. Without
  // this, the two might not overlap.
  await letAsk(wallet);
  await sandbox.clearFaults();
  // Three broadcasts are expected: the approval, the payment and the swap.
  await expect.poll(() => countAsked(sandbox, SEND)).toBeGreaterThan(2);
  // Each poll mines another block, as the last two may arrive apart. The approval and the swap of
  // a token carry no KEL and appear as '0.0'. With a shared nonce, one of the three would be
  // missing.
  await expect.poll(() => mine(sandbox)).toEqual(['0.0', '0.0', '1.5']);
});

const tries = [
  {
    what: 'payment',
    prepare: (page: Page) => preparePayment(page),
    press: (page: Page) => confirm(page).click(),
    refusal: 'RPC error. Please try again later.',
    end: /^Your first attempt may have gone through/,
  },
  {
    what: 'swap',
    prepare: (page: Page) => prepareSwap(page, '1.5'),
    press: startSwap,
    refusal: 'Swap failed',
    end: /^Your first attempt may have gone through/,
  },
];

for (const { what, prepare, press, refusal, end } of tries) {
  // The value is passed to automine: with true, the other transaction is mined on arrival and its
  // nonce is used up. With false, it waits in the pool until the end of the test.
  for (const isMined of [false, true]) {
    test(`retrying a refused ${what} sends nothing if another transaction was ${isMined ? 'mined' : 'sent'} meanwhile`, async ({
      wallet,
      sandbox,
    }) => {
      await prepare(wallet);
      await pressInVain(sandbox, () => press(wallet), wallet.getByText(refusal));
      await sandbox.rpc(KESTREL, 'evm_setAutomine', isMined);
      const cheap = { gas: '0x5208', gasPrice: toBeHex(1_100_000_000) };
      // The gas is 21,000, the cost of a plain transfer. The value is 10^17 wei, or 0.1 KEL, which
      // is the one amount expected at the end.
      const other = { from: ALICE, to: BOB, value: toBeHex(10n ** 17n), ...cheap };
      await sandbox.rpc(KESTREL, 'eth_sendTransaction', other);
      // Counted after the refused attempt, so an equal count later means that the second press
      // broadcast nothing.
      const sent = await countAsked(sandbox, SEND);
      await press(wallet);
      await expect(wallet.getByText(end)).toBeVisible();
      expect(await countAsked(sandbox, SEND)).toBe(sent);
      expect(await mine(sandbox)).toEqual(['0.1']);
    });
  }
}

/**
 * Each entry names the request that brings the last term (`held`), the text by which that term is
 * recognised (`shown`) and the button that must wait for it (`last`).
 */
const lastTerms = [
  {
    what: 'a payment',
    held: '/manager/proxy/v3/public/simulate',
    prepare: (page: Page) => preparePayment(page),
    last: 'Confirm',
    shown: '-1.5',
  },
  {
    what: 'a swap',
    held: '/manager/proxy/public/v1/kestrel/gas-suggestion',
    prepare: async (page: Page) => {
      await followLink(page, `ravuvedazavar://dex/${KESTREL}/${ZeroAddress}/${KESTREL}/${FUSD}`);
      await amountField(page, 'From').fill('10');
      // The quote has arrived once this holds, so the fee is what the screen still lacks.
      await expect(amountField(page, 'Receive')).toHaveValue(/^18/);
    },
    last: 'Swap now',
    shown: /^\(0\.0\d+ KEL\)$/,
  },
];

for (const { what, held, prepare, last, shown } of lastTerms) {
  test(`${what} can't be confirmed in the moment when the last of its terms appears`, async ({
    wallet,
    sandbox,
  }) => {
    await wallet.clock.install();
    await sandbox.addFault(held, { hold: true });
    await prepare(wallet);
    await button(wallet, last).waitFor();
    // The screen has now been open for more than a second. The clock stays stopped, so no other second can pass.
    await wallet.clock.pauseAt(await wallet.evaluate(() => Date.now() + 1000));
    // Runs the timers of these two seconds, so a delay that began when the screen opened is over.
    // What disables the button below must have begun with the last term.
    await wallet.clock.runFor(2000);
    await sandbox.clearFaults();
    await wallet.getByText(shown, { exact: true }).waitFor({ state: 'attached' });
    await expect(button(wallet, last)).toBeDisabled();
    await wallet.clock.resume();
    await expect(button(wallet, last)).toBeEnabled();
  });
}

test('the open details of a swap show that the node has refused it', async ({
  wallet,
  sandbox,
}) => {
  await prepareSwap(wallet, '1.5');
  await dropTimeLimits(wallet);
  const json = { error: { code: -32000, message: 'insufficient funds' } };
  // The broadcast is held first and gets this error when the faults are cleared, so the details
  // can be opened in between.
  await sandbox.addFault(NODE, { rpcMethod: SEND, hold: true, json });
  await startSwap(wallet);
  await expect.poll(() => countAsked(sandbox, SEND)).toBeGreaterThan(0);
  await button(wallet, 'Back').click();
  await wallet.getByRole('tab', { name: 'Activity' }).click();
  await wallet.getByRole('button', { name: 'KEL → FUSD' }).click();
  await expect(wallet.getByText('Waiting', { exact: true }).last()).toBeVisible();
  await sandbox.clearFaults();
  await expect(wallet.getByText('Not sent')).toBeVisible();
});

test('after a payment that never reached its chain, the next two are both made', async ({
  wallet,
  sandbox,
}) => {
  // Only broadcasts are dropped. The node still answers other requests, so the wallet can learn
  // that the payment isn't there.
  await sandbox.addFault(NODE, { rpcMethod: SEND, drop: 'request' });
  const pay = async (amount: string) => {
    await preparePayment(wallet, { amount });
    await confirm(wallet).click();
    await expect(row(wallet, amount)).toBeVisible();
  };
  await pay('1.5');
  // Each try leaves the wallet anew, and the short timeout keeps a failed try from using up the
  // time for the next.
  await expect(async () => {
    await leaveFor(wallet, 3600);
    await expect(row(wallet, '1.5')).toContainText('Dropped', { timeout: 1000 });
  }).toPass();

  for (const amount of ['2', '3']) {
    await wallet.getByRole('tab', { name: 'Home' }).click();
    await pay(amount);
  }
  await sandbox.clearFaults();
  // Both were confirmed while broadcasts still failed. With the same nonce, only one of them could
  // be mined.
  await expect.poll(() => readMined(sandbox)).toEqual(['2.0', '3.0']);
});

test('a payment with the same nonce and a higher fee replaces one that still waits for its node', async ({
  wallet,
  sandbox,
}) => {
  await sandbox.rpc(KESTREL, 'evm_setAutomine', false);
  await sandbox.addFault(NODE, { rpcMethod: SEND, drop: 'request' });
  await preparePayment(wallet);
  await confirm(wallet).click();
  await expect(row(wallet, '1.5')).toContainText('Waiting');
  await wallet.getByRole('tab', { name: 'Home' }).click();
  await preparePayment(wallet, { amount: '2' });
  await wallet.getByRole('button', { name: /^Speed/ }).click();
  // If the nonce isn't edited, the payment gets the next free one, so the form must show that. If it showed the nonce
  // of the first payment, a user who wants to replace that payment would leave the field unchanged, and pay both.
  const nonce = wallet.getByRole('textbox', { name: 'Nonce' });
  // The first payment has nonce 0 in the wallet, although the node never received it.
  await expect(nonce).toHaveValue('1');
  await button(wallet, 'Edit').click();
  await nonce.fill('0');
  await expect(wallet.getByText(/Increase it/)).toHaveCount(0);
  await wallet.getByRole('tab', { name: 'FAST' }).click();
  await button(wallet, 'Done').click();
  await confirm(wallet).click();
  await expect(row(wallet, '2')).toBeVisible();
  await sandbox.clearFaults();
  const readPool = async () => JSON.stringify(await sandbox.rpc(KESTREL, 'txpool_content'));
  // The payment must be in the pool before `mine` runs, since a block contains just what has
  // arrived. It is recognised by its value of 2 KEL in wei, in hex.
  await expect.poll(readPool).toContain(toBeHex(2n * 10n ** 18n));
  expect(await mine(sandbox)).toEqual(['2.0']);
  await expect(row(wallet, '1.5')).toContainText('Dropped');
});
