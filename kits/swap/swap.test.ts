/** @jest-environment node */
import { Contract, Interface, id, MaxUint256, Wallet, zeroPadValue } from 'ethers';
import { type ChainProvider, ProviderManager } from 'kits/chains';
import { planExchange } from '../../sandbox/chains/exchange.ts';
import { LIQUIDITY } from '../../sandbox/chains/openExchange.ts';
import { ALICE, BOB, CHAIN_PLANS, MALLORY } from '../../sandbox/chains/worldMap.ts';
import { createSandboxClient, type SandboxClient } from '../../sandbox/client.ts';
import type { Fault } from '../../sandbox/http/Faults.ts';
import { type Sandbox, startSandbox } from '../../sandbox/startSandbox.ts';
import { MULTICALL } from '../chains/multicall';
import { skipPauses } from '../testing/skipPauses';
import { CurrencyAmount } from './amounts/CurrencyAmount';
import {
  craftCurrency,
  DEFAULT_SLIPPAGE,
  DexFactory,
  type DexHandleQuoteEvent,
  type DexQuote,
  type DexQuoteParams,
  getCurrencyAddress,
  Percent,
  ProxyProtocol,
  UniversalProtocol,
} from './index';
import { writeSwap } from './protocols/writeSwap';

const KEY = '0xac0974bec39a17e36ba4a6b4d238ff944bacb478cbed5efcae784d7bf4f2ff80';
const COIN = '0x0000000000000000000000000000000000000000';
const TEN_KEL = '10000000000000000000';
const plan = CHAIN_PLANS.find(({ id }) => id === 2020);
const find = (wanted: string) => {
  const token = plan?.erc20s.find(({ symbol }) => symbol === wanted);
  return token
    ? craftCurrency(2020, token.address, token.decimals, token.symbol)
    : craftCurrency(2020, COIN, 18, 'KEL');
};

let sandbox: Sandbox;
let client: SandboxClient;
let providers: ProviderManager;
let dex: DexFactory;

beforeAll(async () => {
  // The pause before a gas estimate is repeated.
  skipPauses(3000);
  sandbox = await startSandbox({ port: 0 });
  client = createSandboxClient(sandbox.url);
  const rpcUrl = `${sandbox.url}/chains/2020/rpc`;
  providers = new ProviderManager({ chainConfigs: [{ chainId: 2020, rpcUrl }] });
  const protocols = { proxy: new ProxyProtocol(), universal: new UniversalProtocol() };
  dex = new DexFactory(`${sandbox.url}/manager`, protocols);
  dex.connect({
    getProvider: chainId => providers.getProvider(chainId),
    getGasPrice: async () => 2n,
  });
  dex.updateConfigs({ requestConfig: { headers: { api_key: 'test' } } });
});
beforeEach(() => client.reset());
afterAll(() => sandbox.stop());

interface Order {
  sell: string;
  buy: string;
  amount: string;
  exact?: 'exactIn' | 'exactOut';
  by?: string;
  slippage?: Percent;
}

const toParams = ({ sell, buy, amount, exact = 'exactIn', slippage }: Order): DexQuoteParams => ({
  chainId: 2020,
  account: ALICE,
  direction: exact,
  amount,
  tokenIn: find(sell),
  tokenOut: find(buy),
  slippageToleranceBps: slippage ?? DEFAULT_SLIPPAGE,
});

async function getQuote(order: Order) {
  const quotes = await dex.getQuotes(toParams(order));
  const quote = quotes.find(({ provider }) => !order.by || provider === order.by);
  if (!quote) throw new Error(`No quote from ${order.by}`);
  return quote;
}

type Handling = Partial<Parameters<ReturnType<DexFactory['use']>['handle']>[1]>;

async function swap(quote: DexQuote, handling: Handling = {}) {
  const events: DexHandleQuoteEvent[] = [];
  const stop = dex.subscribe(quote.quoteId, event => events.push(event));
  const signer = new Wallet(KEY, providers.getProvider(2020));
  const result = await dex
    .use(signer)
    .handle(quote, {
      waitForReceipt: true,
      send: signer.sendTransaction.bind(signer),
      ...handling,
    })
    .catch(error => error);
  stop();
  return { result, states: events.map(({ state }) => state), last: events.at(-1) };
}

