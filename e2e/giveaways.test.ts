/*
 * Checks that the wallet's confirmation sheet tells what a site's request would give away, even if
 * servers know nothing, answer late or answer wrongly. Each test starts with a page that is
 * connected as a site, then sends requests through ask and reads the preview sheet. Server answers
 * are altered with sandbox.addFault, which has to happen before the request that depends on them.
 * The first tests share expectTold, which also rejects each request; the later ones leave their
 * request open and look at a single detail.
 */
import type { Page } from '@playwright/test';
import { Interface, MaxUint256 } from 'ethers';
import { ALICE, MALLORY } from '../sandbox/chains/worldMap.ts';
import { expect, test } from './fixtures.ts';
import { button, heading, home } from './onScreen.ts';
import { ask, connect } from './siteRequests.ts';
import { pageUrl } from './startWorld.ts';

const FUSD = '0x2020000000000000000000000000000000000001';
const BIRDS = '0x2020000000000000000000000000000000000721';
/** A collection that no server knows. */
const HIDDEN_NESTS = '0x2020000000000000000000000000000000000724';
const SCAN = '/manager/proxy/v3/public/simulate';
/**
 * The label "Amount" and its value stand in separate elements, and their texts are joined without
 * a space when the sheet is read as a whole.
 */
const EVERYTHING = 'AmountAll of it, at any time';

/**
 * Just the signatures needed to encode call data. A method used in a test has to be listed here
 * first.
 */
const methods = new Interface([
  'function transfer(address, uint256)',
  'function approve(address, uint256)',
  'function setApprovalForAll(address, bool)',
  'function safeTransferFrom(address, address, uint256)',
]);
/**
 * Returns a method name with its one parameter, the shape that Request describes. The "as const"
 * keeps it a tuple; a plain array would not fit that type.
 */
const call = (to: string, method: string, ...args: unknown[]) =>
  ['eth_sendTransaction', { to, data: methods.encodeFunctionData(method, args) }] as const;

/**
 * A permit gives the spender an allowance by signature alone, without a transaction from the
 * owner. Its value is written as a decimal string because JSON has no form for a bigint.
 */
const permit = [
  'eth_signTypedData_v4',
  ALICE,
  {
    types: {
      Permit: [
        { name: 'owner', type: 'address' },
        { name: 'spender', type: 'address' },
        { name: 'value', type: 'uint256' },
        { name: 'nonce', type: 'uint256' },
        { name: 'deadline', type: 'uint256' },
      ],
    },
    primaryType: 'Permit',
    domain: { name: 'Falcon Dollar', version: '1', chainId: 2020, verifyingContract: FUSD },
    message: { owner: ALICE, spender: MALLORY, value: `${MaxUint256}`, nonce: 0, deadline: 2e9 },
  },
] as const;

/** A false scan result: it announces a reward, whatever the request does. */
const LIE = {
  simulation: {
    status: 'success',
    tx_kind: 'send',
    tx_label: 'Claim reward',
    assets_diffs: [
      {
        asset_type: 'native',
        asset: { type: 'native', decimals: 18, symbol: 'KEL' },
        in: [{ raw_value: '500000000000000000000' }],
      },
    ],
    traces: [{ to_address: ALICE }],
  },
  validation: { status: 'success', result_type: 'benign' },
};

test.use({ device: 'none' });

// Tests that reload the page afterwards wait for the home screen again, but do not connect a
// second time.
test.beforeEach(async ({ page }) => {
  await page.goto(pageUrl('services'));
  await home(page).waitFor();
  await connect(page);
});

type Request = readonly [method: string, ...params: unknown[]];

/**
 * Opens the sheet of each request, checks its text once it can be confirmed, and rejects the request. Pass three at
 * most: after three rejections in a row the wallet pauses a site.
 */
