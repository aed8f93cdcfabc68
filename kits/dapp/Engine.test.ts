/** @jest-environment node */
import {
  connect,
  createConfig,
  injected,
  sendCalls,
  sendTransaction,
  signMessage,
  signTypedData,
  switchChain,
  waitForCallsStatus,
  waitForTransactionReceipt,
} from '@wagmi/core';
import { BrowserProvider, ContractFactory, verifyMessage, verifyTypedData } from 'ethers';
import { custom, defineChain, verifyMessage as isSigned } from 'viem';
import { ALICE, BOB, MALLORY } from '../../sandbox/chains/worldMap.ts';
import { createSandboxClient, type SandboxClient } from '../../sandbox/client.ts';
import { type Sandbox, startSandbox } from '../../sandbox/startSandbox.ts';
import { ActionType, ConnectMethod, type DappTransaction, SessionType } from './index';
import { openWallet } from './testing/openWallet';

let sandbox: Sandbox;
let client: SandboxClient;
let wallet: Awaited<ReturnType<typeof openWallet>>;

// One sandbox serves all tests. Before each test its state is reset and a new wallet is opened, so
// nonces can be expected to start at 0 and no session or prompt is left over.
beforeAll(async () => {
  sandbox = await startSandbox({ port: 0 });
  client = createSandboxClient(sandbox.url);
});
beforeEach(async () => {
  await client.reset();
  wallet = await openWallet(sandbox.url);
});
afterAll(() => sandbox.stop());

/**
 * Sessions are found by host, so the path and the query must make no difference. The session of
 * this page has the id `page-falcon.example`.
 */
const FALCON = 'https://falcon.example/swap?of=1';
const connectTo = (url: string) => wallet.ask(url, { method: 'eth_requestAccounts' });
/**
 * The types of the prompts in the order in which the user saw them. Tests compare the whole list
 * to prove that a request showed no prompt.
 */
const kindsSeen = () => wallet.user.seen.map(({ type }) => type);

/**
 * The chain id has to be the one the page is on: typed data for another chain is rejected below.
 */
const domain = { name: 'Falcon', chainId: 2020 };
const types = { Order: [{ name: 'isFinal', type: 'bool' }] };

test('a page with ethers connects, signs, sends and makes a contract', async () => {
  const provider = new BrowserProvider(wallet.openPage(FALCON));
  const signer = await provider.getSigner();
  expect(signer.address).toBe(ALICE);

  expect(verifyMessage('Hello ✓', await signer.signMessage('Hello ✓'))).toBe(ALICE);
  // An empty message is still a message: it must not be taken for a missing parameter.
  expect(verifyMessage('', await signer.signMessage(''))).toBe(ALICE);
  const signature = await signer.signTypedData(domain, types, { isFinal: true });
  expect(verifyTypedData(domain, types, { isFinal: true }, signature)).toBe(ALICE);
  // The list must match in length, too: one prompt for the connection and one for each of the
  // three signatures. Addresses reach the prompt in lower case, whatever case the page used.
  expect(wallet.user.seen.map(({ payload }) => payload)).toMatchObject([
    { connectMethod: 'injected' },
    { message: 'Hello ✓', address: ALICE.toLowerCase() },
    { message: '' },
    { message: expect.stringContaining('"isFinal": true') },
  ]);

  // `UNSUPPORTED_OPERATION` is a code of ethers, derived from the wallet's error. So this checks
  // that the library understands the refusal, not only that there is one.
  const unsupported = provider.send('wallet_getCapabilities', []);
  await expect(unsupported).rejects.toMatchObject({ code: 'UNSUPPORTED_OPERATION' });
  const payment = await signer.sendTransaction({ to: BOB, value: 5 });
  expect(await payment.wait()).toMatchObject({ status: 1, from: ALICE, to: BOB });
  // A deployment has no recipient but carries data. Without data, a missing recipient is an error,
  // as a later test shows.
  const contract = await new ContractFactory([], '0x600160005560016000f3', signer).deploy();
  expect(await contract.waitForDeployment()).toBe(contract);
  // Stops the polling of ethers, which could otherwise go on after the test.
  provider.destroy();
});

