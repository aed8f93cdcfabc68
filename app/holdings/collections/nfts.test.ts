/*
 * Tests the paged query for the NFTs of one collection, which come from the server or, for
 * collections added by hand, from the contract. A helper prepares a store and follows the pages to
 * the end, so that the tests can compare page sizes and contents. Faults in the server's answers,
 * contracts that behave badly and oversized metadata show what is dropped, cut or reported. The
 * last table checks how single trait values are turned into text.
 */
import { Sig } from 'app/chains/Sig';
import { openTestStore } from 'app/shell/store/testing/openTestStore';
import { CROESUS } from '../../../sandbox/chains/croesus.ts';
import { ALICE, REFUSER } from '../../../sandbox/chains/worldMap.ts';
import { provideSandbox } from '../../../sandbox/startSandboxForApp.ts';
import { addCustomCollection, type CustomCollection } from '../portfolioSlice';
import { handleNftAttr, type NftItem } from './NftItem';
import { type NftPage, nftsApi } from './nfts';

const ODD_BIRDS = '0x2020000000000000000000000000000000000723';
/**
 * The path of the server's list for this one collection, so the faults below leave requests to the
 * chain alone.
 */
const ITEMS = `/manager/proxy/v3/public/2020/portfolio/balance/nft-collections/${ODD_BIRDS}/items`;

// The server doesn't list these collections.
const HIDDEN_NESTS = '0x2020000000000000000000000000000000000724';
const STRAY_CATS = '0x2020000000000000000000000000000000000725';
const LOOSE_BEADS = '0x202000000000000000000000000000000000bead';
const LIAR = '0x2020000000000000000000000000000000000726';

const sandbox = provideSandbox();
const arise = jest.spyOn(Toast, 'arise');

beforeEach(() => void arise.mockClear());

/** All NFTs of an account in one collection, page by page. With `own`, the user has added the collection by hand. */
async function readNfts(
  collection_address: string,
  owner: string,
  own?: Pick<CustomCollection, 'tokenId' | 'standard'>,
): Promise<NftPage[]> {
  const { store } = await openTestStore();
  const account = owner.toLowerCase();
  const sigId = Sig.craft(2020, collection_address);
  const stored = { sigId, chainConfigId: '2020', contractAddress: collection_address };
  // The query alone isn't enough for a custom collection: the record in the store holds the token
  // ID and the standard that the user's entry led to.
  if (own) store.dispatch(addCustomCollection({ account, collection: { ...stored, ...own } }));
  const query = {
    chain_config_id: '2020',
    addresses: [account],
    collection_address,
    is_custom: Boolean(own),
    collection_name: 'As on the list',
  };
  // Calls itself with `forward` until no page is left. The cache entry gathers the pages, so the
  // last answer contains all of them, and only that one is returned. A query that fails has no
  // data and gives an empty list.
  const read = async (direction?: 'forward'): Promise<NftPage[]> => {
    const { initiate } = nftsApi.endpoints.nfts;
    const { data, hasNextPage } = await store.dispatch(initiate(query, { direction }));
    return hasNextPage ? read('forward') : (data?.pages ?? []);
  };
  return read();
}

/**
 * Picks what a user sees of an NFT. The same NFT from two collections or sources can thus be
 * compared although its other fields differ.
 */
const toShown = ({ itemId, totalItems, metadata }: NftItem) => [
  itemId,
  totalItems,
  metadata?.name ?? 'Unknown',
  metadata?.image ?? '',
  metadata?.attributes ?? [],
];