async function getBalances(order: Order) {
  const { tokenIn, tokenOut } = toParams(order);
  const found = await dex.balanceOf(2020, ALICE, [tokenIn, tokenOut]);
  return [tokenIn, tokenOut].map(
    it => found[it.isNative ? COIN : it.address]?.quotient ?? Number.NaN,
  ) as [bigint, bigint];
}

const send = ['SigningTransaction', 'WaitingForReceipt', 'Success'];

test.each<[what: string, order: Order, states: string[]]>([
  [
    'the native coin for a token',
    { sell: 'KEL', buy: 'FUSD', amount: '10000000000000000000' },
    send,
  ],
  [
    'a token for the native coin, with a permit',
    { sell: 'FUSD', buy: 'KEL', amount: '50000000', by: 'sluice' },
    ['SigningPermit', ...send],
  ],
  [
    'a token for the native coin, with an approval',
    { sell: 'FUSD', buy: 'KEL', amount: '50000000', by: 'kyberswap' },
    ['ApprovingToken', ...send],
  ],
  [
    'a token for another token, through two pools',
    { sell: 'FUSD', buy: 'WETH', amount: '50000000', by: 'sluice' },
    ['SigningPermit', ...send],
  ],
  [
    'the native coin for an exact amount of a token',
    { sell: 'KEL', buy: 'FUSD', amount: '5000000', exact: 'exactOut' },
    send,
  ],
  [
    'a token for an exact amount of the native coin',
    { sell: 'FUSD', buy: 'KEL', amount: '1000000000000000000', exact: 'exactOut', by: 'sluice' },
    ['SigningPermit', ...send],
  ],
  [
    'the native coin for its wrapped token',
    { sell: 'KEL', buy: 'WKEL', amount: '1000000000000000000' },
    send,
  ],
])('swaps %s', async (_what, order, states) => {
  const quote = await getQuote(order);
  const before = await getBalances(order);
  const swapped = await swap(quote);
  expect(swapped).toMatchObject({ result: true, states });
  const after = await getBalances(order);
  // The chain's coin also pays the fee.
  const fee = 10n ** 16n;
  const paid = before[0] - after[0];
  const got = after[1] - before[1];
  expect(paid).toBeGreaterThanOrEqual(quote.amounts.tokenIn.quotient);
  expect(paid).toBeLessThanOrEqual(
    quote.maximumAmountIn.quotient + (order.sell === 'KEL' ? fee : 0n),
  );
  expect(got).toBeGreaterThanOrEqual(
    quote.minimumAmountOut.quotient - (order.buy === 'KEL' ? fee : 0n),
  );
});

/** The contract that may take the sold token for this quote. */
const getSpender = ({ way }: DexQuote): string =>
  (way.protocol === 'proxy' ? way.transaction.spender : way.pools?.router) ?? '';

test("coins that an exact purchase doesn't need are refunded", async () => {
  const quote = await getQuote({
    sell: 'KEL',
    buy: 'FUSD',
    amount: '5000000',
    exact: 'exactOut',
    by: 'sluice',
  });
  await expect(swap(quote)).resolves.toMatchObject({ result: true });
  const left = client.rpc(2020, 'eth_getBalance', getSpender(quote), 'latest');
  await expect(left).resolves.toBe('0x0');
});

/** Opens a pool with the wrapped coin, the only one of this token. It is empty after it has taken one coin. */
async function openTinyPool(symbol: string) {
  const wrapped = getCurrencyAddress(find('WKEL'));
  const [first, second] = [wrapped, getCurrencyAddress(find(symbol))].sort();
  const pools = new Interface([
    'function open(address factory, address token0, address token1, uint24 fee, int24 edge, uint160 sqrtPriceX96, uint128 liquidity)',
  ]);
  const { factory } = planExchange(wrapped);
  const pool = [factory, first, second, 3000, 60, 2n ** 96n, 333n * 10n ** 18n];
  const data = pools.encodeFunctionData('open', pool);
  const signer = new Wallet(KEY, providers.getProvider(2020));
  await (await signer.sendTransaction({ to: LIQUIDITY, data })).wait();
}

test.each([
  ['the native coin', 'KEL', TEN_KEL],
  ['a token through two pools', 'FUSD', '50000000'],
])(
  'if a pool runs empty, nothing stays in the router after selling %s',
  async (_what, sell, amount) => {
    await openTinyPool('RBN');
    const quote = await getQuote({ sell, buy: 'RBN', amount, by: 'sluice' });
    await expect(swap(quote)).resolves.toMatchObject({ result: true });
    const left = await dex.balanceOf(2020, getSpender(quote), [find('KEL'), find('WKEL')]);
    expect(Object.values(left).map(it => it.quotient)).toEqual([0n, 0n]);
  },
);

