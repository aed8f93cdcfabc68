/*
 * Tests the merged list of collections against a sandbox that plays both the server and the
 * chains. A helper opens a store, puts custom collections into it and returns a function that runs
 * the query afresh. The tests then inject faults between or during such reads to see which
 * collections stay, appear late or vanish. The last table checks the rating by which the list is
 * sorted.
 */
import { Sig } from 'app/chains/Sig';
import { openTestStore } from 'app/shell/store/testing/openTestStore';
import { ALICE } from '../../../sandbox/chains/worldMap.ts';
import { provideSandbox } from '../../../sandbox/startSandboxForApp.ts';
import {
  addCustomCollection,
  type CustomCollection,
  removeCustomCollection,
} from '../portfolioSlice';
import { getRankRating } from './Collection';
import { collectionsApi } from './collections';

const COLLECTIONS = '/manager/proxy/v3/public/portfolio/balance/nft-collections';
const OWN = `0x${'ab'.repeat(20)}`;
const BIRDS = '0x2020000000000000000000000000000000000721';
const NEST = '0x2020000000000000000000000000000000001155';
const LOOSE_BEADS = '0x202000000000000000000000000000000000bead';

const sandbox = provideSandbox();

const account = ALICE.toLowerCase();
/**
 * The address is in lower case here and in `addCustomCollection`, because the custom collections
 * of an account are looked up by exactly this text.
 */
const query = { addresses: [account], chain_config_ids: ['2020', '1'], exclude_unverified: true };

type Own = Omit<CustomCollection, 'sigId' | 'chainConfigId'>;

async function openCollections(own: Own[]) {
  const { store } = await openTestStore();
  for (const collection of own) {
    const sigId = Sig.craft(2020, collection.contractAddress);
    const stored = { ...collection, sigId, chainConfigId: '2020' };
    store.dispatch(addCustomCollection({ account, collection: stored }));
  }
  const { initiate } = collectionsApi.endpoints.collections;
  const read = async () => {
    // `forceRefetch` bypasses the cached result, so a second call really asks the server and the
    // chain again. The tests for faults depend on that.
    const { data } = await store.dispatch(initiate(query, { forceRefetch: true }));
    // Entries from the server may lack `isCustom`, so it is read as `false` to keep the expected
    // rows uniform.
    return data?.items.map(({ name, amount, isCustom = false }) => [name, amount, isCustom]);
  };
  return { store, read };
}

const readCollections = async (own: Own[] = []) => (await openCollections(own)).read();

test("the list merges custom collections with the server's, each only once", async () => {
  // An ERC-20 token can stand in for a collection: it has `balanceOf` and `name`, too.
  const balances = { [ALICE]: '3' };
  const token = { address: OWN, name: 'Own Eggs', symbol: 'EGG', decimals: 0, balances };
  await sandbox.addTokens(2020, [token]);
  // Each record tests another path. The first is known only to the chain. The second and third are
  // on the server's list as well and must not appear twice; besides, `the first` isn't a valid
  // token ID, so that record is skipped before the chain is asked. The last is the address of an
  // account, which has no contract to read.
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

const BEADS = { contractAddress: LOOSE_BEADS, standard: 'erc1155', tokenId: '3' } as const;

test("a custom collection stays listed while its chain doesn't respond", async () => {
  const { read } = await openCollections([BEADS]);
  const listed = await read();
  expect(listed).toContainEqual(['Loose Beads', 3, true]);
  await sandbox.addFault('/chains/2020', { status: 503 });
  // The chain can't be read now, so the entry comes from the previous result, which has to be
  // loaded before the fault is added.
  await expect(read()).resolves.toEqual(listed);
});

test('a custom collection on a slow node appears in the second list', async () => {
  const { read } = await openCollections([BEADS]);
  await sandbox.addFault('/chains/2020', { delayMs: 6000 });
  // Nothing is expected of the first list, since the node answers only after 6 seconds. The test
  // requires the collection in the second.
  await read();
  await expect(read()).resolves.toContainEqual(['Loose Beads', 3, true]);
});

test('a custom collection that is removed during a poll stays removed', async () => {
  const { store, read } = await openCollections([BEADS]);
  await sandbox.addFault(COLLECTIONS, { delayMs: 300, times: 1 });
  // Not awaited: the server's answer is held back for 300 ms, and the removal has to happen before
  // the list is put together. The three entries that remain are the server's own.
  const reading = read();
  store.dispatch(removeCustomCollection({ account, sigId: Sig.craft(2020, LOOSE_BEADS) }));
  await expect(reading).resolves.toHaveLength(3);
});

test.each([
  ['an unknown network', { '/data/items/0/chain_id': 4711 }],
  ['the standard ERC-20', { '/data/items/0/standard': 'erc20' }],
])('a collection with %s is dropped, and the others stay', async (_what, set) => {
  await sandbox.addFault(COLLECTIONS, { set });
  await expect(readCollections()).resolves.toHaveLength(2);
});

// The case of a name doesn't matter, and an ERC-1155 collection without a name still gets a rank
// on chain 2020. `undefined` means no rank, which puts a collection behind all ranked ones.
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
