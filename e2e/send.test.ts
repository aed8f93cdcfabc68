/*
 * Pays from a wallet on a sandbox chain and compares what the wallet shows with what it signs and
 * what the chain does. The sandbox records each request, so tests can decode the signed
 * transactions and count them; balances and receipts come from the chain itself. Faults make the
 * node refuse or hold calls, which recreates the moments when a payment could be lost or made
 * twice. A fault has to be set before the step that it should disturb, and a held call goes on
 * once the faults are cleared.
 */
import type { Page } from '@playwright/test';
import { formatEther, Interface, parseUnits, Transaction } from 'ethers';
import { ALICE, BOB } from '../sandbox/chains/worldMap.ts';
import type { SandboxClient } from '../sandbox/client.ts';
import { expect, test } from './fixtures.ts';
import { button, followLink, heading, home, leaveFor, unlock } from './onScreen.ts';
import { chooseRecipient, preparePayment } from './payment.ts';

test.use({ device: 'pin' });

/**
 * Marks where the requests of the current test begin, so that broadcasts of earlier tests aren't
 * counted.
 */
let start: number;
test.beforeEach(async ({ sandbox }) => {
  start = await sandbox.mark();
});

const KESTREL = 2020;
const FUSD = '0x2020000000000000000000000000000000000001';
const NODE = `/chains/${KESTREL}/`;
const SEND = 'eth_sendRawTransaction';
/**
 * Only what the tests need: to read token balances, to recognise a request for the decimals, and
 * to build the expected transfer.
 */
const erc20 = new Interface([
  'function balanceOf(address) view returns (uint256)',
  'function decimals() view returns (uint8)',
  'function transfer(address to, uint256 value)',
]);

/** Only visible texts, since covered screens stay in the page. */
const text = (page: Page, content: string | RegExp) =>
  page.getByText(content, { exact: true }).filter({ visible: true });
const confirm = (page: Page) => button(page, 'Confirm');
const activity = (page: Page) => heading(page, 'Activity');

/** The transactions that the wallet has broadcast, each only once. */
async function readSent(sandbox: SandboxClient) {
  const requests = await sandbox.requestsSince(start);
  const bodies = requests.filter(({ body }) => body.includes(SEND)).map(({ body }) => body);
  // At least 100 hex digits excludes addresses (40) and hashes (64), which leaves the signed
  // bytes. The set merges repeated broadcasts of the same bytes, but a change of nonce or fee
  // makes another transaction and counts separately.
  const signed = new Set(bodies.flatMap(body => body.match(/0x[\da-f]{100,}/g) ?? []));
  return [...signed].map(bytes => Transaction.from(bytes));
}

async function readBalances(sandbox: SandboxClient, token: string | undefined) {
  const read = async (owner: string) => {
    // Without a token this reads native coins. Both branches get hex text from the node, which
    // BigInt parses.
    if (!token)
      return BigInt(String(await sandbox.rpc(KESTREL, 'eth_getBalance', owner, 'latest')));
    const data = erc20.encodeFunctionData('balanceOf', [owner]);
    return BigInt(String(await sandbox.rpc(KESTREL, 'eth_call', { to: token, data }, 'latest')));
  };
  return { alice: await read(ALICE), bob: await read(BOB) };
}

/** Confirms a payment that the node refuses. */
async function payInVain(page: Page, sandbox: SandboxClient) {
  const json = { error: { code: -32003, message: 'the pool is full' } };
  // The fault ends after two broadcasts, so that a later attempt can succeed.
  await sandbox.addFault(NODE, { rpcMethod: SEND, json, times: 2 });
  await confirm(page).click();
  await expect(page.getByText('RPC error. Please try again later.')).toBeVisible();
}

/** Confirms a payment that the node refuses although the chain has it. */
async function payInDoubt(page: Page, sandbox: SandboxClient) {
  await payInVain(page, sandbox);
  const [refused] = await readSent(sandbox);
  // Hands the same signed bytes to the chain, so the payment exists although the wallet was told
  // that it failed.
  await sandbox.rpc(KESTREL, SEND, refused?.serialized);
}