test('a permit allows no more than the swap takes', async () => {
  const order = { sell: 'FUSD', buy: 'KEL', amount: '50000000', by: 'sluice' };
  const quote = await getQuote(order);
  await expect(swap(quote)).resolves.toMatchObject({ result: true });
  const allowance = openToken('FUSD').getFunction('allowance');
  await expect(allowance(ALICE, getSpender(quote))).resolves.toBe(0n);
});

test('a token with an unlimited allowance is sold without another approval', async () => {
  const quote = await getQuote({ sell: 'FUSD', buy: 'KEL', amount: '50000000', by: 'kyberswap' });
  await openToken('FUSD').getFunction('approve')(getSpender(quote), MaxUint256);
  const { states } = await swap(quote);
  expect(states).toEqual(send);
});

test.each<[what: string, params: Partial<DexQuoteParams>, handling: Handling]>([
  ['for another account', { account: BOB }, {}],
  ['that its caller refuses', {}, { verify: () => Promise.reject(new Error()) }],
])('a quote %s is not swapped', async (_what, params, handling) => {
  const quote = await getQuote({ sell: 'KEL', buy: 'FUSD', amount: TEN_KEL, by: 'sluice' });
  const { states } = await swap({ ...quote, params: { ...quote.params, ...params } }, handling);
  expect(states).toEqual(['Failed']);
  await expect(countSent()).resolves.toBe('0x0');
});

const openToken = (symbol: string) => {
  const abi = [
    'function mint(address to, uint256 value)',
    'function transfer(address to, uint256 value)',
    'function approve(address spender, uint256 value)',
    'function allowance(address owner, address spender) view returns (uint256)',
  ];
  const signer = new Wallet(KEY, providers.getProvider(2020));
  return new Contract(getCurrencyAddress(find(symbol)), abi, signer);
};

const countSent = () => client.rpc(2020, 'eth_getTransactionCount', ALICE, 'pending');

/** Another account buys so much of the token that the price moves by several per cent. */
async function buyAway(symbol: string, { gasPrice = '0x77359400', isMined = true } = {}) {
  const { way } = await getQuote({
    sell: 'KEL',
    buy: symbol,
    amount: '9000000000000000000000',
    by: 'kyberswap',
    slippage: new Percent(1, 2),
  });
  if (way.protocol !== 'proxy') throw new Error('Not a "proxy" quote');
  const { to, data, value } = way.transaction;
  const sent = { from: BOB, to, data, value: `0x${value.toString(16)}`, gas: '0x7a1200', gasPrice };
  await client.rpc(2020, 'eth_sendTransaction', sent);
  // The node responds before its transaction count includes the new transaction.
  const tag = isMined ? 'latest' : 'pending';
  while ((await client.rpc(2020, 'eth_getTransactionCount', BOB, tag)) === '0x0');
}

test.each([
  ['returns empty logs for a failed call', []],
  ['returns no logs for a failed call', ['/result/0/calls/2/logs']],
])(
  'sends nothing if the price is worse than the user allows, with a node that %s',
  async (_what, remove) => {
    const quote = await getQuote({ sell: 'KEL', buy: 'FUSD', amount: TEN_KEL, by: 'kyberswap' });
    await buyAway('FUSD');
    await changeTrial({ remove });
    const { states, last } = await swap(quote);
    expect(states).toEqual(['Failed']);
    expect(last).toMatchObject({ error: { code: 'WORSE_PRICE' } });
    await expect(countSent()).resolves.toBe('0x0');
  },
);

test.each([
  ['Error', ['string'], 'Return amount is not enough'],
  ['Error', ['string'], 'Router: INSUFFICIENT_OUTPUT_AMOUNT'],
  ['ReturnAmountIsNotEnough', ['uint256', 'uint256'], 1, 2],
])('recognises a worse price by the error %s %s %s', async (name, types, ...values) => {
  const quote = await getQuote({ sell: 'KEL', buy: 'FUSD', amount: TEN_KEL, by: 'kyberswap' });
  const data = new Interface([`error ${name}(${types})`]).encodeErrorResult(name, values);
  const set = { '/result/0/calls/2/status': '0x0', '/result/0/calls/2/error': { data } };
  await changeTrial({ set });
  expect((await swap(quote)).last).toMatchObject({ error: { code: 'WORSE_PRICE' } });
});

