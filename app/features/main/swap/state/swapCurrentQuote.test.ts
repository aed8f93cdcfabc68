/** @jest-environment node */
import type { ChainConfig } from 'app/chains/ChainConfig';
import { CHAIN_CONFIGS } from 'app/chains/defaultChainConfigs';
import { Sig } from 'app/chains/Sig';
import { setCurrentConfigId, upsertChainConfigs } from 'app/chains/state/chainConfigsSlice';
import { setCustomRPCEnabled } from 'app/chains/state/devSettingsSlice';
import { navigationRef } from 'app/core/navigation/rootNavigate';
import { openTestStore } from 'app/shell/store/testing/openTestStore';
import { cleanLocalActivities } from 'app/transactions/activity/localActivitiesSlice';
import { signerManager } from 'app/wallets/signerManager';
import { setCurrentAccount } from 'app/wallets/state/authSlice';
import { walletModule } from 'app/wallets/walletModule';
import { keccak256 } from 'ethers';
import { ALICE, MNEMONIC } from '../../../../../sandbox/chains/worldMap.ts';
import { provideSandbox } from '../../../../../sandbox/startSandboxForApp.ts';
import { reloadDexBalance, selectDexBalance } from './balances';
import { dexActions, Field } from './dexSlice';
import { reloadNetworkFee, selectNetworkFee } from './networkFee';
import { prefetchTokenList } from './prefetchTokenList';
import { reloadDexQuotes, selectQuotes, selectQuotesError } from './quotes';
import { selectDexToken } from './selectDexToken';
import { swapCurrentQuote } from './swapCurrentQuote';

const FUSD = '0x2020000000000000000000000000000000000001';
const KESTREL = CHAIN_CONFIGS.get(2020) as ChainConfig;
/**
 * Keeps the chain ID 2020 of KESTREL but talks to the node under 4711, so only the node's address
 * tells the two networks apart.
 */
const FORK = {
  ...KESTREL,
  displayName: 'My Fork',
  rpcUrl: KESTREL.rpcUrl.replace('2020', '4711'),
  isCustom: true,
};

const sandbox = provideSandbox();
let store: Awaited<ReturnType<typeof openTestStore>>['store'];

// The store and its wallet serve all tests here, so what one test changes in them is still there
// in the next.
beforeAll(async () => {
  ({ store } = await openTestStore());
  await walletModule.unlock('123456');
  await walletModule.addSeedWallet(MNEMONIC);
  store.dispatch(
    setCurrentAccount({
      address: ALICE.toLowerCase(),
      index: 0,
      type: 'seed_phrase',
      walletId: 'w',
      hdPath: '',
      nickname: '',
    }),
  );
});

// Each test starts with a new chain. Without this, the app would skip the nonces of the last test's transactions.
beforeEach(() => void store.dispatch(cleanLocalActivities(ALICE.toLowerCase())));

/**
 * Counts only mined transactions, as a hex string: '0x0' for none, '0x2' for two. A transaction
 * that was signed or listed but not mined doesn't raise it.
 */
const countSent = (chainId: number) =>
  sandbox.rpc(chainId, 'eth_getTransactionCount', ALICE, 'latest');

/** Fills in the form, and chooses the quote of a provider, or else the best one. */
async function quote(sold: string, bought: string, amount: string, provider?: string) {
  const { dispatch, getState } = store;
  // selectDexToken looks the tokens up in this list. If either one isn't found, selectQuoteParams
  // returns undefined and reloadDexQuotes returns false.
  await prefetchTokenList(2020);
  const [tokenIn, tokenOut] = [Sig.craft(2020, sold), Sig.craft(2020, bought)];
  dispatch(dexActions.selectToken({ field: Field.TokenIn, tokenId: tokenIn }));
  dispatch(dexActions.selectToken({ field: Field.TokenOut, tokenId: tokenOut }));
  dispatch(dexActions.setAmount({ field: Field.TokenIn, amount }));
  // Equal amounts mean that the user has stopped typing. Otherwise matchesForm would refuse the
  // response, and aggregateQuotes would choose no quote.
  dispatch(dexActions.setTypingAmount({ field: Field.TokenIn, amount }));
  await expect(dispatch(reloadDexQuotes())).resolves.toBe(true);
  // Without a provider nothing matches here, and the pair that aggregateQuotes chose stays.
  const chosen = selectQuotes(getState())?.find(offer => offer.provider === provider);
  if (chosen) dispatch(dexActions.setCurrentPairId(chosen.pairId));
  // keepToFee throws UNAVAILABLE unless a fee is shown for the chosen quote, so the fee must be
  // estimated before a swap, and after the choice of the provider.
  await dispatch(reloadNetworkFee());
}

