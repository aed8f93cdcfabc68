/*
 * Reads tokens from a sandbox chain on which the tests replace the bytecode of contracts, to see
 * how `readTokenContract` and `multicallBalance` cope with odd answers. The tests open a store
 * first, then change the code at an address, and only then read.
 */
import { openTestStore } from 'app/shell/store/testing/openTestStore';
import { ALICE, MULTICALL3 } from '../../../sandbox/chains/worldMap.ts';
import { provideSandbox } from '../../../sandbox/startSandboxForApp.ts';
import { multicallBalance, readTokenContract } from './tokenContracts';

const MEADOW = '0x2020000000000000000000000000000000000002';
const ENDLESS = `0x${'e0'.repeat(20)}`;

const sandbox = provideSandbox();

test('an endless token name is cut off', async () => {
  await openTestStore();
  // Returns a text of 100,000 characters for every call.
  const fill = ['40', '60', '80', 'a0'].map(place => `7f${'61'.repeat(32)}60${place}52`);
  // The answer begins with the offset 0x20 and the length 0x186a0, which is 100,000. Its whole
  // size is 0x186e0, that is 64 bytes for these two words plus the text. Only the first 4 × 32 =
  // 128 characters are `a`, which is enough to fill the 100 that are kept.
  const code = `0x6020600052620186a0602052${fill.join('')}620186e06000f3`;
  await sandbox.rpc(2020, 'anvil_setCode', ENDLESS, code);
  const start = 'a'.repeat(100);
  await expect(readTokenContract(2020, ENDLESS)).resolves.toMatchObject({
    isToken: true,
    name: start,
    symbol: start,
  });
});

// A `bytes32` answer can't be decoded as a `string`, so the name has to come from the calls with
// the old ABI.
test("an old token's name is read from `bytes32`", async () => {
  await openTestStore();
  // Returns "Maple0", padded with zeros, for every call.
  const code = `0x7f${'4d61706c6530'.padEnd(64, '0')}60005260206000f3`;
  await sandbox.rpc(2020, 'anvil_setCode', ENDLESS, code);
  const told = { name: 'Maple0', symbol: 'Maple0' };
  await expect(readTokenContract(2020, ENDLESS)).resolves.toMatchObject(told);
});

// One answer of the two is enough for `isToken`, so each is made to fail in turn.
test.each([
  ['allowance', 'dd62ed3e'],
  ['decimals', '313ce567'],
])('a token may lack the function "%s"', async (_name, selector) => {
  await openTestStore();
  // Reverts this call, and returns 7 for every other one.
  const code = `0x60003560e01c63${selector}14601957600760005260206000f35b60006000fd`;
  await sandbox.rpc(2020, 'anvil_setCode', ENDLESS, code);
  await expect(readTokenContract(2020, ENDLESS)).resolves.toMatchObject({ isToken: true });
});

test('a token that returns megabytes hides only its own balance', async () => {
  await openTestStore();
  // Returns 0x200000 bytes, which is 2 MiB.
  await sandbox.rpc(2020, 'anvil_setCode', ENDLESS, '0x622000006000f3');
  // `99` and 38 more digits make up the 40 hex digits of an address.
  const others = Array.from({ length: 60 }, (_, index) => `0x99${`${index}`.padStart(38, '0')}`);
  // The greedy token sits at index 37 with `MEADOW` right behind it, so a failure that spread to
  // its neighbours would show.
  const tokens = [...others.slice(0, 37), ENDLESS, MEADOW, ...others.slice(37)];
  const balances = await multicallBalance(2020, ALICE, tokens);
  expect(balances).toMatchObject({
    [ENDLESS]: { balance: null },
    [MEADOW]: { balance: expect.stringMatching(/^[1-9]/) },
  });
});

test('a chain without Multicall3 gets only one request', async () => {
  await openTestStore();
  // Empty code removes the contract, while the chain itself goes on answering. Hence the result is
  // `{}` and not `undefined`.
  await sandbox.rpc(2020, 'anvil_setCode', MULTICALL3, '0x');
  const mark = await sandbox.mark();
  await expect(multicallBalance(2020, ALICE, [MEADOW, ENDLESS])).resolves.toEqual({});
  const calls = (await sandbox.requestsSince(mark)).filter(({ body }) => body.includes('eth_call'));
  expect(calls).toHaveLength(1);
});