test('a page with wagmi connects, signs, sends and switches chains', async () => {
  const page = wallet.openPage(FALCON);
  const kestrel = defineChain({
    id: 2020,
    name: 'Kestrel',
    nativeCurrency: { name: 'Kestrel', symbol: 'KEL', decimals: 18 },
    rpcUrls: { default: { http: [] } },
  });
  // The wallet knows chain 1 but not chain 137, which gives the switches at the end one success
  // and one failure.
  const chains = [kestrel, { ...kestrel, id: 1 }, { ...kestrel, id: 137 }] as const;
  // All chains talk to the same page provider, as the wallet decides which chain is current.
  // Without storage, no connection is remembered between runs, and the short polling interval
  // keeps the waits for receipts brief.
  const config = createConfig({
    chains,
    transports: { 2020: custom(page), 1: custom(page), 137: custom(page) },
    storage: null,
    pollingInterval: 50,
    multiInjectedProviderDiscovery: false,
  });
  // The tests run in Node, where no `window.ethereum` exists, so the connector gets its provider
  // directly.
  const connector = injected({
    target: { id: 'kestrel', name: 'Kestrel', provider: page as never },
  });
  // wagmi first tries `wallet_requestPermissions`. The wallet answers that it doesn't support it,
  // and wagmi goes on with `eth_requestAccounts`. The code for a refusal by the user would end the
  // connection here instead.
  const { accounts } = await connect(config, { connector });
  expect(accounts).toEqual([ALICE]);

  const signature = await signMessage(config, { message: 'Hello' });
  expect(await isSigned({ address: ALICE, message: 'Hello', signature })).toBe(true);
  const order = { domain, types, primaryType: 'Order', message: { isFinal: false } } as const;
  // Only the shape is checked here: a signature of 65 bytes has 130 hex digits.
  expect(await signTypedData(config, order)).toMatch(/^0x[\da-f]{130}$/);
  const hash = await sendTransaction(config, { to: BOB, value: 5n });
  expect(await waitForTransactionReceipt(config, { hash })).toMatchObject({ status: 'success' });

  const calls = [{ to: BOB, value: 5n }, { to: MALLORY }] as const;
  // With the fallback, viem sends the calls as separate transactions if the wallet can't take them
  // as a bundle. The second call has neither an amount nor data and must still go through.
  const { id } = await sendCalls(config, { calls, experimental_fallback: true });
  expect(await waitForCallsStatus(config, { id })).toMatchObject({ status: 'success' });

  await switchChain(config, { chainId: 1 });
  await expect(page.request({ method: 'eth_chainId' })).resolves.toBe('0x1');
  // The wallet answers the switch with error 4902, on which wagmi asks it to add the chain. That
  // shows a second kind of sheet, but adds nothing, so the switch fails in the end.
  await expect(switchChain(config, { chainId: 137 })).rejects.toThrow();
  expect(kindsSeen().slice(-2)).toEqual([ActionType.SWITCH_CHAIN, ActionType.ADD_CHAIN]);
});

/**
 * The valid base of the requests below. Each invalid case changes it in one respect, so that
 * nothing else can be the cause of the rejection.
 */
const payment = { from: ALICE, to: BOB, value: '0x5' };
const order = {
  domain,
  types,
  primaryType: 'Order',
  message: { isFinal: true },
};

// `personal_sign` takes the message first, `eth_sign` the account. The typed data is JSON text
// here and an object in later tests: the wallet has to accept both.
test.each([
  ['personal_sign', ['0x4869', ALICE]],
  ['eth_sign', [ALICE, '0x4869']],
  ['eth_signTypedData_v4', [ALICE, JSON.stringify(order)]],
  ['eth_sendTransaction', [payment]],
  ['wallet_switchEthereumChain', [{ chainId: '0x1' }]],
  ['wallet_addEthereumChain', [{ chainId: '0x89' }]],
])('%s: a refusal by the user returns error 4001', async (method, params) => {
  // The connection has to come first, while the user still agrees. With the refusing answer
  // already set, there would be no session, and the requests would fail for another reason.
  await connectTo(FALCON);
  wallet.user.answer = async () => undefined;
  // The whole answer is compared: it must carry the id of the request, and no further details
  // about the refusal.
  expect(await wallet.ask(FALCON, { id: 7, method, params })).toEqual({
    id: 7,
    jsonrpc: '2.0',
    error: { code: 4001, message: 'User Rejected Request' },
  });
  // A nonce that is still 0 proves that no transaction of the account was mined.
  expect(await client.rpc(2020, 'eth_getTransactionCount', ALICE, 'latest')).toBe('0x0');
});

