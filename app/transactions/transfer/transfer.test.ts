/*
 * Sends real transactions to sandbox chains and compares what was shown, what was signed and what
 * was mined. A test usually chooses an asset through `setTransmission`, lets `preview` complete
 * the request in the hook, hands it to `transferAsset` and waits in `readMined`. The store and the
 * wallet are shared by all tests, so a setting changed in one of them reaches the later ones.
 * Faults injected into the sandbox stand for lost answers, lagging nodes and networks without
 * fees.
 */
import { renderHook, waitFor } from '@testing-library/react-native';
import { DEFAULT_KESTREL_CHAIN_CONFIG } from 'app/chains/defaultChainConfigs';
import { getProvider } from 'app/chains/providers/getProvider';
import { addChainConfig, setCurrentConfigId } from 'app/chains/state/chainConfigsSlice';
import { setCustomRPCEnabled } from 'app/chains/state/devSettingsSlice';
import type { FungibleToken } from 'app/holdings/tokens/FungibleToken';
import { openTestStore } from 'app/shell/store/testing/openTestStore';
import { walletModule } from 'app/wallets/walletModule';
import { Contract, formatUnits, type TransactionResponse } from 'ethers';
import { ALICE, MNEMONIC } from '../../../sandbox/chains/worldMap.ts';
import { provideSandbox } from '../../../sandbox/startSandboxForApp.ts';
import { cleanLocalActivities } from '../activity/localActivitiesSlice';
import { type CustomParams, calculateTotalFee } from '../fees/feeData';
import { resetGasEstimation } from '../fees/gasEstimationSlice';
import type { CompleteTxRequest } from '../requests/TxRequest';
import { transferAsset } from '../sending/sendAndTell';
import { getTransactionRequest } from './getTransactionRequest';
import { type HeldNft, setTransmission } from './setTransmission';
import type { Transmission } from './Transmission';
import { useTransferTransactionRequest } from './useTransfer';

/**
 * Tests compare the whole balance of this recipient with the amount sent, so it must hold nothing
 * beforehand. It is written in checksum case, as ethers returns addresses.
 */
const EMPTY = '0x90F79bf6EB2c4f870365E785982E1f101E93b906';
const FUSD = '0x2020000000000000000000000000000000000001';
/**
 * `formatUnits` assumes 18 decimals, so this amount fits only a token with 18 decimals.
 */
const LARGEST = formatUnits(2n ** 256n - 1n);

const BIRDS = '0x2020000000000000000000000000000000000721';
const NESTS = '0x2020000000000000000000000000000000001155';

type TestStore = Awaited<ReturnType<typeof openTestStore>>;

const sandbox = provideSandbox();
let store: TestStore['store'];
let wrapper: TestStore['wrapper'];

beforeAll(async () => {
  ({ store, wrapper } = await openTestStore());
  await walletModule.unlock('123456');
  await walletModule.addSeedWallet(MNEMONIC);
});
// Ends the polling of the sent transactions.
afterEach(() => void store.dispatch(cleanLocalActivities(ALICE.toLowerCase())));

/**
 * The empty `exchange` is needed: `setTransmission` reads the price from it and would otherwise
 * return `undefined`.
 */
const choose = (token: Partial<FungibleToken>) =>
  setTransmission({
    action: 'send',
    pattern: 'fungible',
    data: { exchange: {}, ...token } as FungibleToken,
  });
const chooseNft = (data: HeldNft) => setTransmission({ action: 'send', pattern: 'nft', data });

const coinOf = (chainId: number) =>
  ({ chainId, standard: 'native', address: NativeTokenAddress, decimals: 18 }) as const;
/** Each number of decimals has a contract of its own, since a token never changes its decimals. */
const tokenWith = (decimals: number) => {
  // For 6 decimals, 9906 is padded on the left to 40 digits, so the address ends in 9906.
  const address = `0x${String(9900 + decimals).padStart(40, '20200')}`;
  return { chainId: 2020, standard: 'erc20', address, decimals } as const;
};

