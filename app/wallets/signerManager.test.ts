/** @jest-environment node */
import { getProvider } from 'app/chains/providers/getProvider';
import { openTestStore } from 'app/shell/store/testing/openTestStore';
import { parseEther } from 'ethers';
import { provideSandbox } from '../../sandbox/startSandboxForApp.ts';
import { checkWalletWithBalances } from './secrets/discoverAddresses';
import { signerManager } from './signerManager';
import { walletModule } from './walletModule';

const PHRASE = 'test test test test test test test test test test test junk';
const FIRST = '0xf39fd6e51aad88f6f4ce6ab8827279cfffb92266';
/**
 * The phrase's address at index 3. It must start with no balance, because the tests compare its
 * balance with exact values.
 */
const EMPTY = '0x90f79bf6eb2c4f870365e785982e1f101e93b906';

const sandbox = provideSandbox();

beforeAll(async () => {
  await openTestStore();
  await walletModule.unlock('123456');
  await walletModule.addSeedWallet(PHRASE);
});

test('a transaction signed here is mined', async () => {
  const provider = getProvider({ chainId: 2020 });
  const signer = (await signerManager.getSignerForAddress(FIRST))?.connect(provider);
  const value = parseEther('1.5');
  const sent = await signer?.sendTransaction({ to: EMPTY, value });
  const receipt = await provider.waitForTransaction(sent?.hash ?? '');
  expect(receipt).toMatchObject({ status: 1, hash: sent?.hash });
  // The recipient pays no gas, so its balance is exactly the value sent. The node answers in
  // hexadecimal, hence the conversion.
  expect(await sandbox.rpc(2020, 'eth_getBalance', EMPTY, 'latest')).toBe(
    `0x${value.toString(16)}`,
  );
});

test('a watched or unknown address has no signer', async () => {
  await walletModule.addAddressWallet(EMPTY);
  expect(await signerManager.getSignerForAddress(EMPTY)).toBeUndefined();
  expect(await signerManager.getSignerForAddress(`0x${'ab'.repeat(20)}`)).toBeUndefined();
});

test('the addresses of a phrase are found with their balances, thirty in one request', async () => {
  // The first test has sent 1.5 to `EMPTY`. Without the reset, its balance below wouldn't be
  // '0.0'.
  await sandbox.reset();
  const mark = await sandbox.mark();
  const found = await checkWalletWithBalances(PHRASE, 31);
  expect(found).toHaveLength(31);
  expect(found[0]).toMatchObject({ address: FIRST, index: 0 });
  expect(Number(found[0]?.balance)).toBeGreaterThan(0);
  expect(found[3]).toEqual({ address: EMPTY, balance: '0.0', index: 3 });
  // A batch has an array as its body, a single call may have a plain object. Wrapping and
  // flattening counts both: 30 calls give 30, one call gives 1.
  const sizes = (await sandbox.requestsSince(mark)).map(
    ({ body }) => [JSON.parse(body)].flat().length,
  );
  // 31 addresses are one more than a request holds, so the last one needs a second request.
  expect(sizes).toEqual([30, 1]);

  // A failed balance request doesn't reject: the address is still returned, with '0' instead of
  // the '0.0' of an account that was read and is empty.
  await sandbox.addFault('/chains/2020', { status: 500 });
  expect(await checkWalletWithBalances(PHRASE, 1)).toEqual([
    { address: FIRST, balance: '0', index: 0 },
  ]);
});