const readActivities = () =>
  Object.values(store.getState().localActivities.items.entities[ALICE.toLowerCase()]?.data ?? {});

test('a swap and its approval are listed before they are broadcast', async () => {
  jest.spyOn(navigationRef, 'getCurrentRoute').mockReturnValue({ key: 'dex', name: 'Dex' });
  await quote(FUSD, NativeTokenAddress, '50', 'kyberswap');
  // The node's answer is held back until clearFaults, which gives the test time to look at the app
  // in the middle of a broadcast.
  await sandbox.addFault('/chains/2020', { rpcMethod: 'eth_sendRawTransaction', hold: true });
  // Not awaited yet, because the swap can't end while its first broadcast is held.
  const swapping = store.dispatch(swapCurrentQuote());
  while (readActivities().length === 0) await new Promise(resolve => setTimeout(resolve, 20));
  expect(await countSent(2020)).toBe('0x0');

  await sandbox.clearFaults();
  await swapping;
  // The sold amount of 50 is listed as 50000000 raw units, so FUSD has 6 decimals. The nonces show
  // that the approval goes first.
  expect(readActivities()).toMatchObject([
    { txKind: 'approve', nonce: 0, contractApprovals: [{ symbol: 'FUSD', rawAmount: '50000000' }] },
    {
      txKind: 'swap',
      nonce: 1,
      balanceDiffs: [
        { symbol: 'FUSD', value: '50', direction: 'out' },
        { symbol: 'KEL', direction: 'in' },
      ],
    },
  ]);
});

test('says why nothing was swapped if the wallet locks during an approval', async () => {
  jest.spyOn(navigationRef, 'getCurrentRoute').mockReturnValue({ key: 'dex', name: 'Dex' });
  await quote(FUSD, NativeTokenAddress, '50', 'kyberswap');
  await sandbox.addFault('/chains/2020', { rpcMethod: 'eth_sendRawTransaction', hold: true });
  const swapping = store.dispatch(swapCurrentQuote());
  while (readActivities().length === 0) await new Promise(resolve => setTimeout(resolve, 20));
  // The approval is listed by now, so it has its signature and still goes out. The swap after it
  // finds the wallet locked.
  walletModule.lock();
  await sandbox.clearFaults();
  await swapping;
  // The wallet is shared, so it has to be open again for the tests that follow.
  await walletModule.unlock('123456');
  const description = 'The wallet was locked. Nothing was swapped.';
  expect(store.getState().dex.progress).toMatchObject({ outcome: 'failure', description });
  // The one mined transaction is the approval.
  expect(await countSent(2020)).toBe('0x1');
});

const GAS_PRICES = '/manager/proxy/public/v1/kestrel/gas-suggestion';
const RISEN = 'The network fee has risen. Look at it again. Nothing was swapped.';

// keepToFee multiplies the gas by its price and compares the product with twice the shown fee, so
// each row raises one factor alone. The estimate 0xc65d40 is 13,000,000 gas.
test.each<[what: string, sold: string, fault: Parameters<typeof sandbox.addFault>]>([
  ['a higher gas price', FUSD, [GAS_PRICES, { set: { '/medium/gas_price': '90000000000' } }]],
  [
    'a higher gas estimate',
    NativeTokenAddress,
    ['/chains/2020', { rpcMethod: 'eth_estimateGas', json: { result: '0xc65d40' } }],
  ],
])('a fee that has risen far is paid only after it was shown: %s', async (_what, sold, fault) => {
  await quote(sold, sold === FUSD ? NativeTokenAddress : FUSD, '10', 'sluice');
  const { amount } = selectNetworkFee(store.getState())?.cost ?? {};
  await sandbox.addFault(...fault);
  const signer = await signerManager.getSignerForAddress(ALICE);
  // Spying on the prototype catches calls on any instance of this signer's class. mockClear drops
  // calls that an earlier row may have recorded on the same spy.
  const signing = jest.spyOn(Object.getPrototypeOf(signer), 'signTypedData').mockClear();
  await store.dispatch(swapCurrentQuote());
  expect(store.getState().dex.progress).toMatchObject({ description: RISEN });
  // The fee has to be refused before anything is signed, because a signature for the sold token
  // could be used without a transaction from this account.
  expect([await countSent(2020), signing.mock.calls]).toEqual(['0x0', []]);

  await store.dispatch(reloadNetworkFee());
  const shown = selectNetworkFee(store.getState())?.cost?.amount;
  // A missing cost becomes NaN, which is greater than nothing, so the test also fails if no new
  // fee is shown.
  expect(Number(shown?.quotient)).toBeGreaterThan(Number(amount?.quotient) * 10);
  // This press agrees to the new fee, since keepToFee takes the fee shown at the time as its
  // limit.
  await store.dispatch(swapCurrentQuote());
  expect(store.getState().dex.progress).toMatchObject({ title: 'Swapped' });
});

