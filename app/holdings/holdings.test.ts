/*
 * Tests the home screen's list of tokens and its total against a sandbox that plays both the
 * server and the chains. `openHome` renders `useHome` with a fresh store, waits for the first
 * load, and returns helpers that make a change or reload and then wait again. The tests inject
 * faults into the sandbox and compare `home.current` with balances read from the chain, with an
 * earlier state, or with a second home. They share the sandbox and the spy on toasts, whose calls
 * are cleared before each test.
 */
import { act, renderHook, waitFor } from '@testing-library/react-native';
import type { ChainConfig } from 'app/chains/ChainConfig';
import { DEFAULT_KESTREL_CHAIN_CONFIG } from 'app/chains/defaultChainConfigs';
import { Sig } from 'app/chains/Sig';
import {
  addChainConfig,
  editChainConfig,
  setActiveChainConfigIds,
  setCurrentConfigId,
} from 'app/chains/state/chainConfigsSlice';
import { updateOfferedChains } from 'app/chains/state/chainThunks';
import { setCustomRPCEnabled } from 'app/chains/state/devSettingsSlice';
import { walletManagerApi } from 'app/core/api/walletManagerApi';
import { Currencies } from 'app/core/settings/currencies';
import {
  setCurrency,
  setExcludeUnverifiedAssets,
  setSingleChainModeEnabled,
} from 'app/core/settings/settingsSlice';
import { useAppSelector } from 'app/core/store/hooks';
import { nextFrame } from 'app/design-system/time/waiting';
import { keyValueStore } from 'app/platform/keyValueStore';
import { openTestStore } from 'app/shell/store/testing/openTestStore';
import { setCurrentAccount } from 'app/wallets/state/authSlice';
import { CROESUS } from '../../sandbox/chains/croesus.ts';
import { ALICE, BOB, CHAIN_PLANS, MULTICALL3 } from '../../sandbox/chains/worldMap.ts';
import { provideSandbox } from '../../sandbox/startSandboxForApp.ts';
import { selectHoldingsQuery } from './holdingsQuery';
import { portfolioMigrateAction } from './portfolioMigrateAction';
import { batchCustomTokens, type CustomToken } from './portfolioSlice';
import { importCustomToken, removeCustomToken } from './tokens/customTokens';
import { reloadFungibleTokens, useFungibleTokensQuery } from './tokens/fungibleTokens';
import { useFungibleTokenList, useTotalCash } from './ui/useTokens';

/**
 * These paths serve both to place faults and to recognise requests in the sandbox's record.
 */
const BALANCES = '/manager/proxy/v3/public/portfolio/balance';
const PRICES = '/manager/proxy/v3/public/fiat/tokens';

const sandbox = provideSandbox();
const arise = jest.spyOn(Toast, 'arise');

beforeEach(() => void arise.mockClear());

/**
 * The address is in lower case, as is the account in the records of custom tokens below. Otherwise
 * the two wouldn't match.
 */
const toAccount = (address: string) => ({
  address: address.toLowerCase(),
  index: 0,
  type: 'seed_phrase' as const,
  walletId: 'w',
  hdPath: '',
  nickname: '',
});

/** Polls like the home tab, and reads the cache like other screens. */
function useHome({ pollingInterval = 0 }) {
  const query = useAppSelector(selectHoldingsQuery);
  // A new account, selection of networks or filter changes the query, and then loads a new list
  // instead of trusting a cached one.
  useFungibleTokensQuery(query, { refetchOnMountOrArgChange: true, pollingInterval });
  const { total, isLoading } = useTotalCash();
  const { tokens = [] } = useFungibleTokenList();
  return { total: total?.toNumber(), isLoading, tokens };
}

/**
 * These are IDs of network configs, which here are the chain IDs as text. `readWorth` relies on
 * that, and counts these networks whichever ones a test has opened.
 */
const NETWORKS = ['2020', '2021', '1'];