test('NFTs load page by page, and look the same from the server and from the chain', async () => {
  const pages = await readNfts(ODD_BIRDS, CROESUS);
  expect(pages.map(({ items }) => items.length)).toEqual([6, 5]);
  const nfts = pages.flatMap(({ items }) => items);
  // Cuts off everything before `/images/` or `/ipfs/`, so the expectation doesn't depend on the
  // host that serves the image. An NFT without metadata stays `undefined`, while one with a
  // refused image URL has an empty text.
  const images = nfts.map(({ metadata }) =>
    metadata?.image.replace(/^.*(?=\/(images|ipfs)\/)/, ''),
  );
  expect(images.slice(4, 10)).toEqual([
    '/images/odd/huge.png',
    '/images/odd/missing.png',
    // Its URL was a script.
    '',
    '/ipfs/bafybeigdyrzt5sfp7udm7hu76uh7y26nf3/distributed.png',
    '/images/odd/traits.png',
    // Its metadata isn't valid JSON.
    undefined,
  ]);
  // Index 8 is the NFT with `traits.png`, the fifth of the slice that starts at 4. The patterns
  // for the dates leave the last digit of the day and the time open, so the time zone of the
  // machine doesn't matter.
  expect(nfts[8]?.metadata?.attributes.map(({ value }) => value)).toEqual([
    'Loud',
    '3120',
    'Yes',
    'worms, seeds, crumbs',
    expect.stringMatching(/^Nov 1\d, 2023 at \d\d:\d\d$/),
    expect.stringMatching(/^May 0\d, 2026 at \d\d:\d\d$/),
    '7',
    '--',
    '--',
    'A trait without a type',
  ]);

  const [own, ...others] = await readNfts(HIDDEN_NESTS, ALICE, {
    tokenId: '1',
    standard: 'erc721',
  });
  // The same eleven NFTs, this time read from the contract. They fit into one page there, whereas
  // the server splits them into 6 and 5, so the pages are joined before the comparison.
  expect(own?.items.map(toShown)).toEqual(nfts.map(toShown));
  expect(others).toEqual([]);
});

test.each([
  ['with the standard ERC-20', { '/data/items/0/collection_standard': 'erc20' }],
  ['without a collection address', { '/data/items/0/collection_address': null }],
  ['whose ID is a path to another page', { '/data/items/0/item_id': '..' }],
])('an NFT %s is dropped, and the others stay', async (_what, set) => {
  // With `times: 1`, only the first page is altered: it shrinks from 6 to 5, and the second keeps
  // its 5. This also shows that a dropped NFT doesn't stop the paging.
  await sandbox.addFault(ITEMS, { set, times: 1 });
  const pages = await readNfts(ODD_BIRDS, CROESUS);
  expect(pages.map(({ items }) => items.length)).toEqual([5, 5]);
});

test.each([
  ['has no list', { set: { '/data/items': 'none' } }, 'Invalid nfts response'],
  ['has the status 503', { status: 503 }, 'Failed to fetch nfts. Please try again.'],
])('a response that %s shows an error', async (_what, fault, content) => {
  // The fault has no `times`, so it holds for repeated requests as well.
  await sandbox.addFault(ITEMS, fault);
  await expect(readNfts(ODD_BIRDS, CROESUS)).resolves.toEqual([]);
  expect(arise).toHaveBeenCalledWith({ content, intent: 'danger', duration: 5000 });
});

// The numbers are the sizes of the first two pages. Alice's 11 NFTs and the 30 added below make
// 41, hence 30 and 11. An NFT that was sent away leaves an empty page, which isn't an error, while
// a contract that reverts every call yields no page at all and a toast.
test.each([
  ["that lists an owner's NFTs, in pages", HIDDEN_NESTS, 'erc721', '1', [30, 11]],
  ["that can't list them: only the one that the user entered", STRAY_CATS, 'erc721', '22', [1]],
  ['whose known NFT was sent away', STRAY_CATS, 'erc721', '23', [0]],
  ['that claims to belong to everybody', LIAR, 'erc721', '1', [1, 0]],
  ['of ERC-1155 tokens', LOOSE_BEADS, 'erc1155', '3', [1]],
  ['of ERC-1155 tokens of which the account has no copy left', LOOSE_BEADS, 'erc1155', '4', [0]],
  ['that reverts every call', REFUSER, 'erc721', '1', []],
] as const)('NFTs of a custom collection %s', async (_what, address, standard, tokenId, sizes) => {
  // The IDs 100 to 129. They are added in every case, but only the first one reads this
  // collection.
  const ids = Array.from({ length: 30 }, (_, index) => 100 + index);
  await sandbox.addPieces({ chainId: 2020, collection: HIDDEN_NESTS, owner: ALICE, ids });
  const pages = await readNfts(address, ALICE, { tokenId, standard });
  // Cut to two pages, so the expectation says nothing of any that follow.
  expect(pages.map(({ items }) => items.length).slice(0, 2)).toEqual(sizes);
  if (address !== REFUSER) return;
  expect(arise).toHaveBeenCalledWith(
    expect.objectContaining({ content: 'Invalid nfts response', intent: 'danger' }),
  );
});

