/** @jest-environment node */
import { DEFAULT_KESTREL_CHAIN_CONFIG } from 'app/chains/defaultChainConfigs';
import { providerManager } from 'app/chains/providers/providerManager';
import { setCurrentConfigId, upsertChainConfigs } from 'app/chains/state/chainConfigsSlice';
import { setCustomRPCEnabled } from 'app/chains/state/devSettingsSlice';
import { openTestStore } from 'app/shell/store/openTestStore';
import { ChainUnavailableError } from 'kits/chains';
import { provideSandbox } from '../../../sandbox/startSandboxForApp.ts';
import { requireDecimals, WrongDecimalsError } from './requireDecimals';

/**
 * `%32` is the percent-encoded digit 2, so this path and `WITNESS` both mean chain 2020 but differ
 * as text. That lets a test set a fault for one of the two nodes and leave the other alone.
 */
const NAMED = '/chains/%32020/';
const WITNESS = '/chains/2020/';
const HER_NODE = `http://localhost:8082${NAMED}rpc`;
/**
 * The number 8 as a contract returns it: one word of 32 bytes, written as 64 hex digits.
 */
const EIGHT = { json: { result: `0x${'8'.padStart(64, '0')}` } };
const dollars = { chainId: 2020, address: '0x2020000000000000000000000000000000000001' };

const sandbox = provideSandbox();

/** The server names another node than the app knows. */
beforeEach(async () => {
  const { store } = await openTestStore();
  // Each test has a node of its own: what one has said of a token is kept.
  nodes += 1;
  // The first test gets a URL that ends in `?1`, the second one in `?2`, so an answer kept for one
  // URL doesn't serve another.
  const rpcUrl = `${HER_NODE}?${nodes}`;
  const chainConfigs = [{ ...DEFAULT_KESTREL_CHAIN_CONFIG, rpcUrl }];
  store.dispatch(upsertChainConfigs(chainConfigs));
  providerManager.updateConfigs({ chainConfigs });
});
/**
 * The hook above may use this variable although it is declared later, since hooks run only after
 * the whole module has been evaluated.
 */
let nodes = 0;

test('a lie that passed while nobody else could be asked is found out later', async () => {
  await sandbox.addFault(NAMED, { rpcMethod: 'eth_call', ...EIGHT });
  // This fault is used up after one request. The first check therefore hears only the node that
  // says 8, and passes. In the second check the witness answers too, and its different decimals
  // cause the rejection.
  await sandbox.addFault(WITNESS, { drop: 'request', times: 1 });
  await requireDecimals({ ...dollars, decimals: 8 });
  await expect(requireDecimals({ ...dollars, decimals: 8 })).rejects.toThrow(WrongDecimalsError);
});

test("what only somebody's own node has said is asked again on the real chain", async () => {
  const { store } = await openTestStore();
  const fork = { ...DEFAULT_KESTREL_CHAIN_CONFIG, rpcUrl: HER_NODE, isCustom: true };
  store.dispatch(upsertChainConfigs([fork]));
  store.dispatch(setCustomRPCEnabled(true));
  store.dispatch(setCurrentConfigId(fork.rpcUrl));
  // Only the store knows the fork. The provider manager keeps the default config for the same
  // chain ID.
  providerManager.updateConfigs({ chainConfigs: [DEFAULT_KESTREL_CHAIN_CONFIG] });
  // The address differs from that of `dollars`, so what other tests have learned about that token
  // has no effect here.
  const token = {
    chainId: 2020,
    address: '0x2020000000000000000000000000000000000003',
    decimals: 8,
  };
  await sandbox.addFault(NAMED, { rpcMethod: 'eth_call', ...EIGHT });
  await sandbox.addFault(WITNESS, { drop: 'request', times: 1 });
  await requireDecimals(token);
  // From here on the default network counts again. The 8 that the fork confirmed must not carry
  // over to it, although chain ID and address are the same.
  store.dispatch(setCustomRPCEnabled(false));
  await expect(requireDecimals(token)).rejects.toThrow(WrongDecimalsError);
});

test('a node that has tried nothing confirms nothing', async () => {
  // With this error the node refuses to run the call, so it says nothing about the contract. It
  // must not pass for a token without `decimals`, which would be accepted. The 6 is correct, as
  // the next test shows, so the rejection is due to the missing answer alone.
  const json = { error: { code: -32005, message: 'limit exceeded' } };
  await sandbox.addFault(NAMED, { rpcMethod: 'eth_call', json });
  await expect(requireDecimals({ ...dollars, decimals: 6 })).rejects.toThrow(ChainUnavailableError);
});

test('what was confirmed isn’t asked again', async () => {
  await requireDecimals({ ...dollars, decimals: 6 });
  // Set after the first check, so that only requests of the second one are counted.
  const mark = await sandbox.mark();
  await requireDecimals({ ...dollars, decimals: 6 });
  expect(await sandbox.requestsSince(mark)).toEqual([]);
});