async function openHome(owner: string, networks = NETWORKS) {
  // Each call has a store of its own, so a test can open two homes and compare them.
  const { store, wrapper } = await openTestStore();
  store.dispatch(setCurrentAccount(toAccount(owner)));
  store.dispatch(setActiveChainConfigIds(networks));
  const { result: home, rerender } = await renderHook(useHome, {
    initialProps: {},
    wrapper,
  });
  /** Waits until all requests have ended and their results are rendered. */
  const settle = async (start?: () => unknown) => {
    // A change starts its requests only after it has been rendered.
    await act(async () => void (await start?.()));
    // The end of one request may start another, so this repeats until a round finds none running.
    // The pause lets results render and further requests start before the next look.
    for (let isBusy = true; isBusy; ) {
      const running = store.dispatch(walletManagerApi.util.getRunningQueriesThunk());
      isBusy = running.length > 0;
      await act(async () => {
        await Promise.all(running);
        await nextFrame(20);
      });
    }
  };
  // The first load is over before a test gets its helpers, so toasts from that load are already
  // recorded by then.
  await settle();
  const reload = () => settle(() => store.dispatch(reloadFungibleTokens()));
  /** Starts a poll with a slow response, and returns before the response arrives. */
  const startPoll = async (fault: { delayMs: number } | { hold: true } = { delayMs: 300 }) => {
    // The fault applies once, so later reloads are fast again. With `hold`, the response waits
    // until the faults are cleared.
    await sandbox.addFault(BALANCES, { ...fault, times: 1 });
    // The poll isn't awaited: the caller must be able to act while the request is under way. The
    // pause below lets it go out first.
    void store.dispatch(reloadFungibleTokens());
    await nextFrame(50);
  };
  const openCustomNetwork = (network: ChainConfig) =>
    settle(() => {
      store.dispatch(addChainConfig({ ...network, isMainnet: undefined, isCustom: true }));
      store.dispatch(setCustomRPCEnabled(true));
      store.dispatch(setSingleChainModeEnabled(true));
      // A custom network is chosen by its URL, which serves as its ID. Records of tokens on it use
      // the URL as their `configId` too.
      store.dispatch(setCurrentConfigId(network.rpcUrl));
    });
  return { store, home, settle, reload, rerender, startPoll, openCustomNetwork };
}

/**
 * The account's total in US dollars, calculated from its balances on chain. Test networks and unverified tokens don't
 * count.
 */
async function readWorth(owner: string): Promise<number> {
  const chains = CHAIN_PLANS.filter(
    ({ id, isMainnet }) => isMainnet && NETWORKS.includes(String(id)),
  );
  const values = chains.flatMap(({ id, coin, erc20s }) => {
    // The chain answers with a hexadecimal amount in the smallest unit, which `Number` can read.
    // For example, 0xde0b6b3a7640000 is 10^18, which is one coin at 18 decimals, and at a price of
    // 2 dollars adds 2 to the total. Rounding doesn't matter, because the tests compare with
    // `toBeCloseTo`.
    const read = async (decimals: number, price: number, method: string, asked: unknown) =>
      (Number(await sandbox.rpc(id, method, asked, 'latest')) / 10 ** decimals) * price;
    // Call data starts with the four bytes that select the function. Its argument follows, padded
    // to 32 bytes: the 40 digits of the address get 24 zeros in front.
    const data = `0x70a08231${owner.slice(2).padStart(64, '0')}`;
    return [
      read(18, coin.usdPrice, 'eth_getBalance', owner),
      ...erc20s
        .filter(({ isUnverified }) => !isUnverified)
        .map(({ address: to, decimals, usdPrice = 0 }) =>
          read(decimals, usdPrice, 'eth_call', { to, data }),
        ),
    ];
  });
  return (await Promise.all(values)).reduce((sum, value) => sum + value, 0);
}

