/*
 * Checks which networks start switched on, and in what order their ids are listed.
 */
import { CHAIN_CONFIGS, DEFAULT_KESTREL_CHAIN_CONFIG } from '../defaultChainConfigs';
import { getDefaultActiveNetworkState, listActiveIds } from './activeNetworks';

test('active networks are listed by ascending chain id, then custom ones, and always include Kestrel', () => {
  // The URL ends in a slash, as normalizing would add one and the id would no longer match.
  const own = { ...DEFAULT_KESTREL_CHAIN_CONFIG, isCustom: true, rpcUrl: 'http://localhost:1/' };
  const networks = getDefaultActiveNetworkState(
    [own, ...CHAIN_CONFIGS.values()],
    ['http://localhost:1/', '56', '1'],
  );
  expect(listActiveIds(networks)).toEqual(['1', '56', '2020', 'http://localhost:1/']);
});

// 56 has no config here, yet its id is kept.
test('an active network that is not offered stays active', () => {
  const networks = getDefaultActiveNetworkState([DEFAULT_KESTREL_CHAIN_CONFIG], ['2020', '56']);
  expect(listActiveIds(networks)).toEqual(['56', '2020']);
});
