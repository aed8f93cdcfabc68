/*
 * Runs the wallet's connection code against dApps that send forged, repeated, oversized or
 * misleading messages, and checks what the user is shown and what is stored. `openProposing`
 * starts a wallet and a dApp and waits until the proposal is shown, and `openConnected` goes on to
 * an approved session. From there, tests either use the dApp's regular client or publish raw
 * messages with `send`. Checks that nothing is shown wait with `settle` first, since a dialog that
 * is merely late would go unnoticed. The action queue and the session manager are shared modules,
 * so tests answer dialogs directly through them.
 */
import { keyValueStore } from 'app/platform/keyValueStore';
import { links } from 'app/platform/links';
import { ActionType, ConnectMethod } from 'kits/dapp';
import { ALICE } from '../../../sandbox/chains/worldMap.ts';
import type { Peer } from '../../../sandbox/openPeer.ts';
import { provideSandbox } from '../../../sandbox/startSandboxForApp.ts';
import { actionQueue } from '../actionQueue';
import { sessionsManager } from '../sessionsManager';
import { answers } from './answers';
import { provideWalletClient } from './client';
import { establishWCConnection } from './establishWCConnection';
import { CHAIN, METHODS, openTestWallet, propose, waitFor } from './testing/openTestWallet';
import { addPairing, getPairing } from './walletConnectSlice';

const sandbox = provideSandbox();
const MESSAGE = `0x${Buffer.from('hello').toString('hex')}`;

type Site = Parameters<Awaited<ReturnType<typeof openTestWallet>>['openDapp']>[0];

const scan = (uri: string) => establishWCConnection(uri, ConnectMethod.QR_CODE);

/** A dApp that waits for the user's answer to its first proposal. */
async function openProposing(site?: Site, follow = scan) {
  // The client has to be started and provided before the link is followed, because following it
  // makes the wallet pair. `follow` decides how the link reaches the wallet: as a scanned code by
  // default, or from a web page.
  const wallet = await openTestWallet(sandbox);
  const { client, end } = await wallet.start();
  provideWalletClient(client);
  const dapp = await wallet.openDapp(site);
  const { uri, answer } = await propose(dapp);
  await follow(uri);
  const { metadata } = await wallet.asked();
  return { ...wallet, client, end, dapp, uri, answer, metadata };
}

async function openConnected(...dapp: Parameters<typeof openProposing>) {
  const wallet = await openProposing(...dapp);
  actionQueue.approveCurrent({ result: { accounts: [ALICE], chainIds: [2020] } });
  const { topic } = await wallet.answer;
  // The wallet stores the session only after its approval has been delivered, so the dApp can have
  // its answer before the session can be found.
  await waitFor(() => sessionsManager.getSession(topic));
  return { ...wallet, topic };
}

/** Sends a raw message that no honest client would send. */
async function send(
  dapp: Peer,
  topic: string,
  request: { id: number; method: string; params: object },
) {
  const { crypto, relayer } = dapp.core;
  // Encrypts with the dApp's own keys for this topic, so the wallet can read the message.
  // Publishing it directly bypasses the checks that the dApp's client makes in its regular
  // methods.
  const message = await crypto.encode(topic, { jsonrpc: '2.0', ...request });
  await relayer.publish(topic, message, { ttl: 300, tag: 1108 });
}

const toRequest = (id: number, chainId = CHAIN) => ({
  id,
  method: 'wc_sessionRequest',
  params: { chainId, request: { method: 'personal_sign', params: [MESSAGE, ALICE] } },
});

/**
 * Unlike `send`, this uses the client's regular request, so the promise settles with the wallet's
 * signature or error.
 */
const sign = (dapp: Peer, topic: string) => {
  const request = { method: 'personal_sign', params: [MESSAGE, ALICE] };
  return dapp.request<string>({ topic, chainId: CHAIN, request });
};

/**
 * For "wc:abc@2?x=1" this gives "abc".
 */