/** Returns the transaction that the preview of a transfer from Alice would sign. */
async function preview(
  asset: Transmission | undefined,
  { amount = '0', ...customParams }: CustomParams & { amount?: string },
): Promise<CompleteTxRequest> {
  // `setTransmission` returns `undefined` for a bad record. Failing here is clearer than a timeout
  // in the hook.
  if (!asset) throw new Error('The asset is invalid');
  // The amount may not be `undefined`, even for an NFT that ignores it, or the hook would never
  // build a request. The object is made outside the render callback, so `customParams` stays the
  // same object in each render.
  const transfer = { from: ALICE.toLowerCase(), to: EMPTY, amount, asset, customParams };
  const { result, unmount } = await renderHook(() => useTransferTransactionRequest(transfer), {
    wrapper,
  });
  await waitFor(() => expect(result.current.transactionRequest).toBeDefined());
  const request = result.current.transactionRequest as CompleteTxRequest;
  await unmount();
  return request;
}

async function readMined(chainId: number, hash = ''): Promise<TransactionResponse> {
  const provider = getProvider({ chainId });
  // A reverted transaction is mined too, but with status 0.
  expect(await provider.waitForTransaction(hash)).toMatchObject({ status: 1 });
  return (await provider.getTransaction(hash)) as TransactionResponse;
}

/**
 * The name of the function is the part of the signature before the first parenthesis, such as
 * `balanceOf`.
 */
const read = (address: string, signature: string, ...values: unknown[]): Promise<unknown> =>
  new Contract(address, [`function ${signature}`], getProvider({ chainId: 2020 })).getFunction(
    signature.slice(0, signature.indexOf('(')),
  )(...values);

// The last column is the amount in the smallest unit. The second amount has 22 significant digits,
// more than a double can keep, so any detour through `number` would show.
test.each([
  ['one wei', coinOf(2020), '0.000000000000000001', 1n],
  [
    'more digits than a floating-point number can hold',
    coinOf(2020),
    '1234.123456789012345678',
    1234123456789012345678n,
  ],
  ['the smallest amount of a token with six decimals', tokenWith(6), '0.000001', 1n],
  ['a token without decimals', tokenWith(0), '3', 3n],
  ['a token with 30 decimals', tokenWith(30), '1.000000000000000000000000000001', 10n ** 30n + 1n],
  ['the largest uint256', tokenWith(18), LARGEST, 2n ** 256n - 1n],
])('the recipient gets exactly the chosen amount: %s', async (_what, token, amount, raw) => {
  const { decimals } = token;
  // For the native coin this is the token with 18 decimals, whose balance is then not read.
  const { address } = tokenWith(decimals);
  await sandbox.addTokens(2020, [
    { address, name: 'Any', symbol: 'ANY', decimals, balances: { [ALICE]: amount } },
  ]);
  await readMined(2020, await transferAsset(await preview(await choose(token), { amount })));
  expect(
    token.standard === 'native'
      ? await getProvider(token).getBalance(EMPTY)
      : await read(address, 'balanceOf(address) view returns (uint256)', EMPTY),
  ).toBe(raw);
});

test('a transfer is rejected if the token list has wrong decimals', async () => {
  // The contract has 6 decimals, but the chosen asset claims 8. Sending 1 token would then mean
  // 100000000 units, which are 100 tokens.
  const asset = (await choose({ ...tokenWith(8), address: FUSD })) as Transmission;
  const transfer = { from: ALICE, to: EMPTY, amount: '1' };
  await expect(getTransactionRequest({ ...transfer, asset })).rejects.toThrow('decimals');
  // The same transfer passes with the right decimals, so nothing else caused the rejection.
  await getTransactionRequest({ ...transfer, asset: { ...asset, decimals: 6 } });
});

test('a token can’t be sent to its own contract, but other contracts and native coins can', async () => {
  const asset = (await choose({ ...tokenWith(6), address: FUSD })) as Transmission;
  const send = (to: string, what = asset) =>
    getTransactionRequest({ from: ALICE, to, amount: '1', asset: what });
  await expect(send(FUSD)).rejects.toMatchObject({ code: 'OWN_ADDRESS' });
  // `to` is the token's contract here, because the recipient is only an argument in the call data.
  await expect(send(BIRDS)).resolves.toMatchObject({ to: FUSD });
  const coin = (await choose(coinOf(2020))) as Transmission;
  // With a native coin, `to` is the recipient itself, and the check for the token's own contract
  // doesn't apply.
  await expect(send(FUSD, coin)).resolves.toMatchObject({ to: FUSD });
});