/** Checks that a second attempt to pay 1.5 KEL hasn't paid twice. */
async function expectPaidOnce(page: Page, sandbox: SandboxClient, before: bigint) {
  const warning = page.getByText('Your first attempt may have gone through');
  // Either outcome is fine, a warning or a sent payment. Both may match at once, and an assertion
  // on several elements would fail, hence the first.
  await expect(warning.or(activity(page)).first()).toBeVisible();
  const { bob } = await readBalances(sandbox, undefined);
  // A second payment would make the difference 3 instead of 1.5.
  expect(bob - before).toBe(parseUnits('1.5'));
}

/**
 * The cases differ in more than the token: one recipient is an address, the other a name that must
 * resolve to the same address. With 6 decimals 1.25 is 1250000 units, with 18 it is 1.25 × 10^18.
 */
const payments = [
  { what: 'native coins', symbol: 'KEL', decimals: 18, recipient: BOB, token: undefined },
  { what: 'an ERC-20 token', symbol: 'FUSD', decimals: 6, recipient: 'bob.kel', token: FUSD },
];

for (const { what, symbol, decimals, recipient, token } of payments) {
  test(`sends ${what} exactly as the preview says`, async ({ wallet, sandbox }) => {
    const before = await readBalances(sandbox, token);
    await unlock(wallet);
    await preparePayment(wallet, { symbol, recipient, amount: '1.25' });
    await expect(text(wallet, `1.25 ${symbol}`)).toBeVisible();
    await expect(text(wallet, 'bob.kel')).toBeVisible();
    await expect(button(wallet, `Copy address ${BOB}`)).toBeVisible();
    await expect(confirm(wallet)).toBeEnabled();
    // Read before confirming, because the preview is gone afterwards.
    const fee = await text(wallet, /^0\.\d+ KEL$/).textContent();
    await confirm(wallet).click();
    await expect(activity(wallet)).toBeVisible();
    await expect(wallet.getByText(`-1.25 ${symbol}`)).toBeVisible();

    const amount = parseUnits('1.25', decimals);
    const [sent, ...others] = await readSent(sandbox);
    expect(others).toEqual([]);
    if (!sent) throw new Error('Nothing was sent');
    // A token payment goes to the contract with no coins attached, and the recipient and amount
    // are in its data. A native payment has no data.
    expect(sent).toMatchObject(
      token
        ? { to: token, value: 0n, data: erc20.encodeFunctionData('transfer', [BOB, amount]) }
        : { to: BOB, value: amount, data: '0x' },
    );
    // The preview shows the upper bound, gas limit times gas price. For example, 21000 gas at 2
    // gwei is 0.000042 KEL.
    expect(`${formatEther(sent.gasLimit * (sent.gasPrice ?? 0n))} KEL`).toBe(fee);
    const receipt = await sandbox.rpc(KESTREL, 'eth_getTransactionReceipt', sent.hash);
    expect(receipt).toMatchObject({ status: '0x1' });
    // What the sender really pays depends on the gas used, not the limit. For a token it is 0
    // here, since the fee is taken in KEL and the compared balances are in the token.
    const paid = token
      ? 0n
      : BigInt((receipt as { gasUsed: string }).gasUsed) * (sent.gasPrice ?? 0n);
    const after = await readBalances(sandbox, token);
    expect(after).toEqual({ alice: before.alice - amount - paid, bob: before.bob + amount });
  });
}