const readTopic = (uri: string) => uri.slice('wc:'.length).split('@')[0] ?? '';

/** An id as clients make them: it begins with the time. */
const toId = (count: number) => Date.now() * 1000 + count;

/** Waits longer than the wallet needs to handle a message. */
const settle = () => new Promise(resolve => setTimeout(resolve, 1000));

const isAsked = ({ store }: Pick<Awaited<ReturnType<typeof openTestWallet>>, 'store'>) =>
  store.getState().actionQueue.currentAction !== null;

test("a dApp can't add networks to its own session", async () => {
  const wallet = await openConnected();
  const { client, dapp, topic } = wallet;
  const before = client.getActiveSessions()[topic]?.namespaces;
  // Uses the user's real account and the usual methods, so the added network is what the wallet
  // has to object to.
  const eip155 = { chains: ['eip155:1'], accounts: [`eip155:1:${ALICE}`], methods: METHODS };
  const params = { namespaces: { eip155: { ...eip155, events: [] } } };
  await send(dapp, topic, { id: toId(1), method: 'wc_sessionUpdate', params });
  // Even if the update were only partly applied, a request for the new network would show it by
  // opening a dialog.
  await send(dapp, topic, toRequest(toId(2), 'eip155:1'));
  await settle();
  expect(client.getActiveSessions()[topic]?.namespaces).toEqual(before);
  expect(isAsked(wallet)).toBe(false);
});

test('a request that the relay delivers again, even after a restart, is shown only once', async () => {
  const wallet = await openConnected();
  const { dapp, topic, asked } = wallet;
  const { crypto, relayer } = dapp.core;
  // Encoded once, so each delivery carries exactly the same text, as when a relay repeats a
  // message.
  const message = await crypto.encode(topic, { jsonrpc: '2.0', ...toRequest(toId(1)) });
  const bring = () => relayer.publish(topic, message, { ttl: 300, tag: 1108 });
  await bring();
  await asked();
  // The second copy arrives while the first is still on screen. Once that one is rejected, a
  // queued duplicate would appear. The third copy, after the restart, shows whether the wallet
  // remembers the request beyond its memory.
  await bring();
  await settle();
  actionQueue.rejectCurrent();
  await settle();
  expect(isAsked(wallet)).toBe(false);
  await wallet.end();
  await wallet.start();
  await bring();
  await settle();
  expect(isAsked(wallet)).toBe(false);
});

test('a dApp can send the longest possible transaction, but no message that fills up the storage', async () => {
  const { dapp, topic, asked } = await openConnected();
  const ask = (method: string, ...params: unknown[]) =>
    dapp.request({ topic, chainId: CHAIN, request: { method, params } });
  // This message has 600,002 characters and must be refused, while the transaction data below has
  // 262,146 and must get through. The wallet's limit has to lie between the two.
  const message = `0x${'61'.repeat(300_000)}`;
  await expect(ask('personal_sign', message, ALICE)).rejects.toMatchObject({ message: 'Too long' });
  const data = `0x${'61'.repeat(128 * 1024)}`;
  // Not awaited, since the test ends with the dialog still open. The `catch` keeps a later failure
  // from counting as an unhandled rejection.
  ask('eth_sendTransaction', { from: ALICE, to: ALICE, data }).catch(() => undefined);
  expect((await asked()).type).toBe(ActionType.SIGN_TRANSACTION);
});

test("a dApp whose description is very long can't connect", async () => {
  const { dapp } = await openConnected();
  // Changed only after the first connection, so that one succeeds and just the second proposal
  // carries the long description.
  Object.assign(dapp, { metadata: { ...dapp.metadata, description: 'a'.repeat(100_000) } });
  const { uri, answer } = await propose(dapp);
  await scan(uri);
  await expect(answer).rejects.toMatchObject({ message: 'Too long' });
});

