/** @jest-environment node */
import type { ChainConfig } from 'app/chains/ChainConfig';
import { Sig } from 'app/chains/Sig';
import { updateCurrentChainConfig } from 'app/chains/state/chainThunks';
import { setCustomRPCEnabled } from 'app/chains/state/devSettingsSlice';
import { addCustomToken, setIgnoreToken } from 'app/holdings/portfolioSlice';
import { listCustomTokens } from 'app/holdings/tokens/listCustomTokens';
import { openTestStore } from 'app/shell/store/testing/openTestStore';
import { provideSandbox } from '../../../../../sandbox/startSandboxForApp.ts';
import { $networkForm, toChainConfig } from '../rules/networkForm';
import { saveCustomNetwork } from './saveCustomNetwork';

const sandbox = provideSandbox();
const URL_OF_SANDBOX = 'http://localhost:8082';
const NODE = `${URL_OF_SANDBOX}/chains/4711/rpc`;

const form = (rpcUrl: string, chainId = '4711') =>
  $networkForm.parse({
    networkName: ' Penny ',
    rpcUrl,
    chainId,
    currencySymbol: 'PNY',
    blockExplorerUrl: '',
  });

async function openStore() {
  const { store } = await openTestStore();
  store.dispatch(setCustomRPCEnabled(true));
  return store;
}

test.each([
  [
    'the URL of a built-in network with a slash at its end',
    `${URL_OF_SANDBOX}/chains/2020/rpc/`,
    '2020',
    'rpcUrl',
  ],
  ['a web page', `${URL_OF_SANDBOX}/pages/home`, '4711', 'rpcUrl'],
  ['an unreachable node', 'http://localhost:9/', '4711', 'rpcUrl'],
  [
    'an unreachable node with a percent sign in its password',
    'http://me:100%@localhost:9/',
    '4711',
    'rpcUrl',
  ],
  ['the node of another chain', NODE, '4712', 'chainId'],
])('refuses %s and stores nothing', async (_what, url, chainId, field) => {
  const store = await openStore();
  const before = store.getState().chainConfigs;
  const fault = await store.dispatch(saveCustomNetwork(form(url, chainId)));
  expect(Object.keys(fault ?? {})).toEqual([field]);
  expect(store.getState().chainConfigs).toBe(before);
});

test('says that a busy node does not respond, not that the URL is wrong', async () => {
  const store = await openStore();
  await sandbox.addFault('/chains/4711/', { status: 429 });
  const rpcUrl = "This RPC isn't responding. Try again in a moment.";
  expect(await store.dispatch(saveCustomNetwork(form(NODE)))).toEqual({ rpcUrl });
});

test('a new network becomes the current one, and an edited one cannot take the URL of another', async () => {
  const store = await openStore();
  const add = (url: string, edited?: ChainConfig) =>
    store.dispatch(saveCustomNetwork(form(url), edited));
  expect(await add(` ${NODE}/ `)).toBeUndefined();
  expect(await add(`${NODE}?key=a`)).toBeUndefined();
  const { chainConfigs } = store.getState();
  expect(chainConfigs.currentConfigId).toBe(`${NODE}?key=a`);
  expect(chainConfigs.activeChainConfigIds).toEqual(
    expect.arrayContaining([NODE, `${NODE}?key=a`]),
  );
  expect(chainConfigs.chainConfigs.entities[NODE]?.displayName).toBe('Penny');

  const second = toChainConfig(form(`${NODE}?key=a`));
  expect(await add(NODE, second)).toEqual({ rpcUrl: 'This RPC already exists' });
  expect(await add(`${NODE}?key=b`, second)).toBeUndefined();
  const ids = store.getState().chainConfigs.chainConfigs.ids;
  expect(ids).toEqual(expect.arrayContaining([NODE, `${NODE}?key=b`]));
  expect(ids).not.toContain(`${NODE}?key=a`);
});

test('a network with a new URL keeps the tokens that were added and hidden on it', async () => {
  const store = await openStore();
  await store.dispatch(saveCustomNetwork(form(NODE)));
  const before = toChainConfig(form(NODE));
  const after = toChainConfig(form(`${NODE}?key=a`));
  const address = `0x${'ab'.repeat(20)}`;
  const token = { account: 'alice', sigId: Sig.craftOn(before, address), address, decimals: '7' };
  store.dispatch(addCustomToken({ ...token, configId: NODE }));
  store.dispatch(setIgnoreToken({ ...token, nextState: true }));
  await store.dispatch(saveCustomNetwork(form(after.rpcUrl), before));
  const sigId = Sig.craftOn(after, address);
  expect(listCustomTokens(store.getState(), 'alice')).toMatchObject([{ address, sigId }]);
  expect(store.getState().portfolio.ignoreTokens.alice).toEqual({ [sigId]: true });
});

test('dApps get the new chain ID if the current network is changed to another chain', async () => {
  const store = await openStore();
  await store.dispatch(saveCustomNetwork(form(NODE)));
  await sandbox.addFault('/chains/4711/', { json: { result: '0x1268' }, times: 1 });
  const moved = saveCustomNetwork(form(NODE, '4712'), toChainConfig(form(NODE)));
  expect(await store.dispatch(moved)).toBeUndefined();
  expect(store.getState().settings.defaultChainId).toBe(4712);
});

test('sends a single request, and only to the node', async () => {
  const store = await openStore();
  const mark = await sandbox.mark();
  await store.dispatch(saveCustomNetwork(form(NODE)));
  expect(await sandbox.requestsSince(mark)).toMatchObject([{ url: '/chains/4711/rpc' }]);
});

test('editing a network does not replace the current one', async () => {
  const store = await openStore();
  await store.dispatch(saveCustomNetwork(form(NODE)));
  // This network isn't listed as active, as if the server had added it later.
  await store.dispatch(updateCurrentChainConfig('1'));
  await store.dispatch(saveCustomNetwork(form(NODE), toChainConfig(form(NODE))));
  expect(store.getState().chainConfigs.currentConfigId).toBe('1');
});