test('sends with the gas price, gas limit and nonce that the user chose', async ({
  wallet,
  sandbox,
}) => {
  // The count is the next free nonce, so one more differs from what the wallet would pick by
  // itself. With a count of 5 this is 6. The gap keeps the transaction from being mined, so the
  // test checks only its signed fields.
  const nonce = Number(await sandbox.rpc(KESTREL, 'eth_getTransactionCount', ALICE, 'latest')) + 1;
  await unlock(wallet);
  await preparePayment(wallet);
  await expect(confirm(wallet)).toBeEnabled();
  await button(wallet, 'Speed: Normal').click();
  await wallet.getByRole('textbox', { name: 'Gas Price' }).fill('7');
  await wallet.getByRole('textbox', { name: 'Gas Limit' }).fill('50000');
  await button(wallet, 'Edit').click();
  await wallet.getByRole('textbox', { name: 'Nonce' }).fill(`${nonce}`);
  await button(wallet, 'Done').click();
  await expect(wallet.getByRole('dialog')).toBeHidden();
  // 50000 gas at 7 gwei is 350000 gwei, or 0.00035 KEL.
  await expect(text(wallet, '0.00035 KEL')).toBeVisible();
  await confirm(wallet).click();
  await expect(activity(wallet)).toBeVisible();
  expect(await readSent(sandbox)).toMatchObject([
    { to: BOB, gasPrice: 7_000_000_000n, gasLimit: 50_000n, nonce },
  ]);
});

test("a payment that a link interrupts with another one doesn't continue with the other one's token", async ({
  wallet,
}) => {
  await unlock(wallet);
  await preparePayment(wallet);
  await expect(confirm(wallet)).toBeEnabled();
  await followLink(wallet, 'ravuvedazavar://select_token');
  await wallet
    .getByRole('button', { name: /\bFUSD\b/ })
    .filter({ visible: true })
    .click();
  await expect(text(wallet, /\(FUSD\)$/)).toBeVisible();
  // Going back twice must end at home, not at the interrupted confirmation, which would now have
  // the other token.
  await wallet.goBack();
  await wallet.goBack();
  await expect(home(wallet)).toBeVisible();
  await expect(confirm(wallet)).toBeHidden();
});

test('a new payment stays open when the previous one has been sent', async ({
  wallet,
  sandbox,
}) => {
  await unlock(wallet);
  await preparePayment(wallet);
  await sandbox.addFault(NODE, { rpcMethod: SEND, hold: true });
  await confirm(wallet).click();
  // The broadcast must be out before the link opens a new payment; otherwise there is no earlier
  // one to finish.
  await expect.poll(() => readSent(sandbox)).toHaveLength(1);
  await followLink(wallet, 'ravuvedazavar://select_token');
  await wallet
    .getByRole('button', { name: /\bFUSD\b/ })
    .filter({ visible: true })
    .click();
  await expect(text(wallet, /\(FUSD\)$/)).toBeVisible();
  // Releases the first payment only now, so that it completes while the second one is open.
  await sandbox.clearFaults();
  await expect(wallet.getByText('Your earlier payment has been sent.')).toBeVisible();
  await wallet.getByRole('textbox', { name: 'To KNS or Address' }).fill(BOB);
  await button(wallet, 'Enter amount').click();
  // The new payment must have kept its token and still be usable.
  await expect(text(wallet, '0 FUSD')).toBeVisible();
});

test("a preview reads the token's decimals at once, so that the scan shows no unknown amount", async ({
  wallet,
  sandbox,
}) => {
  await unlock(wallet);
  await chooseRecipient(wallet, { symbol: 'FUSD' });
  await wallet.keyboard.type('2');
  await expect(button(wallet, 'Preview')).toBeEnabled();
  // Holds the gas estimate so that the preview can't complete. A request for the decimals must
  // show up all the same, so it can't depend on the estimate.
  await sandbox.addFault(NODE, { rpcMethod: 'eth_estimateGas', hold: true });
  await button(wallet, 'Preview').click();
  const decimals = erc20.encodeFunctionData('decimals');
  const isAsked = async () =>
    (await sandbox.requestsSince(start)).some(({ body }) => body.includes(decimals));
  await expect.poll(isAsked).toBe(true);
  await sandbox.clearFaults();
  await expect(confirm(wallet)).toBeEnabled();
});