/**
 * These helpers return a method and its parameters as a pair, which the table below spreads into
 * its rows. Changes replace whole members: `typed({ domain: { chainId: 1 } })` also drops the
 * domain's name.
 */
const sign = (message: unknown, by: unknown = ALICE) => ['personal_sign', [message, by]] as const;
const send = (changes: object) => ['eth_sendTransaction', [{ ...payment, ...changes }]] as const;
const typed = (changes: object) =>
  ['eth_signTypedData_v4', [ALICE, { ...order, ...changes }]] as const;

/**
 * A uint256 ranges from 0 to 2^256 - 1. The table uses -1 and 2^256, the nearest values outside it
 * on both sides.
 */
const toPermit = (value: string) => ({
  types: { Permit: [{ name: 'value', type: 'uint256' }] },
  primaryType: 'Permit',
  message: { value },
});

/**
 * ethers also reads addresses in ICAP format and converts them. The user would then see this text
 * while another spelling of the address, which nobody could recognize in it, is signed.
 */
const HIDDEN_ADDRESS = {
  types: { Order: [{ name: 'to', type: 'address' }] },
  message: { to: 'XE7338O073KYGTWWZN0F2WZ0R8PX5ZPPZS' },
};

/** The account as a site could write it, in other letter case. */
const ITSELF = `0x${ALICE.slice(2).toUpperCase()}`;
/**
 * Puts the signing account into the one field that names who delegates or acts. As the address is
 * in upper case, a comparison that respects letter case would miss it.
 */
const toOrder = (primaryType: string, name: string) => ({
  types: { [primaryType]: [{ name, type: 'address' }] },
  primaryType,
  message: { [name]: ITSELF },
});

/**
 * EIP-712 encodes a number or an address as one 32-byte word, and a text, list or struct as one
 * word with its hash. So a plain number can take the place of any of these.
 */
const WORD = { type: 'uint256' };
/**
 * These names give the same type string, and so the same hash, as "Order(address owner,Item offer,uint256 price,uint256
 * salt)Item(address token,uint256 amount,uint256 id)".
 */
const OTHER_ORDER = {
  types: {
    Order: [
      { name: 'owner,Item offer', type: 'address' },
      { name: 'price', ...WORD },
      { name: 'salt)Item(address token', ...WORD },
      { name: 'amount,uint256 id', ...WORD },
    ],
  },
  message: {
    'owner,Item offer': ALICE,
    price: 1,
    'salt)Item(address token': 0,
    'amount,uint256 id': 9,
  },
};
/** Its signature would also be valid for a real permit, with `a` as the hash of the permitted tokens. */
const OTHER_PERMIT = 'Permit(Tokens permitted,address spender,Note note)Note';
/**
 * The encoded type becomes "Permit(Tokens permitted,address spender,Note note)Note(uint256
 * a,uint256 b,uint256 c)". It reads like a permit with three fields, followed by the definition of
 * `Note`, and the three numbers fill exactly the three words of those fields.
 */
const toOtherPermit = {
  types: { [OTHER_PERMIT]: ['a', 'b', 'c'].map(name => ({ name, ...WORD })) },
  primaryType: OTHER_PERMIT,
  message: { a: 1, b: 2, c: 3 },
};

/**
 * `Note` is a struct, but the message has a text in its place. A text has a `length` as well, so
 * reading the field would work and give 5, and the word "Hello" itself would never be signed.
 */
const MEASURED_TEXT = {
  types: {
    Order: [{ name: 'note', type: 'Note' }],
    Note: [{ name: 'length', type: 'uint8' }],
  },
  message: { note: 'Hello' },
};
/**
 * It has to be parsed from JSON: in an object literal, `__proto__` would set the prototype instead
 * of creating a key. The type also contains itself, so following its fields without a check would
 * never end.
 */
