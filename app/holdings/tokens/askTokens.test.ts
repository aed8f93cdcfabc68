/** @jest-environment node */
import { DEFAULT_KESTREL_CHAIN_CONFIG } from 'app/chains/defaultChainConfigs';
import { providerManager } from 'app/chains/providers/providerManager';
import { upsertChainConfigs } from 'app/chains/state/chainConfigsSlice';
import { openTestStore } from 'app/shell/store/openTestStore';
import type { Fault } from '../../../sandbox/http/Faults.ts';
import { provideSandbox } from '../../../sandbox/startSandboxForApp.ts';
import { askTokens } from './askTokens';

const NAMED = '/chains/%32020/';
const KNOWN = '/chains/2020/';
const FUSD = '0x2020000000000000000000000000000000000001';
const MEADOW = '0x2020000000000000000000000000000000000002';
const WETH = '0x2020000000000000000000000000000000000003';
const WKEL = '0x2020000000000000000000000000000000c0ffee';
const BIRDS = '0x2020000000000000000000000000000000000721';

const sandbox = provideSandbox();

/** The server names another node than the app knows. */
beforeEach(async () => {
  const { store } = await openTestStore();
  // Each test has a node of its own: what one has said of a token is kept.
  nodes += 1;
  const rpcUrl = `http://localhost:8082${NAMED}rpc?${nodes}`;
  const chainConfigs = [{ ...DEFAULT_KESTREL_CHAIN_CONFIG, rpcUrl }];
  store.dispatch(upsertChainConfigs(chainConfigs));
  providerManager.updateConfigs({ chainConfigs });
});
let nodes = 0;

const EIGHT = { json: { result: `0x${'8'.padStart(64, '0')}` } };
const BUSY = { json: { error: { code: -32005, message: 'limit exceeded' } } };

/** Each of another token, since the second node is the same. */
test.each<[string, string, Omit<Fault, 'path'>, token: string, told: object | undefined]>([
  ['the first node lies', NAMED, EIGHT, FUSD, undefined],
  ['the second one lies', KNOWN, EIGHT, MEADOW, undefined],
  ['the first one is asked too often', NAMED, BUSY, WETH, undefined],
  ['the second one is silent', KNOWN, { drop: 'request' }, WKEL, { decimals: 18, symbol: 'WKEL' }],
])('when %s, only what nobody denies counts', async (_when, path, fault, token, told) => {
  await sandbox.addFault(path, { rpcMethod: 'eth_call', ...fault });
  const answers = await askTokens(2020, [BIRDS, token]).catch(() => undefined);
  expect(answers?.get(token)).toEqual(told);
});

test('all tokens are asked in one request, and once', async () => {
  const mark = await sandbox.mark();
  const [told, same] = await Promise.all([1, 2].map(() => askTokens(2020, [BIRDS, FUSD])));
  expect(same).toEqual(told);
  expect([...(told ?? [])]).toEqual([
    [BIRDS, { decimals: undefined, symbol: 'BIRD' }],
    [FUSD, { decimals: 6, symbol: 'FUSD' }],
  ]);
  expect(await askTokens(2020, [BIRDS, FUSD])).toEqual(told);
  const asked = await sandbox.requestsSince(mark);
  expect(asked.filter(({ url }) => url.startsWith(NAMED))).toHaveLength(1);
});