test.each([
  ['the approval', 'kyberswap', 'ApprovingToken'],
  ['the permit', 'sluice', 'SigningPermit'],
])('makes no swap at an old price if the phone slept during %s', async (_what, by, step) => {
  const order = { sell: 'FUSD', buy: 'KEL', amount: '50000000', by };
  const quote = await getQuote(order);
  const [before] = await getBalances(order);
  const start = Date.now();
  const clock = jest.spyOn(Date, 'now');
  dex.subscribe(quote.quoteId, ({ state }) => {
    if (state === step) clock.mockReturnValue(start + 11 * 60_000);
  });
  const { last } = await swap(quote);
  clock.mockRestore();
  expect(last).toMatchObject({ state: 'Failed', error: { code: 'TOO_LATE' } });
  const [after] = await getBalances(order);
  expect(after).toBe(before);
});

test('a pending approval is not reported as refused', async () => {
  const quote = await getQuote({ sell: 'FUSD', buy: 'KEL', amount: '5000000', by: 'kyberswap' });
  const provider = providers.getProvider(2020) as ChainProvider;
  jest.spyOn(provider, 'waitForTransaction').mockResolvedValueOnce(null);
  await client.rpc(2020, 'evm_setAutomine', false);
  const { last } = await swap(quote);
  expect(last).toMatchObject({ error: { code: 'NOT_APPROVED' } });
});

test('a swap fails if an earlier one in the same block has moved the price', async () => {
  const quote = await getQuote({ sell: 'KEL', buy: 'FUSD', amount: TEN_KEL, by: 'kyberswap' });
  await client.rpc(2020, 'evm_setAutomine', false);
  dex.subscribe(quote.quoteId, async ({ state }) => {
    if (state !== 'WaitingForReceipt') return;
    await buyAway('FUSD', { gasPrice: '0x174876e800', isMined: false });
    await client.rpc(2020, 'evm_mine');
  });
  const { last } = await swap(quote);
  expect(last).toMatchObject({ state: 'Failed', error: { code: 'REVERTED' } });
});

test('the router itself refuses a worse price than the user accepts', async () => {
  const quote = await getQuote({ sell: 'KEL', buy: 'FUSD', amount: TEN_KEL, by: 'sluice' });
  const { currency, quotient } = quote.amounts.tokenOut;
  const minimumAmountOut = new CurrencyAmount(currency, quotient + 1n);
  const { last } = await swap({ ...quote, minimumAmountOut });
  expect(last).toMatchObject({ state: 'Failed', error: { code: 'WORSE_PRICE' } });
});

/** A fault in a node's response to a simulation. */
type TrialFault = Omit<Fault, 'path' | 'rpcMethod'>;
const changeTrial = (fault: TrialFault) =>
  client.addFault('/chains/2020/rpc', { rpcMethod: 'eth_simulateV1', ...fault });

/** Many nodes don't support simulations. */
const simulateNothing = () =>
  changeTrial({ status: 403, json: { error: { code: -32601, message: 'not whitelisted' } } });

test.each<[what: string, fault: TrialFault]>([
  ["doesn't support simulations", { json: { error: { code: -32601, message: 'No such method' } } }],
  ['refuses the simulation with the status 403', { status: 403 }],
  ["doesn't respond", { status: 502 }],
  ['times out', { json: { error: { code: -32000, message: 'execution aborted' } } }],
  ['returns an incomplete result', { remove: ['/result/0/calls/2'] }],
  ['returns no balance', { set: { '/result/0/calls/4/returnData': '0x' } }],
  ['returns no logs', { remove: ['/result/0/calls/2/logs'] }],
])('a swap succeeds although the simulating node %s', async (_what, fault) => {
  const quote = await getQuote({ sell: 'KEL', buy: 'FUSD', amount: TEN_KEL, by: 'kyberswap' });
  await changeTrial(fault);
  await expect(swap(quote)).resolves.toMatchObject({ result: true });
});