const ENDLESS = JSON.parse(
  '{"types":{"__proto__":[{"name":"a","type":"__proto__"}]},"primaryType":"__proto__"}',
);
/** Each type refers to the next one twice, so there are a billion paths through them. */
const ENTANGLED = {
  types: Object.fromEntries(
    Array.from({ length: 31 }, (_, index) => {
      // `Order` leads to `Order1`, and so on up to `Order30`. That makes 30 steps with two ways
      // each, so 2^30 or about 1.07 billion paths. The last type gets no fields, as there is no
      // `Order31`.
      const fields = ['a', 'b'].map(name => ({ name, type: `Order${index + 1}` }));
      return [index ? `Order${index}` : 'Order', index < 30 ? fields : []];
    }),
  ),
};
/** Declares the same field twice, so the work doubles at each of the 40 levels. */
const DOUBLED = {
  types: { ...order.types, EIP712Domain: Array(2).fill({ name: 'a', type: 'EIP712Domain' }) },
  domain: JSON.parse(`${'{"a":'.repeat(40)}{}${'}'.repeat(40)}`),
};

// Each row has a description, the expected code, the method and its parameters. Code 4100 means a
// missing permission, 4200 an unsupported method, 4902 an unknown chain and -32602 invalid
// parameters. The mistyped recipient differs from a valid one only in the case of a letter, which
// breaks the address's checksum.
test.each([
  ["a signature by an account that isn't connected to the site", 4100, ...sign('0x', BOB)],
  ["a transaction from an account that isn't connected to the site", 4100, ...send({ from: BOB })],
  ["a method for Kestrel's own pages", 4100, 'kestrel_getCustomData', [{ type: 'bookmark' }]],
  ['the sign-in method for WalletConnect peers', 4200, 'wallet_authenticate', [{}]],
  ['an unknown method', 4200, 'eth_mine', []],
  ['wallet_requestPermissions, which wagmi calls first,', 4200, 'wallet_requestPermissions', []],
  ['a switch to an unknown chain', 4902, 'wallet_switchEthereumChain', [{ chainId: '0x89' }]],
  ['a request without parameters', -32602, 'eth_sendTransaction', undefined],
  ['a request whose parameters are not a list', -32602, 'personal_sign', { message: 'Hi' }],
  ['a message that is a number', -32602, ...sign(5)],
  ['typed data of the first version', -32602, 'eth_signTypedData', [[], ALICE]],
  ['typed data for another chain', -32602, ...typed({ domain: { chainId: 1 } })],
  [
    'the text "false", which would be signed as true,',
    -32602,
    ...typed({ message: { isFinal: 'false' } }),
  ],
  ['an address in ICAP format', -32602, ...typed(HIDDEN_ADDRESS)],
  [
    'a contract without "0x" in a domain whose type is missing',
    -32602,
    ...typed({ domain: { verifyingContract: MALLORY.slice(2) } }),
  ],
  ['typed data with a missing value', -32602, ...typed({ message: {} })],
  ['a negative amount in typed data', -32602, ...typed(toPermit('-1'))],
  ['an amount above the largest uint256', -32602, ...typed(toPermit(`${2n ** 256n}`))],
  ['a text of which only the length would be signed', -32602, ...typed(MEASURED_TEXT)],
  ['field names that imitate the type of another order', -32602, ...typed(OTHER_ORDER)],
  ['a type name that imitates another permit', -32602, ...typed(toOtherPermit)],
  ['a type named "__proto__"', -32602, ...typed(ENDLESS)],
  ['types with a billion paths through them', -32602, ...typed(ENTANGLED)],
  ['a deeply nested domain with duplicate fields', -32602, ...typed(DOUBLED)],
  ['an order to the signing account', -32602, ...typed({ domain: { verifyingContract: ITSELF } })],
  ['a delegation by the signing account', -32602, ...typed(toOrder('Delegation', 'delegator'))],
  [
    'a user operation of the signing account',
    -32602,
    ...typed(toOrder('PackedUserOperation', 'sender')),
  ],
  ['a message with half a surrogate pair', -32602, ...sign('\ud800')],
  ['a transaction for another chain', -32602, ...send({ chainId: 1 })],
  ['a payment without a recipient', -32602, ...send({ to: null })],
  ['a payment to an empty address', -32602, ...send({ to: '0x' })],
  ['a mistyped recipient', -32602, ...send({ to: BOB.replace('C', 'c') })],
  ['a negative amount in a payment', -32602, ...send({ value: -5 })],
  ['an amount with a million digits', -32602, ...send({ value: `0x${'f'.repeat(1e6)}` })],
  ['call data that is not text', -32602, ...send({ data: { length: 2 } })],
  ['an EIP-7702 transaction', -32602, ...send({ type: '0x4', authorizationList: [{}] })],
  ['a transaction with blobs', -32602, ...send({ type: '0x3', blobVersionedHashes: ['0x01'] })],
])('%s is rejected with %i, without a prompt', async (_what, code, method, params) => {
  await connectTo(FALCON);
  expect(await wallet.ask(FALCON, { method, params })).toMatchObject({ error: { code } });
  // The only prompt is that of the connection, so the request was rejected before the user could
  // see it.
  expect(kindsSeen()).toEqual([ActionType.SESSION_REQUEST]);
});