async function measureLongestEntry(): Promise<number> {
  // `get` is passed on its own, so it has to work without `this`. Keys without a value count as
  // length 0.
  const texts = await Promise.all((await keyValueStore.keys()).map(keyValueStore.get));
  return Math.max(...texts.map((text = '') => text.length));
}

/**
 * One such text fits below the limit of 500,000 characters that the tests check, but seven of them
 * have 630,000. The tests would therefore fail if the messages piled up in a single entry.
 */
const LONG = 'a'.repeat(90_000);
const sender = { publicKey: '', metadata: { name: '', description: LONG, url: '', icons: [] } };
const optionalNamespaces = { eip155: { chains: [CHAIN], methods: METHODS, events: [] } };
const proposal = { relays: [{ protocol: 'irn' }], requiredNamespaces: {}, optionalNamespaces };
const authPayload = { chains: [CHAIN], domain: '', aud: '', nonce: '', version: '1', iat: '' };

test.each([
  [
    'requests',
    'wc_sessionRequest',
    { chainId: CHAIN, request: { method: 'personal_sign', params: [LONG, ALICE] } },
  ],
  ['proposals', 'wc_sessionPropose', { ...proposal, proposer: sender }],
  [
    'sign-ins',
    'wc_sessionAuthenticate',
    { requester: sender, authPayload, expiryTimestamp: 4_000_000_000 },
  ],
  ['methods', LONG, {}],
])("many long %s don't make a stored entry too long for Android", async (_what, method, params) => {
  const { dapp, topic, asked } = await openConnected();
  const pairing = await dapp.core.pairing.create();
  await scan(pairing.uri);
  // Requests belong to the existing session, whereas proposals, sign-ins and the overlong method
  // name go to a fresh pairing that the wallet has just joined.
  const target = method === 'wc_sessionRequest' ? topic : pairing.topic;
  const ids = [1, 2, 3, 4, 5, 6, 7].map(toId);
  for (const id of ids) await send(dapp, target, { id, method, params });
  // An ordinary request follows the long messages, and storage is measured only once something is
  // shown to the user.
  sign(dapp, topic).catch(() => undefined);
  await asked();
  await settle();
  expect(await measureLongestEntry()).toBeLessThan(500_000);
});

test("many long messages that can't be read don't either", async () => {
  const { dapp, uri } = await openProposing();
  for (const fill of [1, 2, 3, 4, 5, 6, 7]) {
    // Each message has 70,001 bytes, which is 93,336 characters in Base64, so seven together would
    // exceed the limit. The differing fill keeps them from being treated as repeats of one
    // message.
    const message = Buffer.concat([Buffer.from([1]), Buffer.alloc(70_000, fill)]);
    await dapp.core.relayer.publish(readTopic(uri), message.toString('base64'), {
      ttl: 300,
      tag: 1108,
    });
  }
  await settle();
  expect(await measureLongestEntry()).toBeLessThan(500_000);
});

test('answers are stored per dApp, even if two dApps use the same request id', async () => {
  await answers.keep({ topic: 'one', id: 1 }, { result: 'signature' });
  expect(await answers.find({ topic: 'other', id: 1 })).toBeUndefined();
});

test("a dApp that was refused can't ask again and again", async () => {
  const wallet = await openProposing();
  const { dapp, uri, answer } = wallet;
  // Copies the dApp's real proposal, so the repeats below are valid in content. Their new ids make
  // them separate proposals rather than second deliveries.
  const [proposal = {}] = dapp.proposal.getAll();
  const topic = readTopic(uri);
  const again = (id: number) =>
    send(dapp, topic, { id, method: 'wc_sessionPropose', params: proposal });
  await again(toId(1));
  await again(toId(2));
  await settle();
  // Both repeats have arrived by now. The refusal has to cover them too, or the next one would
  // take the place of the closed dialog.
  actionQueue.rejectCurrent();
  await expect(answer).rejects.toMatchObject({ code: 5000 });
  await settle();
  expect(isAsked(wallet)).toBe(false);
});