test('an unreachable network is named by the first run and by each reload, and keeps its assets', async () => {
  // The network is silent before anything has loaded, so there are no last known assets to fall
  // back on. That is why its tokens are missing at first.
  await sandbox.changeSettings({ silentChains: [1] });
  const { home, reload, rerender } = await openHome(ALICE);
  const content = '(Ethereum Mainnet) Network not responding';
  const warning = [{ content, intent: 'warning', duration: 5000 }];
  expect(arise.mock.calls).toEqual([warning]);
  expect(home.current.tokens.map(({ chainId }) => chainId)).not.toContain(1);

  await sandbox.changeSettings({ silentChains: [] });
  await reload();
  const { total, tokens } = home.current;
  expect(total).toBeCloseTo(await readWorth(ALICE));

  // Now the network's assets are known from the reload before, so they must stay in the list and
  // in the total.
  await sandbox.changeSettings({ silentChains: [1] });
  await reload();
  const mark = await sandbox.mark();
  await rerender({ pollingInterval: 50 });
  const countPolls = async () => (await sandbox.requestsSince(mark)).length;
  // Waits for more than four requests, so that several chances to repeat the warning have passed.
  await waitFor(async () => expect(await countPolls()).toBeGreaterThan(4));
  await rerender({ pollingInterval: 0 });
  // One warning is from the first run and one from the reload while the network was silent. The
  // polls added none.
  expect(arise.mock.calls).toEqual([warning, warning]);
  expect(home.current).toMatchObject({ total, tokens });
});

test("prices are still updated while a network's balances can't be read", async () => {
  const { home, reload } = await openHome(ALICE, ['1']);
  const { tokens, total = 0 } = home.current;
  const [coin] = tokens.filter(({ isNative }) => isNative);
  const chain_errors = [{ chain_id: 1, msg: 'silent' }];
  // The server answers, but reports the network as unreadable and lists nothing. The balances must
  // come from the last list.
  await sandbox.addFault(BALANCES, { exact: true, json: { data: { items: [] }, chain_errors } });
  const price = { chain_id: 1, address: NativeTokenAddress, usd_price: 1000 };
  await sandbox.addFault(PRICES, { set: { '/data/items/0': price } });
  arise.mockClear();
  await reload();
  expect(arise).toHaveBeenCalledTimes(1);
  // Only the coin's price changes, so the total must fall by its balance times the difference.
  // With 2 coins at 3000 dollars, a price of 1000 would take 4000 off.
  const lost = Number(coin?.balance) * (Number(coin?.exchange.usdPrice) - 1000);
  // If the coin had no balance, or had cost 1000 dollars already, the comparison below would prove
  // nothing.
  expect(lost).toBeGreaterThan(0);
  expect(home.current.total).toBeCloseTo(total - lost);
});

test('the total is the value of the balances on chain, in the display currency', async () => {
  // The change of currency meets the first failure and the next reload the second. Opening the
  // home in dollars must use up neither, or the total would be known one reload too early.
  await sandbox.addFault('/rates', { status: 503, times: 2 });
  const { home, reload, settle, store } = await openHome(CROESUS);
  const worth = await readWorth(CROESUS);
  expect(home.current.total).toBeCloseTo(worth);
  expect(home.current.tokens).toHaveLength(60);

  await settle(() => store.dispatch(setCurrency(Currencies.eur)));
  // Without a rate the total is unknown. The amount in dollars must not pass for euros.
  expect(home.current.total).toBeUndefined();
  await reload();
  expect(home.current.total).toBeUndefined();
  await reload();
  // The sandbox's rate is 0.92 euros per dollar, so 100 dollars are shown as 92.
  expect(home.current.total).toBeCloseTo(worth * 0.92);
});