test('pays no more than twice the shown fee if the node asks for a high tip', async () => {
  await quote(NativeTokenAddress, FUSD, '10');
  const shown = selectNetworkFee(store.getState())?.cost?.amount.quotient ?? 0n;
  // This is 500,000,000,000,000 wei, or 500,000 gwei, for each unit of gas.
  const json = { result: '0x1c6bf52634000' };
  await sandbox.addFault('/chains/2020', { rpcMethod: 'eth_maxPriorityFeePerGas', json });
  const before = BigInt(String(await sandbox.rpc(2020, 'eth_getBalance', ALICE, 'latest')));
  await store.dispatch(swapCurrentQuote());
  const after = BigInt(String(await sandbox.rpc(2020, 'eth_getBalance', ALICE, 'latest')));
  // The balance falls by the 10 coins sold, which are 10 ** 19 wei, and by the fee. What remains
  // after the subtraction is the fee that was really paid.
  expect(before - after - 10n ** 19n).toBeLessThanOrEqual(2n * shown);
});

test('a swap succeeds even if the response to its broadcast is lost', async () => {
  await quote(NativeTokenAddress, FUSD, '10');
  const lost = { rpcMethod: 'eth_sendRawTransaction', drop: 'answer', times: 1 } as const;
  await sandbox.addFault('/chains/2020', lost);
  await store.dispatch(swapCurrentQuote());
  expect(store.getState().dex.progress).toMatchObject({ title: 'Swapped' });
  expect(await countSent(2020)).toBe('0x1');
});

test('makes no second swap if the chain has the refused one after all', async () => {
  await quote(NativeTokenAddress, FUSD, '10');
  const json = { error: { code: -32003, message: 'the pool is full' } };
  // Marked before the swap, so that the refused broadcast is among the requests read below.
  const mark = await sandbox.mark();
  await sandbox.addFault('/chains/2020', { rpcMethod: 'eth_sendRawTransaction', json, times: 2 });
  await store.dispatch(swapCurrentQuote());
  expect(store.getState().dex).toMatchObject({ amount: '10', progress: { outcome: 'failure' } });
  const bodies = (await sandbox.requestsSince(mark)).map(({ body }) => body);
  const refused = bodies.find(body => body.includes('eth_sendRawTransaction')) ?? '';
  // Plays a node that kept the transaction despite its refusal. At least 150 hex digits are
  // required, so that the pattern passes over addresses with 40 digits and hashes with 64.
  await sandbox.rpc(2020, 'eth_sendRawTransaction', /0x[\da-f]{150,}/.exec(refused)?.[0]);

  // The pair is the same, so sendForSwap takes the key of the failed try. That lets the queue
  // connect this swap with the first one instead of sending another.
  await store.dispatch(swapCurrentQuote());
  const description =
    'Your first attempt may have gone through. Check Activity before swapping again.';
  expect(store.getState().dex).toMatchObject({
    amount: '',
    progress: { title: 'Swap failed', description },
  });
  expect(await countSent(2020)).toBe('0x1');
});

test('a swap that was refused can be tried again with another provider, which needs an approval', async () => {
  await quote(FUSD, NativeTokenAddress, '50', 'sluice');
  const json = { error: { code: -32003, message: 'the pool is full' } };
  await sandbox.addFault('/chains/2020', { rpcMethod: 'eth_sendRawTransaction', json, times: 2 });
  await store.dispatch(swapCurrentQuote());
  expect(store.getState().dex.progress).toMatchObject({ outcome: 'failure' });

  // The key of a failed try belongs to the account and the tokens, not to the provider. So the
  // approval takes over the key of the refused swap, and the swap that follows it gets a new one.
  await quote(FUSD, NativeTokenAddress, '50', 'kyberswap');
  await store.dispatch(swapCurrentQuote());
  expect(store.getState().dex.progress).toMatchObject({ title: 'Swapped' });
  expect(await countSent(2020)).toBe('0x2');
});