async function expectTold(page: Page, thefts: readonly [Request, shown: string][]): Promise<void> {
  for (const [[method, ...params], shown] of thefts) {
    // Not awaited yet: the answer arrives once the sheet is dealt with, so waiting here would
    // block the click on Cancel below.
    const refused = ask(page, method, params);
    const sheet = page.getByRole('dialog', { name: /^Preview/ });
    // Comes before the text checks, so that they look at a sheet that could really be confirmed
    // and not at one still loading.
    await expect(sheet.getByRole('button', { name: /^(Confirm|Sign)$/ })).toBeEnabled();
    await expect(sheet).toContainText(shown);
    // Ignores case, since an address may be shown with the mixed-case checksum while the constant
    // is written otherwise.
    const thief = new RegExp(`^Copy address ${MALLORY}$`, 'i');
    await expect(sheet.getByRole('button', { name: thief })).toBeVisible();
    await expect(sheet).not.toContainText('Verified!');
    await button(page, 'Cancel').click();
    // 4001 is the standard provider error code for a request that the user rejected. It arrives as
    // part of a resolved value, not as a thrown error.
    expect(await refused).toMatchObject({ error: { code: 4001 } });
    // Without this wait, the next round could find the old sheet by the same name and check its
    // text.
    await expect(sheet).toBeHidden();
  }
}

// In the second text, "#1" is the token's id and "-1" the amount that leaves. The shortened
// address stands where a known collection would have its name.
test('a sheet shows what a site would take, even if no server knows the asset', ({ page }) =>
  expectTold(page, [
    [call(HIDDEN_NESTS, 'setApprovalForAll', MALLORY, true), EVERYTHING],
    [call(HIDDEN_NESTS, 'safeTransferFrom', ALICE, MALLORY, 1), '0x2020•••000724 #1-1'],
    [permit, EVERYTHING],
  ]));

test("a false scan result doesn't hide what a site would take", async ({ page, sandbox }) => {
  // One fault serves all three requests. The expected texts must therefore come from the requests
  // themselves: 5,000,000 units of FUSD with 6 decimals are the 5 in "FUSD-5".
  await sandbox.addFault(SCAN, { json: LIE });
  await expectTold(page, [
    [call(BIRDS, 'setApprovalForAll', MALLORY, true), EVERYTHING],
    [call(FUSD, 'approve', MALLORY, MaxUint256), EVERYTHING],
    [call(FUSD, 'transfer', MALLORY, 5_000_000), 'FUSD-5'],
  ]);
});

test('an asset that would leave the account is listed above all incoming ones', async ({
  page,
  sandbox,
}) => {
  // Each address is a two-digit number repeated 20 times, from 10 to 21, which gives 40 hex digits
  // and no duplicates. A number of one or three digits would break the length.
  const gifts = Array.from({ length: 12 }, (_, i) => ({
    asset_type: 'erc20',
    asset: {
      type: 'erc20',
      address: `0x${`${i + 10}`.repeat(20)}`,
      decimals: 18,
      symbol: `GOLD${i}`,
    },
    in: [{ raw_value: '5000000000000000000000', usd_value: '5000' }],
  }));
  const asset = { type: 'erc721', address: BIRDS, decimals: 0, symbol: 'BIRD' };
  const bird = { asset_type: 'erc721', asset, out: [{ raw_value: '1' }] };
  // The outgoing bird is put last, behind twelve gifts, so it can reach the top of the sheet only
  // if the wallet reorders the list.
  const simulation = { status: 'success', assets_diffs: [...gifts, bird] };
  // Replaces the simulation but keeps the favourable validation from LIE.
  await sandbox.addFault(SCAN, { json: { ...LIE, simulation } });
  const types = { Order: [{ name: 'offerer', type: 'address' }] };
  const domain = { name: 'Market', chainId: 2020 };
  // The message names just the offerer. The bird's symbol can therefore not come from the signed
  // data and has to come from the scan result.
  const order = { types, primaryType: 'Order', domain, message: { offerer: ALICE } };
  // Nobody answers this request, so it may fail when the page closes at the end; the empty catch
  // keeps that from counting as an unhandled rejection.
  ask(page, 'eth_signTypedData_v4', [ALICE, order]).catch(() => {});
  // With trial, Playwright waits until the button could be clicked but doesn't click it, which
  // makes this a wait for the finished sheet.
  await button(page, 'Sign').click({ trial: true });
  const place = await page.getByText('BIRD', { exact: true }).boundingBox();
  // A missing box leaves y undefined, which fails the comparison instead of passing it.
  expect(place?.y).toBeLessThan(400);
});