test('sends an NFT, and the chosen number of copies of an ERC-1155 token', async () => {
  const bird = {
    chainId: 2020,
    collectionAddress: BIRDS,
    itemId: '7',
    standard: 'erc721',
  } as const;
  await readMined(2020, await transferAsset(await preview(await chooseNft(bird), {})));
  expect(await read(BIRDS, 'ownerOf(uint256) view returns (address)', 7)).toBe(EMPTY);

  const nest = {
    chainId: 2020,
    collectionAddress: NESTS,
    itemId: '5',
    standard: 'erc1155',
  } as const;
  // The amount counts copies: 2 of the 5 go to the recipient and 3 stay with Alice.
  const request = await preview(await chooseNft({ ...nest, totalItems: 5 }), { amount: '2' });
  await readMined(2020, await transferAsset(request));
  const balanceOf = 'balanceOf(address, uint256) view returns (uint256)';
  expect(await read(NESTS, balanceOf, EMPTY, 5)).toBe(2n);
  expect(await read(NESTS, balanceOf, ALICE, 5)).toBe(3n);
});

// The last column is the transaction type: 0 has a gas price, 2 has a fee cap and a tip.
test.each([
  ['a gas price', 2020, 0],
  ['a fee cap and a tip', 2021, 2],
])(
  'the chain gets exactly the transaction that was shown, with %s',
  async (_fee, chainId, type) => {
    const coin = await choose(coinOf(chainId));
    const next = await getProvider({ chainId }).getTransactionCount(ALICE);
    // The nonce leaves a gap on purpose: if the next one is 5, this payment takes 6 and can't be
    // mined before the other one.
    const edited = { speed: 'fast', gasLimit: '54321', nonce: next + 1 } as const;
    const later = await preview(coin, { amount: '2', ...edited });
    const sooner = await preview(coin, { amount: '1' });
    expect(later).toMatchObject({ gasLimit: '54321', nonce: next + 1 });
    // Without edits, the request has the next nonce and 21000 gas, the cost of a plain transfer of
    // the coin.
    expect(sooner).toMatchObject({ gasLimit: '21000', nonce: next });
    // The same gas limit is passed for both, so the chosen speed has to make the difference, not
    // the edited limit.
    expect(calculateTotalFee(later, { gasLimit: '1' })).not.toBe(
      calculateTotalFee(sooner, { gasLimit: '1' }),
    );

    // Both must be sent before either is awaited: the first one waits for the nonce of the second,
    // so waiting for it here would never end.
    const hashes = [await transferAsset(later), await transferAsset(sooner)];
    for (const [index, request] of [later, sooner].entries()) {
      const mined = await readMined(chainId, hashes[index]);
      expect({ ...mined, type: mined.type }).toMatchObject({
        type,
        to: EMPTY,
        nonce: request.nonce,
      });
      // The chain's values are bigints and the request has decimal strings, so both are compared
      // as strings.
      expect([mined.value, mined.gasLimit].map(String)).toEqual([request.value, request.gasLimit]);
      const { gasPrice, maxFeePerGas, maxPriorityFeePerGas } = request;
      // The request may hold only the fee fields of its type: no cap or tip with type 0, and no
      // gas price with type 2.
      expect(
        type === 0
          ? [String(mined.gasPrice), undefined, undefined]
          : [undefined, String(mined.maxFeePerGas), String(mined.maxPriorityFeePerGas)],
      ).toEqual([gasPrice, maxFeePerGas, maxPriorityFeePerGas]);
    }
  },
);

test('a custom network that charges no fee gets none', async () => {
  const rpcUrl = 'http://localhost:8082/chains/2020/rpc?of=me';
  store.dispatch(addChainConfig({ ...DEFAULT_KESTREL_CHAIN_CONFIG, rpcUrl, isCustom: true }));
  // The URL of a custom network serves as its ID here.
  store.dispatch(setCurrentConfigId(rpcUrl));
  store.dispatch(setCustomRPCEnabled(true));
  await sandbox.addFault('/chains/2020', { rpcMethod: 'eth_gasPrice', json: { result: '0x0' } });
  // Drops earlier estimates, so that the fee of zero is really fetched.
  store.dispatch(resetGasEstimation());
  const request = await preview(await choose(coinOf(2020)), { amount: '1' });
  // A block with a base fee above zero wouldn't accept a transaction with a gas price of zero.
  await sandbox.rpc(2020, 'anvil_setNextBlockBaseFeePerGas', '0x0');
  expect(await readMined(2020, await transferAsset(request))).toMatchObject({ gasPrice: 0n });
  // The store is shared, so later tests must get neither this network's RPC nor its zero fee.
  store.dispatch(setCustomRPCEnabled(false));
  store.dispatch(resetGasEstimation());
});