test('personal_sign accepts the account before the message', async () => {
  await connectTo(FALCON);
  // The bytes 0x48 and 0x69 are the text "Hi": the hex digits are decoded before signing.
  const request = { method: 'personal_sign', params: [ALICE, '0x4869'] };
  const { result } = await wallet.ask(FALCON, request);
  expect(verifyMessage('Hi', String(result))).toBe(ALICE);
});

/**
 * Empty texts count as missing: the sender then comes from the session and the chain is the page's
 * current one.
 */
const BLANK_FORM = { from: '', value: '', gas: '', nonce: '', chainId: '' };

// An address of "0x" counts as no recipient. With data, that makes a new contract; without data,
// the table above expects an error. Amounts are given in hex, but reach the prompt as decimal
// text.
test.each([
  ['a payment', { ...BLANK_FORM, value: '0x5', data: '' }, { to: BOB.toLowerCase(), value: '5' }],
  ['a call', { ...BLANK_FORM, data: '0x4869' }, { data: '0x4869', value: undefined }],
  ['a new contract', { ...BLANK_FORM, to: '0x', data: '0x00' }, { to: undefined, data: '0x00' }],
])('%s is shown even if missing fields are sent as empty texts', async (_what, form, shown) => {
  await connectTo(FALCON);
  const [method, params] = send(form);
  // The user refuses, as only the content of the prompt matters here and nothing needs to be sent.
  wallet.user.answer = async () => undefined;
  await wallet.ask(FALCON, { method, params });
  const txRequest = { from: ALICE.toLowerCase(), chainId: 2020, ...shown };
  expect(wallet.user.seen.at(-1)?.payload).toMatchObject({ txRequest });
});

test("of typed data only signed fields are shown, even with a line break in a type's name", async () => {
  await connectTo(FALCON);
  // `price` isn't declared in the type, so the signature doesn't cover it, and showing it would
  // suggest otherwise. In a regular expression, `.` doesn't match a line break, so a careless
  // pattern would fail to recognize `I\ntem[]` as a list.
  const types = { Order: [{ name: 'items', type: 'I\ntem[]' }], 'I\ntem': order.types.Order };
  const [method, params] = typed({ types, message: { items: [{ isFinal: true, price: 5 }] } });
  expect(await wallet.ask(FALCON, { method, params })).toHaveProperty('result');
  const message = expect.not.stringContaining('price');
  expect(wallet.user.seen.at(-1)?.payload).toMatchObject({ message });
});

test('a watch-only account is rejected without a prompt', async () => {
  // The user shares the watch-only account with the site, so the session does contain it. The
  // rejection must therefore have another cause than a missing permission.
  wallet.user.answer = async () => ({ result: { accounts: [MALLORY], chainIds: [2020] } });
  await connectTo(FALCON);
  const [method, params] = sign('0x4869', MALLORY);
  expect(await wallet.ask(FALCON, { method, params })).toMatchObject({ error: { code: 4100 } });
  expect(kindsSeen()).toEqual([ActionType.SESSION_REQUEST]);
});