// ERC-1155 writes a token ID into a metadata URL as 64 hexadecimal digits, so 3 becomes 63 zeros
// and a 3. The description contains a bare percent sign, which isn't a valid escape and would make
// `decodeURIComponent` throw. The name of the collection is the one passed in with the query.
test('metadata can come as a data URL from the contract', async () => {
  const [page] = await readNfts(LOOSE_BEADS, ALICE, { tokenId: '3', standard: 'erc1155' });
  expect(page?.items).toEqual([
    expect.objectContaining({
      totalItems: 3,
      collectionName: 'As on the list',
      metadata: expect.objectContaining({
        name: `Bead #${'3'.padStart(64, '0')}`,
        description: '100% glass',
      }),
    }),
  ]);
});

test('long texts and lists of traits are cut to what a page can show', async () => {
  const long = 'x'.repeat(9000);
  const short = Array.from({ length: 600 }, () => ({ trait_type: 'Wing', value: 'Odd' }));
  // One long trait and 600 short ones make 601, of which 500 may stay. The long one comes first so
  // that it survives the cut and its own texts can be checked: 9000 characters become 500 and an
  // ellipsis.
  const attributes = [{ trait_type: long, value: long }, ...short];
  await sandbox.addFault(ITEMS, {
    set: { '/data/items/0/metadata': { name: long, attributes } },
    times: 1,
  });
  const [page] = await readNfts(ODD_BIRDS, CROESUS);
  const { name, attributes: traits = [] } = page?.items[0]?.metadata ?? {};
  const kept = `${'x'.repeat(500)}…`;
  expect([name, traits.length, traits[0]]).toEqual([kept, 500, { traitType: kept, value: kept }]);
});

test('an NFT whose metadata never ends is shown without it', async () => {
  // Delivers another megabyte whenever the reader asks and never closes. The test can only finish
  // if the code under test stops reading by itself.
  const endless = new ReadableStream({
    pull: controller => controller.enqueue(new Uint8Array(1_000_000)),
  });
  // Kept before the spy is installed; calling `globalThis.fetch` inside the mock would call the
  // mock again, without end.
  const ask = globalThis.fetch;
  const fetch = jest.spyOn(globalThis, 'fetch').mockImplementation(async (input, init) => {
    // Only the metadata of NFT 21 is replaced. Other requests, such as those to the chain, have to
    // go through or there would be no NFT to show.
    const isMetadata = String(input).endsWith('/21');
    return isMetadata ? new Response(endless) : ask(input, init);
  });
  const [page] = await readNfts(STRAY_CATS, ALICE, { tokenId: '21', standard: 'erc721' });
  // Restored before the expectation, so a mismatch there doesn't leave the mock in place for the
  // tests that follow.
  fetch.mockRestore();
  expect(page?.items.map(toShown)).toEqual([['21', 1, 'Unknown', '', []]]);
});

// The type decides how a value is read, and a value that doesn't suit its type becomes two dashes.
// `false` is a proper value for a string and must not be treated as missing. `__proto__` exists on
// every plain object, so a simple lookup by key would find something for it.
test.each([
  ['string', false, 'false'],
  ['boolean', 'maybe', '--'],
  ['boolean', '__proto__', '--'],
  ['array', 'no list', '--'],
  ['date', 'some day', '--'],
  ['boost_percentage', 0, '--'],
])('a trait of type %s and value %s reads %s', (type, value, shown) => {
  expect(handleNftAttr(type, value)).toBe(shown);
});