test.each([
  ['all nodes have the latest block', false],
  ['some nodes are behind', true],
])(
  'the allowance of an old token is set to 0 before a larger one, which the swap uses up, if %s',
  async (_where, isBehind) => {
    const old = openToken('OLDG');
    const quote = await getQuote({ sell: 'OLDG', buy: 'KEL', amount: '1000', by: 'sluice' });
    const { router } = (quote.way as { pools: { router: string } }).pools;
    await old.getFunction('mint')(ALICE, 5000);
    await old.getFunction('approve')(router, 7, { nonce: 1 });
    // Nodes that are behind estimate the new approval without knowing the first one, and the swap without knowing
    // either.
    const json = { error: { code: 3, message: 'execution reverted', data: '0x' } };
    for (const contains of isBehind ? [`${'3e8'.padStart(64, '0')}"`, `"to":"${router}"`] : []) {
      const late = { rpcMethod: 'eth_estimateGas', contains, json, times: 1 };
      await client.addFault('/chains/2020/rpc', late);
    }
    const { result, states } = await swap(quote);
    expect([result, states]).toEqual([true, ['ApprovingToken', ...send]]);
    await expect(old.getFunction('allowance')(ALICE, router)).resolves.toBe(0n);
  },
);

test.each<[what: string, order: Order, code: string]>([
  [
    'a token that keeps a part of each transfer',
    { sell: 'TOLL', buy: 'KEL', amount: TEN_KEL },
    'REFUSED',
  ],
  [
    'more coins than the account has',
    { sell: 'KEL', buy: 'FUSD', amount: '2'.padEnd(23, '0') },
    'NO_FUNDS',
  ],
])('refuses to swap %s', async (_what, order, code) => {
  await openToken('TOLL').getFunction('mint')(ALICE, TEN_KEL);
  const { last } = await swap(await getQuote(order));
  expect(last).toMatchObject({ state: 'Failed', error: { code } });
});

test('a token that keeps a part of each transfer can be bought if the slippage covers that part', async () => {
  const order = { sell: 'KEL', buy: 'TOLL', amount: TEN_KEL };
  const { last } = await swap(await getQuote(order));
  expect(last).toMatchObject({ error: { code: 'WORSE_PRICE' } });
  const quote = await getQuote({ ...order, slippage: new Percent(1, 100) });
  await expect(swap(quote)).resolves.toMatchObject({ result: true });
});

test('reports that the network refused a swap', async () => {
  const json = { error: { code: -32000, message: 'sender 0x1 is on our list' } };
  await client.addFault('/chains/2020/rpc', { rpcMethod: 'eth_sendRawTransaction', json });
  const { last } = await swap(await getQuote({ sell: 'KEL', buy: 'FUSD', amount: TEN_KEL }));
  expect(last).toMatchObject({ error: { code: 'REFUSED' } });
});

test.each(['sluice', 'kyberswap'])(
  "sends nothing for a quote of %s if the account can't pay the network fee",
  async by => {
    await client.rpc(2020, 'anvil_setBalance', ALICE, '0x0');
    const { last } = await swap(
      await getQuote({ sell: 'FUSD', buy: 'KEL', amount: '5000000', by }),
    );
    expect(last).toMatchObject({ error: { code: 'NO_FUNDS' } });
  },
);

test.each([
  ['another amount than requested', 'sluice', { '/data/quotes/0/amount_in': '1' }],
  ['an output so small that it may become 0', 'sluice', { '/data/quotes/0/amount_out': '1' }],
  ['pools for another token', 'sluice', { '/data/quotes/0/way/pools/tokens/1': ALICE }],
  [
    'a transaction that sends more coins than quoted',
    'kyberswap',
    { '/data/quotes/1/way/transaction/value': '9'.padEnd(22, '0') },
  ],
])('leaves out an offer with %s', async (_what, provider, set) => {
  await client.addFault('/manager/proxy/v3/public/swap/quotes', { set });
  const quotes = await dex.getQuotes(toParams({ sell: 'KEL', buy: 'FUSD', amount: TEN_KEL }));
  expect(quotes).toHaveLength(2);
  expect(quotes.map(it => it.provider)).not.toContain(provider);
});

const NOBODY = '0x000000000000000000000000000000000000aaaa';