test('the swap after a successful second try is a new one', async () => {
  jest.spyOn(navigationRef, 'getCurrentRoute').mockReturnValue({ key: 'dex', name: 'Dex' });
  const json = { error: { code: -32003, message: 'the pool is full' } };
  const mark = await sandbox.mark();
  await sandbox.addFault('/chains/2020', { rpcMethod: 'eth_sendRawTransaction', json, times: 2 });
  // The first swap is refused, the second one repeats it, and the third one is new. The amounts differ, because two
  // equal swaps within a second could be the same transaction.
  for (const amount of ['10', '11', '12']) {
    await quote(NativeTokenAddress, FUSD, amount);
    await store.dispatch(swapCurrentQuote());
  }
  // Three swaps leave two transactions: the second shares the key of the refused first, and the
  // third has its own because a success leaves no key behind.
  expect(await countSent(2020)).toBe('0x2');
  const bodies = (await sandbox.requestsSince(mark)).map(({ body }) => body);
  const sent = bodies.find(body => body.includes('eth_sendRawTransaction')) ?? '';
  // A transaction's hash is the Keccak-256 of these signed bytes, so requests that contain the
  // hash are lookups of the refused transaction.
  const refused = /0x[\da-f]{150,}/.exec(sent)?.[0] ?? '';
  // The chain was asked for the refused transaction after each of the two refusals, and never again.
  expect(bodies.filter(body => body.includes(keccak256(refused)))).toHaveLength(2);
});

test('a swap that was never broadcast can be retried after other transactions', async () => {
  // This device has sent no transaction with nonce 7.
  await sandbox.rpc(2020, 'anvil_setNonce', ALICE, '0x7');
  await quote(NativeTokenAddress, FUSD, '10');
  const signer = await signerManager.getSignerForAddress(ALICE);
  const getSigner = jest.spyOn(signerManager, 'getSignerForAddress');
  // The first lookup finds the signer and the second finds none, so the try fails without a
  // broadcast.
  getSigner.mockResolvedValueOnce(signer).mockResolvedValueOnce(undefined);
  await store.dispatch(swapCurrentQuote());
  expect(store.getState().dex.progress).toMatchObject({ outcome: 'failure' });
  getSigner.mockRestore();

  // Sent past the app, this uses up nonce 7. The retry has the key of the failed try but needs the
  // next nonce, or the chain would refuse it.
  await sandbox.rpc(2020, 'eth_sendTransaction', { from: ALICE, to: ALICE });
  await store.dispatch(swapCurrentQuote());
  expect(store.getState().dex.progress).toMatchObject({ title: 'Swapped' });
});

test('swaps nothing on a custom network with a known chain ID, even with older quotes', async () => {
  const { dispatch, getState } = store;
  const coin = Sig.craft(2020, NativeTokenAddress);
  // These quotes come from the real network and are still in the store when the custom one
  // replaces it.
  await quote(NativeTokenAddress, FUSD, '10');
  await sandbox.rpc(4711, 'anvil_setChainId', 2020);
  // A balance of 7 wei shows later which of the two nodes was asked.
  await sandbox.rpc(4711, 'anvil_setBalance', ALICE, '0x7');
  dispatch(upsertChainConfigs([FORK]));
  dispatch(setCustomRPCEnabled(true));
  dispatch(setCurrentConfigId(FORK.rpcUrl));
  await dispatch(swapCurrentQuote());
  expect([await countSent(2020), await countSent(4711)]).toEqual(['0x0', '0x0']);

  // The request now contains the custom node's address, so aggregateQuotes throws before it asks
  // any provider.
  await expect(dispatch(reloadDexQuotes())).resolves.toBe(false);
  expect(JSON.stringify(selectQuotesError(getState()))).toContain('ROUTE_NOT_FOUND');
  await dispatch(reloadDexBalance());
  const { currency } = selectDexToken(getState(), coin) ?? {};
  expect(selectDexBalance(getState(), currency)?.quotient).toBe(7n);
});