test("a retry after a failed first load doesn't count as the first load", async () => {
  await sandbox.addFault(BALANCES, { status: 503, times: 1 });
  const { home, settle, startPoll } = await openHome(ALICE);
  // The retry is held, so the state can be examined while it runs. The list is still empty, but
  // must not count as loading again.
  await act(() => startPoll({ hold: true }));
  expect(home.current).toMatchObject({ tokens: [], isLoading: false });
  // Clearing the faults also releases the held response, without which `settle` would wait in
  // vain.
  await sandbox.clearFaults();
  await settle();
  expect(home.current.tokens).toHaveLength(9);
});

test('without prices the total is unknown at first, and later keeps its last value', async () => {
  await sandbox.addFault(PRICES, { status: 500, times: 1 });
  const { home, reload } = await openHome(ALICE);
  // A missing price makes the total unknown, not zero, while the tokens are listed anyway.
  expect(home.current.total).toBeUndefined();
  expect(home.current.tokens).toHaveLength(9);
  await reload();
  const { total, tokens } = home.current;
  expect(total).toBeCloseTo(await readWorth(ALICE));
  await sandbox.addFault(PRICES, { status: 500, times: 1 });
  await reload();
  // The tokens are compared too, so they must keep their former prices along with the total.
  expect(home.current).toEqual({ total, tokens, isLoading: false });
});

test('the first list is reloaded for prices that come late', async () => {
  // Only the first response with prices is late. The test never reloads by itself, so the total
  // can only become right if the app does.
  await sandbox.addFault(PRICES, { delayMs: 6000, times: 1 });
  const { home } = await openHome(ALICE);
  expect(home.current.total).toBeCloseTo(await readWorth(ALICE));
});

// The last column lists the chains whose tokens must be shown after the change.
test.each([
  ['account', setCurrentAccount(toAccount(BOB)), [2020, 1]],
  ['selection of networks', setActiveChainConfigIds(['1']), [1]],
  ['filter for unverified assets', setExcludeUnverifiedAssets(false), [2020, 1]],
])(
  'a response is ignored if the %s has changed since the request',
  async (_what, change, networks) => {
    const { home, settle, startPoll, store } = await openHome(CROESUS, ['2020', '1']);
    await settle(async () => {
      await startPoll();
      // The change comes while the slow response is under way, so that response answers a question
      // that is no longer asked.
      store.dispatch(change);
    });

    // A second home makes the same change without a poll. Anything that the late response left
    // behind would make the two differ.
    const fresh = await openHome(CROESUS, ['2020', '1']);
    await fresh.settle(() => fresh.store.dispatch(change));
    expect(home.current).toEqual(fresh.home.current);
    // Two homes could be equal and both wrong, for instance both empty, so the chains are checked
    // as well.
    expect(new Set(home.current.tokens.map(({ chainId }) => chainId))).toEqual(new Set(networks));
  },
);

test('a list that loads while the URL of its network changes has the new IDs, and its prices', async () => {
  const { home, settle, store } = await openHome(ALICE, ['2020']);
  const { total, tokens } = home.current;
  const known = DEFAULT_KESTREL_CHAIN_CONFIG;
  const moved = { ...known, rpcUrl: `${known.rpcUrl}?moved` };
  // Held prices keep the reload from finishing, so the URL is sure to change in the middle of it.
  await sandbox.addFault(PRICES, { hold: true });
  const mark = await sandbox.mark();
  void store.dispatch(reloadFungibleTokens());
  const asked = async () => (await sandbox.requestsSince(mark)).map(({ url }) => url);
  // The URL may change only once the prices have been asked for. Earlier, the list might still be
  // built with the new URL from the start.
  await waitFor(async () => expect(await asked()).toContain(PRICES));
  await settle(async () => {
    // The order matters: the response is released only after the URL has changed.
    store.dispatch(updateOfferedChains([moved]));
    await sandbox.clearFaults();
  });
  // The URL is part of each ID, so every token must be the same as before except for its ID.
  // Prices kept under the old IDs would be lost, and the total with them.
  const renamed = tokens.map(token => ({ ...token, sigId: Sig.craftOn(moved, token.address) }));
  expect(home.current).toMatchObject({ total, tokens: renamed });
});