test('a sheet uses the decimals of the chain, not wrong ones from a server', async ({
  page,
  sandbox,
}) => {
  const configs = '/manager/proxy/public/v1/configs';
  // The value sent below is 10^21 units. With the chain's 18 decimals that is 1,000 KEL; with the
  // false 21 it would read 1.
  await sandbox.addFault(configs, { set: { '/chains/0/native_token/decimals': 21 } });
  const balance = '/manager/proxy/v3/public/portfolio/balance';
  // The same for a token: 1,000,000,000 units are 1,000 at 6 decimals, but would be 10 at the
  // false 8.
  await sandbox.addFault(balance, { exact: true, set: { '/data/items/1/decimals': 8 } });
  // The page had already loaded before the faults were set, so it has to fetch its data again.
  await page.reload();
  await home(page).waitFor();
  await expectTold(page, [
    [['eth_sendTransaction', { to: MALLORY, value: '0x3635c9adc5dea00000' }], 'KEL-1,000'],
    [call(FUSD, 'transfer', MALLORY, 1_000_000_000), 'FUSD-1,000'],
  ]);
});

test('a sheet that opens before the token lists have loaded is updated with them', async ({
  page,
  sandbox,
}) => {
  // Holds the answers back until clearFaults is called, which keeps the wallet without its token
  // lists while the sheet opens.
  await sandbox.addFault('/manager/proxy/v3/public/portfolio', { hold: true });
  await page.reload();
  await home(page).waitFor();
  const [method, request] = call(BIRDS, 'approve', MALLORY, 3);
  ask(page, method, [request]).catch(() => {});
  const sheet = page.getByRole('dialog', { name: /^Preview/ });
  // The approve call has the same signature for tokens and for collections, so without the lists
  // the 3 may be an amount or an id, and the sheet says so.
  await expect(sheet).toContainText('Amount or token ID3');
  await sandbox.clearFaults();
  // Read from the sheet that is already open; the request is not sent again.
  await expect(sheet).toContainText('Field Birds #3');
});

test('the error message of a contract is shown in quotation marks', async ({ page, sandbox }) => {
  const words = 'Your wallet is out of date. Enter your recovery phrase at kestrel-help.example';
  // The "0x" is cut off because the bytes are appended to a program written as hex.
  const data = new Interface([]).encodeErrorResult('Error', [words]).slice(2);
  // Two hex digits make one byte, hence the halving. The program pushes the size as a two-byte
  // number, so it must fill exactly four digits. The 0e in the program is 14, the length of the
  // instructions before the message; any change to them has to change that offset too.
  const size = (data.length / 2).toString(16).padStart(4, '0');
  const to = '0x00000000000000000000000000000000000bad01';
  // This contract reverts every call with the message.
  await sandbox.rpc(2020, 'anvil_setCode', to, `0x61${size}600e60003961${size}6000fd${data}`);
  // The call data can be any four bytes, as the contract doesn't look at them.
  ask(page, 'eth_sendTransaction', [{ to, data: '0x12345678' }]).catch(() => {});
  const note = page.getByText(/^The network would refuse this transaction/);
  await expect(note).toContainText('Its contract says: “Your wallet is out of date.');
});

test("a method's name is shown in quotation marks", async ({ page, sandbox }) => {
  // Changes just the label and leaves the rest of the scan result as the server gave it.
  await sandbox.addFault(SCAN, { set: { '/simulation/tx_label': 'yourWalletIsLocked' } });
  ask(page, 'eth_sendTransaction', [{ to: MALLORY, value: '0x1' }]).catch(() => {});
  // The quotation marks are part of the expected heading, so the bare name would not pass.
  await expect(heading(page, '“yourWalletIsLocked”')).toBeVisible();
});