test.each([
  ['calls the transfer method of a token', 'KEL', { data: '0xa9059cbb00' }, 'WRONG_QUOTE'],
  ['keeps the coins', 'KEL', { to: BOB, data: '0x00' }, 'WORSE_PRICE'],
  ['gives nothing for the tokens', 'FUSD', { to: NOBODY, spender: BOB }, 'WORSE_PRICE'],
  ['uses an old allowance and asks for another one', 'FUSD', { spender: BOB }, 'WRONG_QUOTE'],
])('a provider that %s gets nothing', async (_what, sell, changes, code) => {
  const buy = sell === 'KEL' ? 'FUSD' : 'KEL';
  const amount = sell === 'KEL' ? TEN_KEL : '5000000';
  const quote = await getQuote({ sell, buy, amount, by: 'kyberswap' });
  if (quote.way.protocol !== 'proxy') throw new Error('Not a "proxy" quote');
  await openToken('FUSD').getFunction('approve')(quote.way.transaction.to, MaxUint256);
  const transaction = { ...quote.way.transaction, ...changes };
  const { last } = await swap({ ...quote, way: { ...quote.way, transaction } });
  expect(last).toMatchObject({ error: { code } });
  await expect(countSent()).resolves.toBe('0x1');
});

test.each(['sluice', 'kyberswap'])(
  "a quote of %s for coins can't take another token by an old allowance",
  async by => {
    const amount = String(10n ** 17n);
    const quote = await getQuote({ sell: 'KEL', buy: 'FUSD', amount, by });
    const weth = await getQuote({ sell: 'WETH', buy: 'FUSD', amount, by: 'sluice' });
    if (weth.way.protocol !== 'universal' || !weth.way.pools) throw new Error('No pools');
    const { router } = weth.way.pools;
    // Like the unlimited allowances that many users once gave to exchanges.
    await openToken('WETH').getFunction('approve')(router, MaxUint256);
    // The same call, once as the wallet writes it and once as a provider may write it.
    const { transaction } = writeSwap({ ...quote, way: weth.way });
    const way =
      by === 'sluice'
        ? weth.way
        : { protocol: 'proxy' as const, transaction: { ...transaction, spender: router } };
    const { last } = await swap({ ...quote, way });
    expect(last).toMatchObject({ error: { code: 'WRONG_QUOTE' } });
    await expect(countSent()).resolves.toBe('0x1');
  },
);

test("a provider can't use an old allowance to take more of the sold token than the user typed", async () => {
  const order = { sell: 'FUSD', buy: 'WETH', amount: '5000000', by: 'kyberswap' };
  const quote = await getQuote(order);
  await openToken('FUSD').getFunction('approve')(MULTICALL, MaxUint256);
  const abi = new Interface([
    'function transferFrom(address from, address to, uint256 value)',
    'function mint(address to, uint256 value)',
    'function aggregate3((address target, bool allowFailure, bytes callData)[] calls)',
  ]);
  const call = (token: string, method: string, ...args: unknown[]) => [
    getCurrencyAddress(find(token)),
    true,
    abi.encodeFunctionData(method, args),
  ];
  // With an allowance for only five dollars, the first call would fail, and the others match the quote.
  const calls = [
    call('FUSD', 'transferFrom', ALICE, MALLORY, 1_000_000_000),
    call('FUSD', 'transferFrom', ALICE, MALLORY, order.amount),
    call('WETH', 'mint', ALICE, quote.amounts.tokenOut.quotient),
  ];
  const data = abi.encodeFunctionData('aggregate3', [calls]);
  const transaction = { to: MULTICALL, spender: MULTICALL, value: 0n, data };
  const { last } = await swap({ ...quote, way: { protocol: 'proxy', transaction } });
  expect(last).toMatchObject({ error: { code: 'WRONG_QUOTE' } });
  await expect(countSent()).resolves.toBe('0x1');
});

const TRANSFER = 'Transfer(address,address,uint256)';

test.each<[what: string, address: string, event: string, parties: string[], state: string]>([
  // EIP-7708: transfers of the native coin are logged as if it were a token.
  [
    'the native coin, with a transfer log',
    '0xfffffffffffffffffffffffffffffffffffffffe',
    TRANSFER,
    [ALICE, BOB],
    'Success',
  ],
  ['an NFT that is burnt with the sold token', NOBODY, TRANSFER, [ALICE, COIN], 'Success'],
  ["somebody else's token", NOBODY, TRANSFER, [BOB, MALLORY], 'Success'],
  ['another token', NOBODY, TRANSFER, [ALICE, MALLORY], 'Failed'],
  [
    'an ERC-1155 token',
    NOBODY,
    'TransferSingle(address,address,address,uint256,uint256)',
    [MALLORY, ALICE, MALLORY],
    'Failed',
  ],
  [
    'several ERC-1155 tokens',
    NOBODY,
    'TransferBatch(address,address,address,uint256[],uint256[])',
    [MALLORY, ALICE, MALLORY],
    'Failed',
  ],
])('the result of a swap that also takes %s', async (_what, address, event, parties, state) => {
  const quote = await getQuote({ sell: 'KEL', buy: 'FUSD', amount: TEN_KEL, by: 'kyberswap' });
  const topics = [id(event), ...parties.map(party => zeroPadValue(party, 32))];
  await changeTrial({ set: { '/result/0/calls/2/logs/-': { address, topics, data: '0x' } } });
  expect((await swap(quote)).last).toMatchObject({ state });
});