// The number is how many of Alice's nine tokens go missing. An entry that is unusable, or repeats
// another one, costs one token. An odd logo, name or list of errors costs none.
test.each([
  ['a token that is null', { '/data/items/1': null }, 1],
  ['a token without decimals', { '/data/items/1/decimals': 'nine' }, 1],
  ['a token of an unknown network', { '/data/items/1/chain_id': 4711 }, 1],
  ['a token listed twice', { '/data/items/1/token_address': NativeTokenAddress }, 1],
  ['a logo that is not text', { '/data/items/1/logo_url': { x: 1 } }, 0],
  ['a name of a thousand letters', { '/data/items/1/name': 'n'.repeat(1000) }, 0],
  ['a token with 255 decimals', { '/data/items/1/decimals': 255 }, 0],
  ['a malformed list of errors', { '/chain_errors': 'none' }, 0],
])("%s doesn't affect other tokens", async (_what, set, lost) => {
  await sandbox.addFault(BALANCES, { exact: true, set });
  await sandbox.addFault(PRICES, { remove: ['/chain_errors'] });
  const { home } = await openHome(ALICE);
  expect(home.current.tokens).toHaveLength(9 - lost);
  expect(home.current.total).toBeGreaterThan(0);
});

test("a native coin without a name gets the one in the network's config, and always has 18 decimals", async () => {
  const { home, reload } = await openHome(ALICE, ['1']);
  const { tokens } = home.current;
  const remove = ['/data/items/0/name', '/data/items/0/symbol'];
  // The decimals are wrong as well. If the 20 were believed, every balance would shrink to a
  // hundredth, and 10000 coins would become 100.
  await sandbox.addFault(BALANCES, { exact: true, remove, set: { '/data/items/0/decimals': 20 } });
  await reload();
  expect(home.current.tokens).toEqual(tokens);
});

test("a contract can't pose as the native coin", async () => {
  // Displayed as it is, this symbol reads "ETH": its first character reverses the text.
  const set = { '/data/items/1/standard': 'native', '/data/items/1/symbol': '\u202eHTE' };
  await sandbox.addFault(BALANCES, { exact: true, set });
  const { home } = await openHome(ALICE, ['1']);
  const coins = home.current.tokens.filter(({ isNative }) => isNative);
  // The second item claims to be native, but only the coin's own address counts.
  expect(coins.map(({ address }) => address)).toEqual([NativeTokenAddress]);
  // The token itself stays in the list, with its symbol freed from the reversing character.
  expect(home.current.tokens.map(({ symbol }) => symbol)).toContain('HTE');
});

test('a token with an invisible name is called unknown', async () => {
  // U+3164 and U+200B show nothing on screen, yet `trim` removes neither, so trimming alone
  // wouldn't find these texts empty.
  const set = { '/data/items/1/name': '\u3164', '/data/items/1/symbol': ' \u200b\n' };
  await sandbox.addFault(BALANCES, { exact: true, set });
  const { home } = await openHome(ALICE, ['1']);
  expect(home.current.tokens).toContainEqual(
    expect.objectContaining({ name: 'Unknown Token', symbol: 'UNKNOWN' }),
  );
});

const WBTC = '0x0001000000000000000000000000000000000002';
/**
 * Fills the middle with zeros up to 40 digits: for 12, "abc" is followed by 35 zeros and "12".
 * Different indexes give different addresses.
 */
const toAddress = (index: number) => `0x${'abc'.padEnd(40 - `${index}`.length, '0')}${index}`;

/** A record in the list of custom tokens. */
const toStored = (address: string, more: Partial<CustomToken> = {}): CustomToken => ({
  account: ALICE.toLowerCase(),
  sigId: Sig.craft(1, address),
  configId: '1',
  address,
  symbol: 'own',
  decimals: '18',
  ...more,
});

