/*
 * Feeds made-up server answers through the two endpoints and checks what is left after validation,
 * and what a stored network looks like once such an answer is merged into it.
 */
import { store } from 'app/core/store/access';
import { readAnswer } from 'app/shell/store/testing/openTestStore';
import { CHAIN_CONFIGS } from '../defaultChainConfigs';
import { upsertChainConfigs } from './chainConfigsSlice';
import { chainsApi } from './chainsApi';

const { getConfigs, getConfigurations } = chainsApi.endpoints;

/**
 * The 20 decimals are wrong on purpose: the schema doesn't read the field, and the result must say
 * 18.
 */
const chain = {
  chain_id: 1,
  chain_name: 'ethereum',
  display_name: 'Ethereum',
  rpc_url: 'https://node.example',
  native_token: { name: 'Ether', symbol: 'ETH', decimals: 20 },
};

test('invalid networks are left out, and a native coin always has 18 decimals', async () => {
  // One network lacks its coin and the other has an RPC URL that isn't a web address. Each is
  // dropped alone, without failing the answer.
  const broken = [
    { ...chain, native_token: null },
    { ...chain, rpc_url: 'ws://x' },
  ];
  const { chains } = await readAnswer(getConfigs.initiate(), { chains: [...broken, chain] });
  expect(chains).toMatchObject([{ chainId: 1, nativeToken: { decimals: 18 } }]);

  const known = { chainId: 1, enabled: true, simulation: { enabled: true, methods: [] } };
  const answer = { chains: [{ ...known, simulation: 1 }, known] };
  expect(await readAnswer(getConfigurations.initiate(), answer)).toEqual({ chains: [known] });
});

test('a field that the server leaves out keeps its known value', async () => {
  const told = { ...chain, logo_url: null, explorer_url: 'about:blank' };
  const { chains } = await readAnswer(getConfigs.initiate(), { chains: [told] });
  store.dispatch(upsertChainConfigs(chains));
  // The three fields taken out are those that the answer changes. All others must still equal the
  // built-in values, including the logo and the explorer, whose values in the answer are unusable.
  const { displayName, rpcUrl, nativeToken, ...left } = CHAIN_CONFIGS.get(1) ?? {};
  expect(store.getState().chainConfigs.chainConfigs.entities[1]).toMatchObject({
    ...left,
    displayName: 'Ethereum',
    nativeToken: { logoUrl: nativeToken?.logoUrl },
  });
});

test('an answer without networks is refused', async () => {
  await expect(readAnswer(getConfigs.initiate(), {})).rejects.toMatchObject({ name: 'ZodError' });
});