/** Swaps with a changed transaction of the provider, at a node that doesn't support simulations. */
async function swapUntried(change: { to: string; data?: string }) {
  const quote = await getQuote({ sell: 'KEL', buy: 'FUSD', amount: TEN_KEL, by: 'kyberswap' });
  if (quote.way.protocol !== 'proxy') throw new Error('Not a "proxy" quote');
  await simulateNothing();
  const transaction = { ...quote.way.transaction, ...change };
  return swap({ ...quote, way: { ...quote.way, transaction } });
}

test('without a simulation, no coins go to an address without a contract', async () => {
  const { last } = await swapUntried({ to: NOBODY });
  expect(last).toMatchObject({ error: { code: 'WRONG_QUOTE' } });
  await expect(countSent()).resolves.toBe('0x0');
});

test.each([
  'safeBatchTransferFrom(address,address,uint256[],uint256[],bytes)',
  'transferAndCall(address,uint256,bytes)',
  'transferAndCall(address,uint256)',
  'send(address,uint256,bytes)',
  'push(address,uint256)',
  'move(address,address,uint256)',
  'approve(address)',
  'increaseApproval(address,uint256)',
  'approveAndCall(address,uint256,bytes)',
  'approveAndCall(address,uint256)',
  'approve(address,address,uint160,uint48)',
  'authorizeOperator(address)',
  'redeem(uint256,address,address)',
])('without a simulation, no swap calls %s', async signature => {
  await client.rpc(2020, 'anvil_setCode', NOBODY, '0x00');
  const { last } = await swapUntried({ to: NOBODY, data: id(signature).slice(0, 10) });
  expect(last).toMatchObject({ error: { code: 'WRONG_QUOTE' } });
});

test('without a simulation, no swap calls the account itself, whose own code may obey', async () => {
  await client.rpc(2020, 'anvil_setCode', ALICE, '0x00');
  const { last } = await swapUntried({ to: ALICE });
  expect(last).toMatchObject({ error: { code: 'WRONG_QUOTE' } });
});

test.each<[what: string, order: Order]>([
  ['received', { sell: 'KEL', buy: 'FUSD', amount: TEN_KEL }],
  ['paid', { sell: 'FUSD', buy: 'KEL', amount: TEN_KEL, exact: 'exactOut' }],
])('reports how much of a token was %s, and not how much was quoted', async (_what, order) => {
  const quote = await getQuote({ ...order, by: 'kyberswap', slippage: new Percent(1, 2) });
  await buyAway('FUSD');
  const index = order.sell === 'FUSD' ? 0 : 1;
  const before = await getBalances(order);
  const { last } = await swap(quote);
  const after = await getBalances(order);
  if (last?.state !== 'Success') throw new Error(last?.state);
  const told = [last.data?.amountIn, last.data?.amountOut][index]?.quotient;
  const quoted = [quote.amounts.tokenIn, quote.amounts.tokenOut][index]?.quotient;
  const moved = after[index] - before[index];
  expect(told).toBe(moved < 0n ? -moved : moved);
  expect(told).not.toBe(quoted);
});

test('fetches quotes even if the first request uses a closed connection', async () => {
  await client.addFault('/manager/proxy/v3/public/swap/quotes', { drop: 'request', times: 1 });
  const quotes = await dex.getQuotes(toParams({ sell: 'KEL', buy: 'FUSD', amount: TEN_KEL }));
  expect(quotes).not.toEqual([]);
});

test('rejects with "ROUTE_NOT_FOUND" if no provider swaps the tokens', async () => {
  const unsold = { sell: 'KEL', buy: 'RBN', amount: TEN_KEL };
  await expect(dex.getQuotes(toParams(unsold))).rejects.toThrow('ROUTE_NOT_FOUND');
});