test('the tokens that the user added are read a hundred at a time', async () => {
  const tokens = Array.from({ length: 248 }, (_, index) => toAddress(index));
  await sandbox.addTokens(
    1,
    tokens.map((address, index) => ({
      address,
      name: 'Own',
      symbol: 'OWN',
      decimals: 18,
      balances: { [ALICE]: `${index + 1}` },
    })),
  );
  const { home, reload, settle, store } = await openHome(ALICE, ['1']);
  // Together these are 250 records. The last two are special: one address has no contract on the
  // chain, and the other is that of Wrapped Bitcoin.
  const batch = [
    ...tokens.map(address => toStored(address)),
    toStored(toAddress(1000), { decimals: '?' }),
    toStored(WBTC),
  ];
  const mark = await sandbox.mark();
  await settle(() => store.dispatch(batchCustomTokens({ account: ALICE.toLowerCase(), batch })));
  await reload();
  const asked = (await sandbox.requestsSince(mark)).filter(({ url }) => url.startsWith('/chains/'));
  // A request may hold one call or an array of them. `flat` makes both countable.
  const reads = asked.flatMap(({ body }) => [JSON.parse(body)].flat());
  // At a hundred per read, 250 tokens take three reads: 100, 100 and 50.
  expect(reads).toHaveLength(3);

  const own = home.current.tokens.filter(({ isCustom, address }) => isCustom && address !== WBTC);
  // The balances were given out as 1 to 248, and the list shows the highest first. The token whose
  // balance is unknown comes last.
  expect(own.map(({ balance }) => balance)).toEqual([
    ...tokens.map((_, index) => `${248 - index}`),
    undefined,
  ]);
  // The token must appear exactly once, with its full name instead of the stored symbol.
  expect(home.current.tokens.filter(({ address }) => address === WBTC)).toMatchObject([
    { isCustom: true, name: 'Wrapped Bitcoin' },
  ]);

  // When the chain can't be read, tokens stay with an unknown balance. The 249 are the 248 added
  // ones and the one without a contract. Wrapped Bitcoin isn't among them.
  await sandbox.addFault('/chains/1', { status: 500 });
  await reload();
  expect(home.current.tokens.filter(({ balance }) => balance === undefined)).toHaveLength(249);
});

test('an added token has the decimals of its contract, whichever are stored', async () => {
  const more = { name: 'Own', symbol: 'OWN', decimals: 7, balances: { [ALICE]: '50' } };
  // One record has a wrong number of decimals, the other has none that can be parsed.
  const stored = ['18', '?'].map((decimals, index) => toStored(toAddress(index), { decimals }));
  const tokens = stored.map(({ address }) => ({ address, ...more }));
  await sandbox.addTokens(1, tokens);
  const { home, reload, store } = await openHome(ALICE, ['1']);
  store.dispatch(batchCustomTokens({ account: ALICE.toLowerCase(), batch: stored }));
  await reload();
  // At 7 decimals, 50 tokens are 500,000,000 units. Read with the stored 18 decimals, they would
  // show as 0.0000000005.
  expect(home.current.tokens.filter(({ isCustom }) => isCustom)).toMatchObject([
    { decimals: 7, balance: '50' },
    { decimals: 7, balance: '50' },
  ]);
});

test('a custom token stays when the server no longer lists it', async () => {
  const { home, reload, settle, store } = await openHome(CROESUS, ['2020']);
  const listOwn = () => home.current.tokens.filter(({ isCustom }) => isCustom);
  // The token is unverified, so the server lists it only while the filter is off.
  await settle(() => store.dispatch(setExcludeUnverifiedAssets(false)));
  const { address = '' } = home.current.tokens.find(({ symbol }) => symbol === 'CLAIM') ?? {};
  const form = { configId: '2020', address, symbol: 'mine', decimals: '18' };
  await settle(() => store.dispatch(importCustomToken(form)));
  await reload();
  // The form said "mine", but while the server lists the token, the server's symbol is shown.
  expect(listOwn()).toMatchObject([{ symbol: 'CLAIM', balance: '5000' }]);

  const listed = listOwn();
  // Both sources fail now, the server and the chain itself, so only the last known entry can keep
  // the token in the list.
  await sandbox.changeSettings({ silentChains: [2020] });
  await sandbox.addFault('/chains/2020', { status: 500 });
  await reload();
  expect(listOwn()).toEqual(listed);

  await sandbox.reset();
  // With the filter on, the server leaves the token out. The entry now has the user's own symbol,
  // in capitals, and still its balance.
  await settle(() => store.dispatch(setExcludeUnverifiedAssets(true)));
  expect(listOwn()).toMatchObject([{ symbol: 'MINE', balance: '5000' }]);
});

