/*
 * Tests the asset ids that `Sig` crafts and reads, against a store filled with networks. `Sig`
 * takes its networks and the custom-network switch from that store, so each test opens one before
 * it crafts an id. The same id can therefore become unreadable when the switch changes.
 */
import { openTestStore } from 'app/shell/store/testing/openTestStore';
import { isAddress } from 'kits/chains';
import type { ChainConfig } from './ChainConfig';
import { CHAIN_CONFIGS } from './defaultChainConfigs';
import { Sig } from './Sig';
import { addChainConfigs, setCurrentConfigId, upsertChainConfigs } from './state/chainConfigsSlice';
import { setCustomRPCEnabled } from './state/devSettingsSlice';

const ADDRESS = '0xcA11bde05977b3631167028862bE2a173976CA11';
const ethereum = CHAIN_CONFIGS.get(1) as ChainConfig;

/**
 * Shares chain ID 1 with the built-in network, so only the RPC URL tells them apart.
 */
const custom = (rpcUrl: string) => ({ ...ethereum, rpcUrl, isCustom: true });
const SHORT = 'https://node.example/v3/key';
/**
 * Begins with `SHORT` and the separator, so an id on this network matches both URLs. If the
 * shorter one won, the salt would be "2" instead of the address.
 */
const LONG = 'https://node.example/v3/key_2';

async function openWithChains() {
  const { store } = await openTestStore();
  store.dispatch(upsertChainConfigs([{ ...ethereum, defaultEnabled: true }]));
  store.dispatch(addChainConfigs([custom(SHORT), custom(LONG)]));
  return store;
}

test('an asset id can be split into its network and its parts', async () => {
  await openWithChains();
  const id = Sig.craft(1, ADDRESS, '0');
  expect(id).toBe(`${ethereum.rpcUrl}_${ADDRESS}_0`);
  expect(Sig.unwrap(id)).toEqual({
    salt: ADDRESS,
    pieces: [ethereum.rpcUrl, ADDRESS, '0'],
    supplemental: ['0'],
    chainConfig: expect.objectContaining({ chainId: 1 }),
    chainConfigId: '1',
  });
  // The number 0 is falsy and gets dropped from the id, unlike the string "0" above.
  expect(Sig.craft(1, ADDRESS, 0)).toBe(`${ethereum.rpcUrl}_${ADDRESS}`);
  expect(() => Sig.craft(4711, ADDRESS)).toThrow('Chain config not found');
});

test('an asset id on Kestrel can be read before the server has listed any network', async () => {
  await openTestStore();
  expect(Sig.unwrap(Sig.craft(2020, ADDRESS))).toMatchObject({ chainConfigId: '2020' });
});

test('asset ids on a custom network are valid only while custom networks are on, also with "_" in its URL', async () => {
  const store = await openWithChains();
  store.dispatch(setCustomRPCEnabled(true));
  store.dispatch(setCurrentConfigId(LONG));
  // Chain ID 56 has no effect here: while custom networks are on, the current network is used.
  const id = Sig.craft(56, ADDRESS);
  expect(Sig.unwrap(id)).toMatchObject({ chainConfigId: LONG, salt: ADDRESS, supplemental: [] });
  store.dispatch(setCustomRPCEnabled(false));
  expect(Sig.unwrap(id)).toBeUndefined();
});

test('an asset id is valid if its network is known and its address passes the check', async () => {
  await openWithChains();
  // In order: no separator, a salt that is no address, a valid id, and an RPC URL that no network
  // has.
  const checked = [
    'abc',
    Sig.craft(1, 'x'),
    Sig.craft(1, ADDRESS),
    `https://gone.example_${ADDRESS}`,
  ];
  expect(checked.map(id => Sig.validate(id, isAddress))).toEqual([false, false, true, false]);
  // Without a check for the salt, a known network is enough.
  expect(Sig.validate(Sig.craft(1, 'x'))).toBe(true);
});