test("a malicious payment is blocked, and one with a warning isn't", async ({
  page: wallet,
  sandbox,
}) => {
  const verdict = { reason: 'known_drainer', description: 'It takes all.' };
  await sandbox.changeSettings({ verdict: { result_type: 'malicious', ...verdict } });
  // At the start, the wallet fails to load which chains can be scanned.
  await sandbox.addFault('/manager/proxy/v3/public/configurations', { malformed: true, times: 1 });
  // The clock has to be installed before the page loads, so that the timers of the wallet run on
  // it from the start.
  await wallet.clock.install();
  await wallet.goto('/');
  await unlock(wallet);
  await preparePayment(wallet);
  await expect(button(wallet, 'Malicious: “known_drainer”')).toBeVisible();
  // In the first second, "Confirm" is disabled for every payment.
  await wallet.clock.runFor(2000);
  // The time after which every payment can be confirmed has passed, so only the verdict can still
  // disable the button.
  await expect(confirm(wallet)).toBeDisabled();

  // The verdict changes on the server only, so the test leaves the preview and opens it again to
  // get a new scan.
  await sandbox.changeSettings({ verdict: { result_type: 'warning', ...verdict } });
  await button(wallet, 'Back').click();
  await button(wallet, 'Preview').click();
  await expect(button(wallet, 'Warning: “known_drainer”')).toBeVisible();
  await expect(confirm(wallet)).toBeEnabled();
});

test.describe('a node that stops responding', () => {
  test('gets a payment only once, and the wallet lists it as sent', async ({ page, sandbox }) => {
    const before = await readBalances(sandbox, undefined);
    await page.clock.install();
    await page.goto('/');
    await unlock(page);
    await preparePayment(page);
    await expect(confirm(page)).toBeEnabled();
    await sandbox.addFault(NODE, { rpcMethod: SEND, hold: true });
    // The second click of the pair must not start a second payment.
    await confirm(page).dblclick();
    await expect.poll(() => readSent(sandbox)).toHaveLength(1);
    // While the broadcast is pending, "Back" must not leave the preview.
    await button(page, 'Back').click();
    await expect(heading(page, 'Preview Transaction')).toBeVisible();
    await page.clock.runFor(3000);
    await expect(page.getByText(/^Waiting for the network/)).toBeVisible();
    // Together with the 3 seconds before, this makes 15. The wallet then lists the payment
    // although the node is still silent.
    await page.clock.runFor(12_000);
    await expect(activity(page)).toBeVisible();
    await expect(page.getByText('-1.5 KEL')).toBeVisible();
    // The held broadcast now reaches the chain, and the balance is polled because that takes a
    // moment.
    await sandbox.clearFaults();
    const readPaid = async () => (await readBalances(sandbox, undefined)).bob - before.bob;
    await expect.poll(readPaid).toBe(parseUnits('1.5'));
    expect(await readSent(sandbox)).toHaveLength(1);
  });
});

test('a payment that the node refuses can be sent again with the same nonce', async ({
  wallet,
  sandbox,
}) => {
  await unlock(wallet);
  await preparePayment(wallet);
  await payInVain(wallet, sandbox);
  await confirm(wallet).click();
  await expect(activity(wallet)).toBeVisible();
  const nonces = (await readSent(sandbox)).map(({ nonce }) => nonce);
  // Two attempts with the same nonce can't both be mined, even if their fees differ. With
  // different nonces, both could go through.
  expect(new Set(nonces).size).toBe(1);
});

test("a payment that the chain has despite a refusal isn't paid twice", async ({
  page,
  sandbox,
}) => {
  const before = await readBalances(sandbox, undefined);
  await page.clock.install();
  await page.goto('/');
  await unlock(page);
  await preparePayment(page);
  await payInDoubt(page, sandbox);

  // Long enough for the wallet to fetch its next nonce from the chain.
  await page.clock.runFor(16_000);
  await confirm(page).click();
  // With the same fee it is the same transaction, and the node responds that it already has it.
  await expectPaidOnce(page, sandbox, before.bob);
});