test('a token that is added or removed during a poll stays so afterwards', async () => {
  const address = toAddress(1);
  const more = { name: 'Own', symbol: 'OWN', decimals: 18, balances: { [ALICE]: '5' } };
  await sandbox.addTokens(1, [{ address, ...more }]);
  const { home, reload, settle, startPoll, store } = await openHome(ALICE, ['1']);
  const listOwn = () => home.current.tokens.filter(token => token.address === address);
  const add = (spelling: string) =>
    store.dispatch(
      importCustomToken({ configId: '1', address: spelling, symbol: 'own', decimals: '18' }),
    );
  // This record has the right ID but nothing else. It must not keep the user from adding the token
  // properly.
  const damaged = { sigId: Sig.craft(1, address) } as CustomToken;
  store.dispatch(batchCustomTokens({ account: ALICE.toLowerCase(), batch: [damaged] }));

  await act(async () => {
    await startPoll();
    // `toUpperCase` turns the prefix into "0X" as well, so its "x" is put back. The result is
    // `true` because the token is new.
    expect(await add(address.toUpperCase().replace('X', 'x')).unwrap()).toBe(true);
    // The other spelling is the same token, so this attempt resolves with `false` and causes the
    // only toast.
    expect(await add(address).unwrap()).toBe(false);
  });
  expect(arise.mock.calls).toEqual([
    [{ content: 'Token already exists', intent: 'warning', $custom: true }],
  ]);
  await reload();
  expect(listOwn()).toMatchObject([{ symbol: 'OWN', balance: '5', isCustom: true }]);

  await act(async () => {
    // The poll was sent while the token still existed, so its response may bring the token back.
    await startPoll();
    await store.dispatch(removeCustomToken(Sig.craft(1, address)));
  });
  // Checked twice: right after the removal, and again when the slow response has arrived.
  expect(listOwn()).toEqual([]);
  await settle();
  expect(listOwn()).toEqual([]);
});

test('tokens from the old version of the app are listed as soon as they are migrated', async () => {
  const address = toAddress(1);
  const more = { name: 'Own', symbol: 'OWN', decimals: 18, balances: { [ALICE]: '5' } };
  await sandbox.addTokens(1, [{ address, ...more }]);
  const { home, settle, store } = await openHome(ALICE, ['1']);
  const data = { [`1#${address}`]: { decimals: 18, symbol: 'OWN' } };
  const list = { ids: ['0'], entities: { 0: { ownerAddress: ALICE, data } } };
  // The old format nests JSON in JSON: the list is a text within the outer object, so it is
  // stringified twice.
  const former = JSON.stringify({ auxTokenList: JSON.stringify(list) });
  await keyValueStore.set('persist:complex', former);
  // There is no reload here, because the migration alone must bring the token into the list.
  await settle(() => store.dispatch(portfolioMigrateAction()));
  expect(home.current.tokens).toContainEqual(expect.objectContaining({ address, balance: '5' }));
});