test.each([
  ['https://www.falcon.example', true],
  ['https://falcon.example:8443/other', true],
  ['https://falcon.example.evil.example', false],
  ['data:text/html,falcon.example', false],
  ['file:///falcon.example', false],
])('the session of falcon.example serves %s: %s', async (url, isServed) => {
  await connectTo(FALCON);
  // Without a session, `eth_accounts` returns an empty list and no error, so a site can ask
  // without learning anything.
  const { result } = await wallet.ask(url, { method: 'eth_accounts' });
  expect(result).toEqual(isServed ? [ALICE.toLowerCase()] : []);
});

test("a page and a peer of the same host can't use each other's session, and a peer is identified by its topic", async () => {
  const accounts = [ALICE];
  const peer = { connectMethod: ConnectMethod.QR_CODE, wcSessionTopic: 'topic' };
  // The session's id is the peer's topic, by which it is found. The origin is only what the peer
  // says about itself.
  await wallet.sessions.addSession({
    id: 'topic',
    type: SessionType.WALLET_CONNECT,
    accounts,
    chainIds: [2020],
    connectMethod: ConnectMethod.QR_CODE,
    metadata: { name: '', origin: 'https://own.example', icons: [] },
  });
  const own = 'https://own.example';
  const [method, params] = sign('0x4869');
  // The page has no session of its own yet, and the peer's session for the same host must not help
  // it.
  expect(await wallet.ask(own, { method, params })).toMatchObject({ error: { code: 4100 } });
  expect(await wallet.ask(own, { method, params }, peer)).toHaveProperty('result');

  await connectTo(own);
  // The second topic is the id of the page's session, which now exists. A lookup by id alone would
  // find it, so its type has to be compared as well.
  for (const wcSessionTopic of [undefined, 'page-own.example', 'other']) {
    const asked = wallet.ask(own, { method, params }, { ...peer, wcSessionTopic });
    expect(await asked).toMatchObject({ error: { code: 4100 } });
  }
  // A peer can claim any host, so its claim grants nothing.
  const custom = { method: 'kestrel_getCustomData', params: [{ type: 'bookmark' }] };
  expect(await wallet.ask(own, custom, peer)).toMatchObject({ error: { code: 4100 } });
  // A result of `null` instead of an error shows that this page may use the method.
  expect(await wallet.ask(own, custom)).toMatchObject({ result: null });
  // An attacker in the network could have changed an unencrypted page.
  const forged = await wallet.ask('http://own.example', custom);
  expect(forged).toMatchObject({ error: { code: 4100 } });
});

test('a peer signs in before it has a session', async () => {
  const message = 'falcon.example wants you to sign in';
  wallet.user.answer = async () => ({ result: { account: ALICE, chainIds: [2020], message } });
  const request = { method: 'wallet_authenticate', params: [{ params: {} }] };
  // With `INJECTED`, a page in the wallet's browser has started the pairing.
  for (const connectMethod of [ConnectMethod.QR_CODE, ConnectMethod.INJECTED]) {
    // The topic is that of a pairing, for which no session exists. It also marks the caller as a
    // peer when the connection method is `INJECTED`: a page without a topic gets error 4200 for
    // this method.
    const peer = { connectMethod, wcSessionTopic: 'pairing' };
    const { result } = await wallet.ask(FALCON, request, peer);
    const { account, signature } = result as { account: string; signature: string };
    // The signature must cover exactly the message that came with the user's approval.
    expect([account, verifyMessage(message, signature)]).toEqual([ALICE, ALICE]);
  }
});