test("a payment that the chain has despite a refusal isn't paid twice after going back and forth", async ({
  wallet,
  sandbox,
}) => {
  const before = await readBalances(sandbox, undefined);
  await unlock(wallet);
  await preparePayment(wallet);
  await payInDoubt(wallet, sandbox);

  // Reopening the preview prepares the payment anew, and the wallet must still not pay a second
  // time.
  await button(wallet, 'Back').click();
  await button(wallet, 'Preview').click();
  await confirm(wallet).click();
  await expectPaidOnce(wallet, sandbox, before.bob);
});

test("a payment doesn't replace one that the account makes on another device at the same time", async ({
  wallet,
  sandbox,
}) => {
  await unlock(wallet);
  await preparePayment(wallet);
  await expect(confirm(wallet)).toBeEnabled();
  // Without automatic mining, both payments wait in the pool together, where one could replace the
  // other.
  await sandbox.rpc(KESTREL, 'evm_setAutomine', false);
  const gasPrice = `0x${(2 * 10 ** 9).toString(16)}`;
  // This is a plain transfer of 7 wei with 21000 gas (0x5208) at 2 gwei. It takes a nonce after
  // the wallet has already prepared its own payment.
  const payment = { from: ALICE, to: BOB, value: '0x7', gas: '0x5208', gasPrice };
  const other = await sandbox.rpc(KESTREL, 'eth_sendTransaction', payment);
  await confirm(wallet).click();
  await expect(activity(wallet)).toBeVisible();
  await sandbox.rpc(KESTREL, 'evm_mine');
  const [own] = await readSent(sandbox);
  // A replaced transaction would have no receipt, so both need a successful one.
  for (const hash of [other, own?.hash]) {
    const receipt = await sandbox.rpc(KESTREL, 'eth_getTransactionReceipt', hash);
    expect(receipt).toMatchObject({ status: '0x1' });
  }
});

const interruptions = [
  ['is closed', (wallet: Page) => wallet.reload()],
  ['locks itself', (wallet: Page) => leaveFor(wallet, 600)],
] as const;

for (const [what, interrupt] of interruptions) {
  test(`a payment is sent only once, and listed, if the wallet ${what} meanwhile`, async ({
    wallet,
    sandbox,
  }) => {
    await unlock(wallet);
    await preparePayment(wallet);
    // Holds only the first broadcast. If the wallet sends again after the interruption, that
    // request gets through.
    await sandbox.addFault(NODE, { rpcMethod: SEND, hold: true, times: 1 });
    await confirm(wallet).click();
    await expect.poll(() => readSent(sandbox)).toHaveLength(1);
    await interrupt(wallet);
    await sandbox.clearFaults();
    await unlock(wallet);
    await wallet.getByRole('tab', { name: 'Activity' }).click();
    await expect(wallet.getByText('-1.5 KEL')).toBeVisible();
    // Repeating the same signed bytes is allowed and counts once; a newly signed payment would
    // make it two.
    expect(await readSent(sandbox)).toHaveLength(1);
  });
}

for (const [what, interrupt] of interruptions) {
  test(`a payment is still made if its node doesn't respond and the wallet ${what}`, async ({
    wallet,
    sandbox,
  }) => {
    const before = await readBalances(sandbox, undefined);
    await unlock(wallet);
    await preparePayment(wallet);
    // A trial click waits until the button can be clicked but doesn't click it. The preview must
    // be ready before the next line cuts off the node.
    await confirm(wallet).click({ trial: true });
    // With no method given, this holds every call to the node, not just the broadcast.
    await sandbox.addFault(NODE, { hold: true });
    await confirm(wallet).click();
    const listKeys = () => wallet.evaluate(() => Object.keys(localStorage).join());
    // Interrupting is fair only once the signed transaction is on the device, because the wallet
    // needs it to finish the payment after the unlock.
    await expect.poll(listKeys).toContain('signedTransaction:');
    await interrupt(wallet);
    await sandbox.clearFaults();
    await unlock(wallet);
    const readPaid = async () => (await readBalances(sandbox, undefined)).bob - before.bob;
    await expect.poll(readPaid).toBe(parseUnits('1.5'));
  });
}