test('a custom token stays when the URL of its network changes, and when its old ID has capitals', async () => {
  const { home, reload, settle, store } = await openHome(ALICE, ['1']);
  const account = ALICE.toLowerCase();
  // The second address has capitals, and so does the ID that is made from it.
  const [moved, capitals] = [toAddress(1), toAddress(2).replaceAll('abc', 'ABC')];
  const damaged = { account, sigId: 'damaged' } as CustomToken;
  // Besides the two real tokens, the batch has a record without an address and one with the native
  // coin's address. Neither may show up as a custom token.
  const batch = [damaged, toStored(moved), toStored(capitals), toStored(NativeTokenAddress)];
  store.dispatch(batchCustomTokens({ account, batch }));
  const rpcUrl = 'http://localhost:8082/chains/1/rpc?key=new';
  await settle(() => store.dispatch(editChainConfig({ id: '1', changes: { rpcUrl } })));
  await reload();
  const own = home.current.tokens.filter(({ isCustom }) => isCustom);
  expect(own.map(({ address }) => address)).toEqual([moved, capitals.toLowerCase()]);

  // Removal uses the IDs as they are listed now. If they didn't match the stored records, the
  // tokens would return with the reload.
  await settle(() => Promise.all(own.map(({ sigId }) => store.dispatch(removeCustomToken(sigId)))));
  await reload();
  expect(home.current.tokens.filter(({ isCustom }) => isCustom)).toEqual([]);
});

test('a custom network shows its native coin as the user described it', async () => {
  const { home, reload, openCustomNetwork, store } = await openHome(ALICE);
  // The query string makes this a URL of its own, while the requests still reach the sandbox's
  // chain 1.
  const rpcUrl = 'http://localhost:8082/chains/1/rpc?key=mine';
  const nativeToken = { name: 'Pebble', symbol: 'PBL', decimals: 18 };
  const mine = { ...DEFAULT_KESTREL_CHAIN_CONFIG, chainId: 4711, rpcUrl, nativeToken };
  const mark = await sandbox.mark();
  await openCustomNetwork(mine);
  expect(home.current.tokens).toMatchObject([{ ...nativeToken, balance: '10000', isCustom: true }]);
  const urls = (await sandbox.requestsSince(mark)).map(({ url }) => url);
  // The server doesn't know custom networks, so it must be asked neither for balances nor for
  // prices.
  expect(urls).not.toContain(BALANCES);
  expect(urls).not.toContain(PRICES);

  // Some chains have no Multicall3 contract. They don't count as unreachable.
  await sandbox.rpc(1, 'anvil_setCode', MULTICALL3, '0x');
  const batch = [toStored(toAddress(1), { configId: rpcUrl })];
  store.dispatch(batchCustomTokens({ account: ALICE.toLowerCase(), batch }));
  await reload();
  const { tokens } = home.current;
  // The coin's balance can be read without Multicall3. The added token has no contract, so its
  // balance is unknown, which causes no warning.
  expect(tokens.map(({ balance }) => balance)).toEqual(['10000', undefined]);
  expect(arise).not.toHaveBeenCalled();

  await sandbox.addFault('/chains/1', { status: 503 });
  await reload();
  // Now the chain really fails: the last list stays, and the toast names the network.
  expect(home.current.tokens).toEqual(tokens);
  const content = `(${mine.displayName}) Network not responding`;
  expect(arise.mock.calls).toEqual([[{ content, intent: 'warning', duration: 5000 }]]);
});

test('coins of a test network are worth nothing on a custom network either', async () => {
  const { home, openCustomNetwork } = await openHome(ALICE);
  const rpcUrl = 'http://localhost:8082/chains/2021/rpc?own_way=1';
  // The config doesn't say whether this is a test network, because `openCustomNetwork` clears
  // `isMainnet`. Only the chain ID can tell.
  const mine = { ...DEFAULT_KESTREL_CHAIN_CONFIG, chainId: 2021, rpcUrl };
  await openCustomNetwork(mine);
  // The total is zero, not undefined: the coins' worth is known, and it is nothing.
  expect(home.current).toMatchObject({ total: 0, tokens: [{ balance: '10000' }] });
});