test('neither the relay nor unencrypted storage sees the keys or what was signed', async () => {
  const { client, dapp, topic, asked } = await openConnected();
  const { relayer } = (client as unknown as { core: Peer['core'] }).core;
  // Watches what the wallet itself sends to the relay. Set up after connecting, so it records the
  // traffic around the signature.
  const sent = jest.spyOn(relayer, 'request');
  const signed = sign(dapp, topic);
  await asked();
  actionQueue.approveCurrent();
  const signature = await signed;
  await settle();
  // Without this, the next check would also pass if the spy had recorded nothing at all.
  expect(sent).toHaveBeenCalled();
  expect(JSON.stringify(sent.mock.calls)).not.toContain('personal_sign');
  const names = await keyValueStore.keys();
  expect(names.join()).not.toContain('//keychain');
  const stored = await Promise.all(names.map(keyValueStore.get));
  expect(stored.join()).not.toContain(signature);
  expect(stored.join()).not.toContain(MESSAGE);
});

test('origins are verified again once the verify service responds', async () => {
  const { fetch } = globalThis;
  let isAway = true;
  // Fails only the download of the public key and passes other requests to the real `fetch`, which
  // was saved above because the global one is replaced here.
  jest.spyOn(globalThis, 'fetch').mockImplementation(async (...request) => {
    if (isAway && String(request[0]).endsWith('/public-key')) throw new Error('Offline');
    return fetch(...request);
  });
  const { metadata, openDapp, asked } = await openProposing({ origin: 'https://a.example' });
  expect(metadata.url).toBe('https://falcon.example');
  isAway = false;
  // Closes the first dialog, so that `asked` below reports the second proposal.
  actionQueue.rejectCurrent();
  const { uri } = await propose(await openDapp({ origin: 'https://b.example' }));
  await scan(uri);
  expect((await asked()).metadata.url).toBe('https://b.example');
});

/** A dApp that claims to be a bank, without a verified origin. */
const IMPOSTOR = { url: 'https://bank.example', origin: null };
const PAGE = 'https://falcon.example';
/**
 * What the user should see for an unverified dApp: the page that held the link instead of the
 * bank's address, marked as a claim.
 */
const fromPage = { url: PAGE, isClaimed: true };
const followInPage = (uri: string) => establishWCConnection(uri, ConnectMethod.INJECTED, PAGE);

test.each([
  ['as "wc:"', (uri: string) => uri],
  ['as "wc://"', (uri: string) => uri.replace('wc:', 'wc://')],
  ['without an expiry', (uri: string) => uri.replace(/&expiryTimestamp=\d+/, '')],
])(
  'requests of an unverified dApp name the page whose link opened it, also later (link written %s)',
  async (_how, write) => {
    // Rewrites the link before the wallet sees it. Each spelling must still lead to the topic
    // under which the page was noted.
    const follow = (uri: string) => followInPage(write(uri));
    const { metadata, dapp, topic, asked } = await openConnected(IMPOSTOR, follow);
    expect(metadata).toMatchObject(fromPage);
    // The later request names no page itself, so the wallet has to find it through the session.
    sign(dapp, topic).catch(() => undefined);
    expect((await asked()).metadata).toMatchObject(fromPage);
  },
);

test('the sign-in of an unverified dApp names the page whose link opened it', async () => {
  // Doesn't use `openProposing`, because that would send a normal proposal first, and this test is
  // about the one-step sign-in.
  const { start, openDapp, asked } = await openTestWallet(sandbox);
  provideWalletClient((await start()).client);
  const dapp = await openDapp(IMPOSTOR);
  const { uri, response } = await dapp.authenticate({
    chains: [CHAIN],
    domain: 'bank.example',
    uri: 'https://bank.example/login',
    nonce: 'abcdefgh1',
  });
  response().catch(() => undefined);
  await followInPage(uri);
  expect((await asked()).metadata).toMatchObject(fromPage);
});

