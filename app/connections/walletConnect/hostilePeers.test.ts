import { keyValueStore } from 'app/platform/keyValueStore';
import { verifyMessage } from 'ethers';
import { ConnectMethod } from 'kits/dapp';
import { ALICE } from '../../../sandbox/chains/worldMap.ts';
import type { Peer } from '../../../sandbox/openPeer.ts';
import { provideSandbox } from '../../../sandbox/startSandboxForApp.ts';
import { actionQueue } from '../actionQueue';
import { sessionsManager } from '../sessionsManager';
import { answers } from './answers';
import { provideWalletClient } from './client';
import { establishWCConnection } from './establishWCConnection';
import { CHAIN, METHODS, openTestWallet, propose, waitFor } from './testing/openTestWallet';

const sandbox = provideSandbox();
const MESSAGE = `0x${Buffer.from('hello').toString('hex')}`;

type Site = Parameters<Awaited<ReturnType<typeof openTestWallet>>['openDapp']>[0];

/** A dApp that waits for the user's answer to its first proposal. */
async function openProposing(site?: Site) {
  const wallet = await openTestWallet(sandbox);
  const { client } = await wallet.start();
  provideWalletClient(client);
  const dapp = await wallet.openDapp(site);
  const { uri, answer } = await propose(dapp);
  await establishWCConnection(uri, ConnectMethod.QR_CODE);
  const { metadata } = await wallet.asked();
  return { ...wallet, client, dapp, uri, answer, metadata };
}

async function openConnected() {
  const wallet = await openProposing();
  actionQueue.approveCurrent({ result: { accounts: [ALICE], chainIds: [2020] } });
  const { topic } = await wallet.answer;
  await waitFor(() => sessionsManager.getSession(topic));
  return { ...wallet, topic };
}

/** Sends what no honest client would. */
async function send(
  dapp: Peer,
  topic: string,
  request: { id: number; method: string; params: object },
) {
  const { crypto, relayer } = dapp.core;
  const message = await crypto.encode(topic, { jsonrpc: '2.0', ...request });
  await relayer.publish(topic, message, { ttl: 300, tag: 1108 });
}

const toRequest = (id: number, chainId = CHAIN) => ({
  id,
  method: 'wc_sessionRequest',
  params: { chainId, request: { method: 'personal_sign', params: [MESSAGE, ALICE] } },
});

const sign = (dapp: Peer, topic: string) => {
  const request = { method: 'personal_sign', params: [MESSAGE, ALICE] };
  return dapp.request<string>({ topic, chainId: CHAIN, request });
};

/** An id as clients make them: it begins with the time. */
const toId = (count: number) => Date.now() * 1000 + count;

/** Longer than the wallet needs for any of this. */
const settle = () => new Promise(resolve => setTimeout(resolve, 1000));

const isAsked = ({ store }: Pick<Awaited<ReturnType<typeof openTestWallet>>, 'store'>) =>
  store.getState().actionQueue.currentAction !== null;

test('a dApp can grant itself no other network', async () => {
  const wallet = await openConnected();
  const { client, dapp, topic } = wallet;
  const before = client.getActiveSessions()[topic]?.namespaces;
  const eip155 = { chains: ['eip155:1'], accounts: [`eip155:1:${ALICE}`], methods: METHODS };
  const params = { namespaces: { eip155: { ...eip155, events: [] } } };
  await send(dapp, topic, { id: toId(1), method: 'wc_sessionUpdate', params });
  await send(dapp, topic, toRequest(toId(2), 'eip155:1'));
  await settle();
  expect(client.getActiveSessions()[topic]?.namespaces).toEqual(before);
  expect(isAsked(wallet)).toBe(false);
});

test('a request that comes again under its id is not served again, and holds up no other', async () => {
  const wallet = await openConnected();
  const { dapp, topic, asked } = wallet;
  const request = toRequest(toId(1));
  await send(dapp, topic, request);
  await asked();
  actionQueue.rejectCurrent();
  await settle();
  await send(dapp, topic, request);
  await settle();
  expect(isAsked(wallet)).toBe(false);
  const signed = sign(dapp, topic);
  await asked();
  actionQueue.approveCurrent();
  expect(verifyMessage('hello', await signed)).toBe(ALICE);
});

test.each([
  ['of bytes', `0x${'61'.repeat(200_000)}`],
  ['of letters that take three bytes each', '字'.repeat(130_000)],
])('a dApp can not fill up the device with messages %s', async (_what, text) => {
  const { dapp, topic, asked } = await openConnected();
  const request = { method: 'personal_sign', params: [text, ALICE] };
  const ask = () => dapp.request({ topic, chainId: CHAIN, request });
  const first = [ask(), ask()].map(answer => answer.catch(error => error));
  await asked();
  await expect(ask()).rejects.toMatchObject({ message: 'Too much at once' });
  actionQueue.rejectCurrent();
  await first[0];
  const stored = await Promise.all((await keyValueStore.keys()).map(keyValueStore.get));
  expect(stored.join().length).toBeLessThan(1_000_000);
});

test('an answer is for the dApp that asked, whatever id another one uses', async () => {
  await answers.keep({ topic: 'one', id: 1 }, { result: 'signature' });
  expect(await answers.find({ topic: 'other', id: 1 })).toBeUndefined();
});

test('a dApp that is refused can not ask again and again', async () => {
  const wallet = await openProposing();
  const { dapp, uri, answer } = wallet;
  const [proposal = {}] = dapp.proposal.getAll();
  const [topic = ''] = uri.slice('wc:'.length).split('@');
  const again = (id: number) =>
    send(dapp, topic, { id, method: 'wc_sessionPropose', params: proposal });
  await again(toId(1));
  await again(toId(2));
  await settle();
  actionQueue.rejectCurrent();
  await expect(answer).rejects.toMatchObject({ code: 5000 });
  await settle();
  expect(isAsked(wallet)).toBe(false);
});

test('neither the relay nor plain storage gets to know what was signed', async () => {
  const { client, dapp, topic, asked } = await openConnected();
  const { relayer } = (client as unknown as { core: Peer['core'] }).core;
  const sent = jest.spyOn(relayer, 'request');
  const signed = sign(dapp, topic);
  await asked();
  actionQueue.approveCurrent();
  const signature = await signed;
  await settle();
  expect(sent).toHaveBeenCalled();
  expect(JSON.stringify(sent.mock.calls)).not.toContain('personal_sign');
  const stored = await Promise.all((await keyValueStore.keys()).map(keyValueStore.get));
  expect(stored.join()).not.toContain(signature);
  expect(stored.join()).not.toContain(MESSAGE);
});

test('origins are checked again once the service that vouches for them answers', async () => {
  const { fetch } = globalThis;
  let isAway = true;
  jest.spyOn(globalThis, 'fetch').mockImplementation(async (...request) => {
    if (isAway && String(request[0]).endsWith('/public-key')) throw new Error('Away');
    return fetch(...request);
  });
  const { metadata, openDapp, asked } = await openProposing({ origin: 'https://a.example' });
  expect(metadata.url).toBe('https://falcon.example');
  isAway = false;
  actionQueue.rejectCurrent();
  const { uri } = await propose(await openDapp({ origin: 'https://b.example' }));
  await establishWCConnection(uri, ConnectMethod.QR_CODE);
  expect((await asked()).metadata.url).toBe('https://b.example');
});
