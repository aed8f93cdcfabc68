import { Sig } from 'app/chains/Sig';
import { openTestStore } from 'app/shell/store/openTestStore';
import { ALICE } from '../../../sandbox/chains/worldMap.ts';
import { provideSandbox } from '../../../sandbox/startSandboxForApp.ts';
import { addCustomCollection, type CustomCollection } from '../portfolioSlice';
import { getRankRating } from './Collection';
import { collectionsApi } from './collections';

const COLLECTIONS = '/manager/proxy/v3/public/portfolio/balance/nft-collections';
const OWN = `0x${'ab'.repeat(20)}`;
const BIRDS = '0x2020000000000000000000000000000000000721';
const NEST = '0x2020000000000000000000000000000000001155';

const sandbox = provideSandbox();

const account = ALICE.toLowerCase();
const query = { addresses: [account], chain_config_ids: ['2020', '1'], exclude_unverified: true };

async function readCollections(own: Omit<CustomCollection, 'sigId' | 'chainConfigId'>[] = []) {
  const { store } = await openTestStore();
  for (const collection of own) {
    const sigId = Sig.craft(2020, collection.contractAddress);
    const stored = { ...collection, sigId, chainConfigId: '2020' };
    store.dispatch(addCustomCollection({ account, collection: stored }));
  }
  const { data } = await store.dispatch(collectionsApi.endpoints.collections.initiate(query));
  return data?.items.map(({ name, amount, isCustom = false }) => [name, amount, isCustom]);
}

test('what the user added stands beside what the server lists, each collection once', async () => {
  // Asked for a balance and a name, a token answers as a collection does.
  const balances = { [ALICE]: '3' };
  const token = { address: OWN, name: 'Own Eggs', symbol: 'EGG', decimals: 0, balances };
  await sandbox.addTokens(2020, [token]);
  const own = await readCollections([
    { contractAddress: OWN, standard: 'erc721', tokenId: '1' },
    { contractAddress: BIRDS, standard: 'erc721', tokenId: '1' },
    { contractAddress: NEST, standard: 'erc1155', tokenId: 'the first' },
    { contractAddress: ALICE.toLowerCase(), standard: 'erc721', tokenId: '1' },
  ]);
  expect(own).toEqual([
    ['Field Birds', 4, false],
    ['Own Eggs', 3, true],
    ['Nest Materials', 2, false],
    ['Harbour Lights', 1, false],
  ]);
});

test.each([
  ['an unknown network', { '/data/items/0/chain_id': 4711 }],
  ['no kind of collection', { '/data/items/0/standard': 'erc20' }],
])('a collection of %s costs only itself', async (_what, set) => {
  await sandbox.addFault(COLLECTIONS, { set });
  await expect(readCollections()).resolves.toHaveLength(2);
});

test.each([
  [2020, 'erc721', 'marrow land', 1],
  [2020, 'erc721', 'Kestrelfolk', 2],
  [2020, 'erc1155', 'Land of Kestrel', 3],
  [2020, 'erc1155', undefined, 4],
  [2021, 'erc721', 'Kestrel Land', 5],
  [2021, 'erc1155', 'Kestrel', 8],
  [1, 'erc721', 'Marrow', undefined],
])('on chain %i an %s named %s has the rank %s', (chainId, standard, name, rank) => {
  expect(getRankRating(chainId, standard, name)).toBe(rank);
});