test.each([
  ['Kestrel Wallet', ''],
  ['Kestrel~Wallet', ''],
  ['data:,Kestrel', ''],
  ['partner.example', 'https://partner.example'],
])('an unverified dApp with the URL "%s" is shown with "%s" and no badge', async (url, shown) => {
  const { metadata } = await openProposing({ url, origin: null });
  expect(metadata).toMatchObject({ url: shown, trustedLevel: undefined });
});

test("a link whose topic is escaped can't hide the page that it is on", async () => {
  const { client, dapp } = await openProposing(IMPOSTOR);
  const { uri } = await propose(dapp);
  // Writes the first character of the topic as an escape: "wc:a" becomes "wc:%61". The link means
  // the same but is a different text.
  await followInPage(uri.replace(/wc:\w/, first => `wc:%${first.charCodeAt(3).toString(16)}`));
  const { topic = '' } = client.core.pairing.getPairings().at(-1) ?? {};
  // Makes sure that the client kept the escaped spelling. Otherwise the page would be looked up
  // under the plain topic, and the test would prove nothing.
  expect(topic).toContain('%');
  expect(getPairing(topic)?.page).toBe(PAGE);
});

test("a dApp can't pretend that its proposal belongs to another pairing", async () => {
  const wallet = await openProposing(IMPOSTOR);
  const { dapp, uri, answer } = wallet;
  const [proposal = {}] = dapp.proposal.getAll();
  // Settles the first proposal, so any dialog at the end can only come from the forged one.
  actionQueue.approveCurrent({ result: { accounts: [ALICE], chainIds: [2020] } });
  await answer;
  const link = await dapp.core.pairing.create();
  await followInPage(link.uri);
  // The message travels over the new pairing, opened from a page, but names the first one, which
  // was scanned and has no page. Accepting that topic would hide where the link came from.
  const params = { ...proposal, pairingTopic: readTopic(uri) };
  await send(dapp, link.topic, { id: toId(1), method: 'wc_sessionPropose', params });
  await settle();
  expect(isAsked(wallet)).toBe(false);
});

test('the page that opened a dApp is remembered as long as the pairing, even after a restart', async () => {
  const wallet = await openProposing(IMPOSTOR);
  const { dapp, store, end, start, asked } = wallet;
  const [proposal = {}] = dapp.proposal.getAll();
  const { uri, topic: pairingTopic } = await dapp.core.pairing.create();
  await followInPage(uri);
  // Only the app's own store knows this pairing, not the client, so the restart has to drop it
  // while keeping the real one.
  store.dispatch(addPairing({ topic: 'outdated', method: ConnectMethod.INJECTED, page: PAGE }));
  // Removes the dialog of the first proposal, so that `asked` at the end waits for the one sent
  // after the restart.
  actionQueue.reset();
  await end();
  await start();
  expect(getPairing('outdated').page).toBeUndefined();
  const params = { ...proposal, pairingTopic };
  await send(dapp, pairingTopic, { id: toId(1), method: 'wc_sessionPropose', params });
  expect((await asked()).metadata).toMatchObject(fromPage);
});

test('the origin of a request that arrives by a link counts as unverified', async () => {
  // Otherwise the client accepts requests by link only on phones.
  process.env.IS_VITEST = 'true';
  const { dapp, topic, asked } = await openConnected(IMPOSTOR);
  // Needed only while the session is being set up, and removed so that it doesn't affect later
  // tests.
  delete process.env.IS_VITEST;
  const request = { jsonrpc: '2.0', ...toRequest(toId(1)) };
  const message = await dapp.core.crypto.encode(topic, request, { encoding: 'base64url' });
  // Brings the encrypted request in through the app's link handler instead of the relay. The
  // message is escaped because it becomes a query parameter.
  await links.open(`ravuvedazavar://wc?wc_ev=${encodeURIComponent(message)}&topic=${topic}`);
  expect((await asked()).metadata.isClaimed).toBe(true);
});