test('a lost response is no failure: the transaction is listed, and sent only once', async () => {
  const request = await preview(await choose(coinOf(2020)), { amount: '1' });
  // The node receives the transaction, but its first answer is lost.
  await sandbox.addFault('/chains/2020', {
    rpcMethod: 'eth_sendRawTransaction',
    drop: 'answer',
    times: 1,
  });
  // An error thrown by the callback may not turn a sent payment into a failed one, so the hash
  // must still come back.
  const hash = await transferAsset(request, () => {
    throw new Error('The screen has closed');
  });
  await readMined(2020, hash);
  // With the same nonce, it is the same transaction.
  expect(await transferAsset({ ...request, isNonceProvisional: false })).toBe(hash);
  expect(listSent()).toEqual([hash]);
  // Exactly one coin has arrived, so the second try didn't pay again.
  expect(await getProvider(request).getBalance(EMPTY)).toBe(10n ** 18n);
});

test('a payment gets the next nonce if another one has used the shown nonce meanwhile', async () => {
  // Both previews are completed before anything is sent, so they show the same nonce.
  const [shown, other] = [
    await preview(await choose(coinOf(2020)), { amount: '1' }),
    await preview(await choose(coinOf(2020)), { amount: '2' }),
  ];
  // Sent at the same time, as a swap and a payment may be.
  const [first, second] = await Promise.all([transferAsset(other), transferAsset(shown)]);
  // If both showed nonce 5, the payment that was started first gets 5 and the other one 6.
  expect(await readMined(2020, first)).toMatchObject({ nonce: shown.nonce });
  expect(await readMined(2020, second)).toMatchObject({ nonce: shown.nonce + 1 });
});

// Each change is laid over a request that was just mined. In the first case the new value makes it
// a different transaction, and the fixed nonce keeps it from moving on to the next one.
test.each([
  ['its nonce is already used', { value: '2', isNonceProvisional: false }],
  ['the wallet has no key for the sender', { from: EMPTY }],
  ['its network is unknown', { chainId: 4711 }],
])('a payment that can’t be sent shows an error and isn’t listed: %s', async (_why, change) => {
  const request = await preview(await choose(coinOf(2020)), { amount: '1' });
  await readMined(2020, await transferAsset(request));
  // Read after the valid payment, so that only the failing one could change the list.
  const sent = listSent();
  const onSent = jest.fn();
  // `spyOn` returns an existing spy along with its earlier calls, so these are cleared before
  // counting.
  const arise = jest.spyOn(Toast, 'arise').mockClear();
  expect(await transferAsset({ ...request, ...change }, onSent)).toBeUndefined();
  expect(arise).toHaveBeenCalledTimes(1);
  expect(onSent).not.toHaveBeenCalled();
  expect(listSent()).toEqual(sent);
});

test('if a lagging node suggested a used nonce, the user isn’t asked to increase it', async () => {
  const request = await preview(await choose(coinOf(2020)), { amount: '1' });
  await readMined(2020, await transferAsset(request));
  // As if another device had sent the transaction.
  store.dispatch(cleanLocalActivities(ALICE.toLowerCase()));
  // The node repeats the used nonce once, as if it hadn't seen the mined transaction: nonce 10 is
  // answered as 0xa.
  await sandbox.addFault('/chains/2020', {
    rpcMethod: 'eth_getTransactionCount',
    json: { result: `0x${request.nonce.toString(16)}` },
    times: 1,
  });
  const arise = jest.spyOn(Toast, 'arise').mockClear();
  // The other value makes this a new payment, not a repetition of the mined one.
  expect(await transferAsset({ ...request, value: '2' })).toBeUndefined();
  const content = 'RPC error. Please try again later.';
  // The nonce wasn't the user's choice, so the only message is a general one.
  expect(arise.mock.calls).toEqual([[{ content, intent: 'danger' }]]);
});

const listSent = () =>
  Object.values(store.getState().localActivities.items.entities).flatMap(({ data }) =>
    Object.values(data).map(({ txHash }) => txHash),
  );
