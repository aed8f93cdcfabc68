/** @jest-environment node */
import { sleepAsync } from 'app/design-system/time/waiting';
import { openTestStore } from 'app/shell/store/openTestStore';
import { ChainProvider } from 'kits/chains/ChainProvider';
import { REFUSER } from '../../../sandbox/chains/worldMap.ts';
import type { Fault } from '../../../sandbox/http/Faults.ts';
import { provideSandbox } from '../../../sandbox/startSandboxForApp.ts';
import { DEFAULT_KESTREL_CHAIN_CONFIG } from '../defaultChainConfigs';
import { addChainConfig, setCurrentConfigId, upsertChainConfigs } from '../state/chainConfigsSlice';
import { setCustomRPCEnabled } from '../state/devSettingsSlice';
import { askWitness } from './askWitness';

/**
 * The tests break the witness by this path. The node under suspicion has the same path with its
 * first digit percent-encoded, so the two URLs differ as text.
 */
const WITNESS = '/chains/2020/';
const FUSD = '0x2020000000000000000000000000000000000001';
/**
 * The number 6 as a contract returns it: one word of 32 bytes, which is 64 hex digits.
 */
const SIX = `0x${'6'.padStart(64, '0')}`;

const sandbox = provideSandbox();

// `%32` is an encoded "2", so this URL leads to chain 2020 but is another string than the built-in
// one. `getWitness` compares the strings, finds them different and takes the built-in node as
// witness.
beforeEach(async () => {
  const { store } = await openTestStore();
  const rpcUrl = 'http://localhost:8082/chains/%32020/rpc';
  store.dispatch(upsertChainConfigs([{ ...DEFAULT_KESTREL_CHAIN_CONFIG, rpcUrl }]));
});

/**
 * Gives back the raw hex of the call, so a test can compare it without decoding.
 */
const readDecimals = (to: string) => (node: ChainProvider) => node.call({ to, data: '0x313ce567' });

// "0x" passes through, since the call itself succeeds with it. The last three make the call reject
// with errors that `isObjection` turns down, so they end as undefined.
test.each<[string, Omit<Fault, 'path'>, string | undefined]>([
  ['true', { times: 1, delayMs: 0 }, SIX],
  ['some blocks behind', { json: { result: '0x' } }, '0x'],
  ['nonsense', { json: { result: 'six' } }, undefined],
  ['half an answer', { malformed: true }, undefined],
  ['out of reach', { drop: 'request' }, undefined],
])('a witness that is %s objects to nothing', async (_what, fault, answer) => {
  await sandbox.addFault(WITNESS, { rpcMethod: 'eth_call', ...fault });
  await expect(askWitness(2020, readDecimals(FUSD))).resolves.toBe(answer);
});

// Both errors must pass `isObjection`: the first by its code, the second because a plain Error has
// no `shortMessage`.
test('what the chain refuses is an objection, and so is what the question itself finds', async () => {
  await expect(askWitness(2020, readDecimals(REFUSER))).rejects.toMatchObject({
    code: 'CALL_EXCEPTION',
  });
  const find = async () => {
    throw new Error('It takes other tokens');
  };
  await expect(askWitness(2020, find)).rejects.toThrow('It takes other tokens');
});

// `waitMs` is the timer that would betray a second wait. 5000 is the answer limit of `askWitness`
// for a user who waits.
test.each<[string, Omit<Fault, 'path'>, waitMs: number]>([
  ['silent', { hold: true }, 5000],
  // The first pause before it is asked again.
  ['asked too often', { json: { error: { code: -32005, message: 'limit exceeded' } } }, 250],
])(
  'a witness that was %s is waited for once, and counts again once it answers',
  async (_what, fault, waitMs) => {
    await sandbox.addFault(WITNESS, fault);
    // This call runs into the limit, which puts the chain into the module's `silent` set.
    await expect(askWitness(2020, readDecimals(FUSD))).resolves.toBeUndefined();
    // Spying starts only now, as the first call does set such timers. The second returns before it
    // reaches `timeOutAsync`.
    const timers = jest.spyOn(globalThis, 'setTimeout');
    await expect(askWitness(2020, readDecimals(FUSD))).resolves.toBeUndefined();
    expect(timers).not.toHaveBeenCalledWith(expect.anything(), waitMs);
    timers.mockRestore();
    await sandbox.clearFaults();
    // A silent witness is still asked in the background. Its first good answer removes the chain
    // from `silent`, and only a later call waits again and gets the six. So this takes several
    // rounds.
    while ((await askWitness(2020, readDecimals(FUSD))) !== SIX) await sleepAsync(50);
  },
  30_000,
);

// Loading takes 5500 ms, longer than the limit of 5000 ms. The answer arrives only because
// `askWitness` awaits `load` before its clock starts.
test('a wallet that is slow to load its EVM library hears the witness all the same', async () => {
  const { load } = ChainProvider.prototype;
  const isLoaded = sleepAsync(5500);
  // A `function` and not an arrow, since the real `load` needs the provider it was called on as
  // `this`.
  jest.spyOn(ChainProvider.prototype, 'load').mockImplementation(async function (
    this: ChainProvider,
  ) {
    await isLoaded;
    return load.call(this);
  });
  await expect(askWitness(2020, readDecimals(FUSD))).resolves.toBe(SIX);
}, 30_000);

// In the second case the user's node has the witness's own URL. There is a witness all the same,
// because the URL named for the chain differs from it.
test.each([
  [
    'on a network of one’s own the real chain is the witness',
    'http://localhost:8082/chains/2021/rpc',
  ],
  [
    'names have a witness though its node is the user’s own, too',
    DEFAULT_KESTREL_CHAIN_CONFIG.rpcUrl,
  ],
])('%s', async (_what, rpcUrl) => {
  const { store } = await openTestStore();
  const named = 'http://localhost:8082/chains/%32020/rpc';
  store.dispatch(upsertChainConfigs([{ ...DEFAULT_KESTREL_CHAIN_CONFIG, rpcUrl: named }]));
  store.dispatch(addChainConfig({ ...DEFAULT_KESTREL_CHAIN_CONFIG, rpcUrl, isCustom: true }));
  // A custom network's id is its normalized RPC URL, so the URL can be passed as the id.
  store.dispatch(setCurrentConfigId(rpcUrl));
  store.dispatch(setCustomRPCEnabled(true));
  await expect(askWitness(2020, readDecimals(FUSD))).resolves.toBe(SIX);
});