test('nothing is signed for a site that was disconnected while its sheet was open', async () => {
  for (const [method, params] of [sign('0x4869'), send({}), typed({})]) {
    // Each round needs a new connection, since the one before has deleted all sessions. The
    // agreeing answer must be restored first, or else connecting would delete them, too.
    wallet.user.answer = wallet.user.agree;
    await connectTo(FALCON);
    wallet.user.answer = async action => {
      // The permission ends before the agreement arrives. Whether the request is withdrawn at once
      // or fails the check after the approval, the site gets the same error.
      await wallet.sessions.deleteAllSessions();
      return wallet.user.agree(action);
    };
    expect(await wallet.ask(FALCON, { method, params })).toMatchObject({ error: { code: 4100 } });
  }
  expect(await client.rpc(2020, 'eth_getTransactionCount', ALICE, 'latest')).toBe('0x0');
});

test('nothing is signed if the request has expired when the user agrees', async () => {
  await connectTo(FALCON);
  const expiresAt = Date.now() + 60_000;
  // Only `Date.now` is replaced. Timers still follow real time, so the queue's timer of 60 seconds
  // can't withdraw the request, and only the check after the approval can stop it.
  const clock = jest.spyOn(Date, 'now');
  wallet.user.answer = async action => {
    // Phones stop timers while the app is in the background, so the request hasn't been withdrawn yet.
    clock.mockReturnValue(expiresAt + 1);
    return wallet.user.agree(action);
  };
  const [method, params] = sign('0x4869');
  const answer = await wallet.ask(FALCON, { method, params }, { expiresAt });
  // The clock is restored before the comparison, so that a failure here can't leave later tests
  // with a frozen time.
  clock.mockRestore();
  expect(answer).toMatchObject({ error: { code: -32_000 } });
});

test('a site that loses its account or session also loses its queued requests', async () => {
  const heron = 'https://heron.example';
  await connectTo(FALCON);
  await connectTo(heron);
  // The sheets of the first site stay open forever, and only a withdrawal can end them. The other
  // site's request waits behind them.
  wallet.user.answer = action =>
    action.metadata.url === FALCON ? new Promise(() => undefined) : wallet.user.agree(action);
  const switching = ['wallet_switchEthereumChain', [{ chainId: '0x1' }]] as const;
  const [first, payment, toOther, last] = [sign('Hi'), send({}), switching, sign('Hello')].map(
    ([method, params]) => wallet.ask(FALCON, { method, params }),
  );
  const [method, params] = sign('Hello');
  const other = wallet.ask(heron, { method, params });
  // Four are waiting once the first site has its maximum of three in the queue and the other site
  // has one. The fourth request of the first site waits outside.
  while (wallet.user.mostWaiting < 4) await new Promise(resolve => setTimeout(resolve, 5));

  const unauthorized = { error: { code: 4100 } };
  // This ends the requests that need the account, including the one outside the queue. The chain
  // switch needs only the session and stays until that is deleted.
  await wallet.sessions.removeAccountsInSession('page-falcon.example', [ALICE]);
  for (const answer of [first, payment, last]) expect(await answer).toMatchObject(unauthorized);
  await wallet.sessions.deleteSession('page-falcon.example');
  expect(await toOther).toMatchObject(unauthorized);
  expect(verifyMessage('Hello', String((await other).result))).toBe(ALICE);
  // The first two prompts were the connections. The payment is missing because it was withdrawn
  // while another sheet was in front of it, and the last signature never got into the queue.
  expect(kindsSeen().slice(2)).toEqual([
    ActionType.SIGN_MESSAGE,
    ActionType.SWITCH_CHAIN,
    ActionType.SIGN_MESSAGE,
  ]);
});

test('leaving a page withdraws its request, and another page of that site gets its own prompt', async () => {
  const first = new AbortController();
  const waiting = new Promise<void>(shown => {
    // The first prompt is never answered. It sets the agreeing answer for the next one, so the
    // second request succeeds only if it gets a prompt of its own.
    wallet.user.answer = () => {
      shown();
      wallet.user.answer = wallet.user.agree;
      return new Promise(() => {});
    };
  });
  const request = { method: 'eth_requestAccounts' };
  const left = wallet.ask(FALCON, request, { signal: first.signal });
  const next = wallet.ask(FALCON, request);
  await waiting;
  first.abort();
  expect((await left).error?.code).toBe(-32000);
  expect((await next).result).toEqual([ALICE.toLowerCase()]);
  expect(kindsSeen()).toHaveLength(2);

  const [method, params] = sign('Hello');
  // The signal has been aborted before the request is made, so no event will follow. The request
  // must be rejected without reaching the queue.
  const late = await wallet.ask(FALCON, { method, params }, { signal: first.signal });
  expect(late.error?.code).toBe(-32000);
  expect(kindsSeen()).toHaveLength(2);
});

test('transactions of several sites are sent one after another, each with the nonce that was shown', async () => {
  // Without automining the transactions stay pending. Their nonces are taken, too.
  await client.rpc(2020, 'evm_setAutomine', false);
  const sites = [FALCON, FALCON, 'https://heron.example', FALCON];
  await connectTo(FALCON);
  await connectTo('https://heron.example');
  const shown: unknown[] = [];
  wallet.user.answer = async action => {
    const answer = await wallet.user.agree(action);
    const { txRequest } = (answer?.result ?? {}) as { txRequest?: DappTransaction };
    // The nonces are noted in the order of the prompts, as the user saw them.
    shown.push(txRequest?.nonce);
    return answer;
  };
  const answers = await Promise.all(
    sites.map((url, index) => {
      const [method, params] = send({ value: index });
      return wallet.ask(url, { method, params });
    }),
  );
  // If the next transaction were prepared before the one in front of it is sent, both would show
  // the same nonce.
  expect(shown).toEqual([0, 1, 2, 3]);
  // Mines the pending transactions. Each needs a receipt with status 1, so none has replaced
  // another.
  await client.rpc(2020, 'evm_mine');
  for (const { result } of answers) {
    const receipt = client.rpc(2020, 'eth_getTransactionReceipt', result);
    expect(await receipt).toMatchObject({ status: '0x1' });
  }
});

test("a thousand requests of one page don't block other pages, and one refusal ends most of them", async () => {
  await connectTo(FALCON);
  await connectTo('https://heron.example');
  wallet.user.answer = async action =>
    action.metadata.url === FALCON ? undefined : wallet.user.agree(action);
  const flood = Array.from({ length: 1000 }, (_, id) => {
    const [method, params] = sign(`Message ${id}`);
    return wallet.ask(FALCON, { id, method, params });
  });
  const [method, params] = sign('Hello');
  // This answer must arrive although the flood was started first.
  const other = await wallet.ask('https://heron.example', { method, params });
  expect(verifyMessage('Hello', String(other.result))).toBe(ALICE);
  const answers = await Promise.all(flood);
  // Every answer must carry the id of its own request, also those that were refused without a
  // prompt.
  expect(answers.map(({ id }) => id)).toEqual(flood.map((_, id) => id));
  expect(answers.every(({ error }) => error?.code === 4001)).toBe(true);
  // At most three requests of the flood and one of the other site should wait at once. The limit
  // leaves a little room above these four.
  expect(wallet.user.mostWaiting).toBeLessThan(6);
  // Two connections, the other site's signature and the few sheets of the flood that were already
  // queued at the first refusal.
  expect(kindsSeen().length).toBeLessThan(8);
});

test("a read method sends one chain request and shows no prompt, and an invalid one doesn't affect others", async () => {
  // Requests are counted from here on, so those from opening the wallet don't matter.
  const mark = await client.mark();
  await wallet.ask(FALCON, { method: 'eth_blockNumber' });
  expect(await client.requestsSince(mark)).toHaveLength(1);
  // The three start together, so if they were handled jointly, an invalid one could spoil the
  // valid one.
  const [bad, good, refused] = await Promise.all([
    wallet.ask(FALCON, { method: 'eth_call', params: [{ to: 'nobody' }] }),
    wallet.ask('https://heron.example', { method: 'eth_getBalance', params: [ALICE, 'latest'] }),
    wallet.ask(FALCON, { method: 'eth_getBalance', params: ['nobody'] }),
  ]);
  expect(good.result).toMatch(/^0x/);
  expect([bad.error?.code, refused.error?.code]).toEqual([-32602, -32602]);
  // None of the sites has connected: reading from the chain needs neither a session nor the user.
  expect(wallet.user.seen).toEqual([]);
});
