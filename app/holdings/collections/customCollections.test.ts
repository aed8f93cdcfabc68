/*
 * Tests how collections are added and removed by hand, with real contract calls to a sandbox
 * chain. A helper signs in an account and offers functions to add a collection and to read the
 * stored records. The tests check the result of each thunk, what is stored afterwards and, for
 * refusals, the toast. Further cases start from records that are hidden, damaged or out of date.
 */
import { Sig } from 'app/chains/Sig';
import appLabels, { commonLabel } from 'app/design-system/labels/appLabels';
import { openTestStore } from 'app/shell/store/testing/openTestStore';
import { setCurrentAccount } from 'app/wallets/state/authSlice';
import { getAddress } from 'ethers';
import { ALICE, REFUSER } from '../../../sandbox/chains/worldMap.ts';
import { provideSandbox } from '../../../sandbox/startSandboxForApp.ts';
import { selectHoldingsQuery } from '../holdingsQuery';
import {
  addCustomCollection,
  type CustomCollection,
  removeCustomCollection as removeStored,
  setIgnoreCollection,
} from '../portfolioSlice';
import { collectionsApi } from './collections';
import { importCustomCollection, removeCustomCollection } from './customCollections';

// The server doesn't list these collections.
const STRAY_CATS = '0x2020000000000000000000000000000000000725';
const LOOSE_BEADS = '0x202000000000000000000000000000000000bead';
const FALCON_DOLLAR = '0x2020000000000000000000000000000000000001';

const sandbox = provideSandbox();
const arise = jest.spyOn(Toast, 'arise');

// The spy is shared by all tests, so calls from an earlier one would satisfy a later expectation.
// `void` drops the mock that `mockClear` returns, as Jest expects a hook to return a promise or
// nothing.
beforeEach(() => void arise.mockClear());

async function openPortfolio() {
  const { store } = await openTestStore();
  const account = ALICE.toLowerCase();
  const place = { index: 0, type: 'seed_phrase', walletId: 'w', hdPath: '', nickname: '' } as const;
  // The thunks take no account as an argument but act for the current one, so it must be set
  // before anything is added.
  store.dispatch(setCurrentAccount({ address: account, ...place }));
  return {
    store,
    account,
    // Reads the raw records instead of calling `listCustomCollections`, which would leave out
    // damaged ones. A record that wrongly stayed behind would therefore show up here.
    readStored: () => Object.values(store.getState().portfolio.customCollections[account] ?? {}),
    add: (contractAddress: string, tokenId: string) =>
      store
        .dispatch(importCustomCollection({ chainConfigId: '2020', contractAddress, tokenId }))
        .unwrap(),
  };
}

const { duplicated, ownership, standard } = appLabels.addCustomNFTs.generalErrors;

// The expected text tells the causes apart. `ownership` means that the contract was understood but
// the account doesn't hold the NFT, and `standard` that the address answers like neither kind of
// NFT contract. The largest `uint256` is 2^256 - 1, so the last ID is too large by one; its read
// fails with an error and gets the general text.
test.each([
  ['an NFT of another account', STRAY_CATS, '23', ownership],
  ["an NFT that doesn't exist", STRAY_CATS, '4711', ownership],
  ['an ERC-1155 token of which the account has no copy', LOOSE_BEADS, '4', ownership],
  ['an ERC-20 token', FALCON_DOLLAR, '1', standard],
  ['a contract that reverts every call', REFUSER, '1', standard],
  ['an address without a contract', ALICE, '1', standard],
  ['a token ID above the largest uint256', STRAY_CATS, `${2n ** 256n}`, commonLabel.tryAgainLater],
])('adding a collection by %s fails with a warning', async (_what, address, tokenId, content) => {
  const { add, readStored } = await openPortfolio();
  await expect(add(address, tokenId)).resolves.toBe(false);
  expect(arise).toHaveBeenCalledWith(expect.objectContaining({ content, intent: 'warning' }));
  expect(readStored()).toEqual([]);
});

test('a contract that supports both standards is added with the one under which the account holds the NFT', async () => {
  const both = `0x${'b0'.repeat(20)}`;
  // Returns 1 for every call: the contract supports both standards, another address owns the ERC-721 token, and the
  // account holds one ERC-1155 copy.
  await sandbox.rpc(2020, 'anvil_setCode', both, '0x600160005260206000f3');
  const { add, readStored } = await openPortfolio();
  await expect(add(both, '1')).resolves.toBe(true);
  expect(readStored()).toMatchObject([{ standard: 'erc1155' }]);
});

test("nothing is added while the network doesn't respond, and a toast says so", async () => {
  // The fault covers only the chain's RPC path. A network failure must not be reported as an
  // unsupported contract, so the general text is expected rather than `standard`.
  await sandbox.addFault('/chains/2020/rpc', { status: 503 });
  const { add, readStored } = await openPortfolio();
  await expect(add(STRAY_CATS, '21')).resolves.toBe(false);
  expect(arise).toHaveBeenCalledWith(
    expect.objectContaining({ content: commonLabel.tryAgainLater }),
  );
  expect(readStored()).toEqual([]);
});

test('a custom collection is listed once and no longer hidden, until it is removed', async () => {
  const { store, account, add, readStored } = await openPortfolio();
  await add(LOOSE_BEADS, '3');
  const [{ sigId } = { sigId: '' }] = readStored();
  store.dispatch(removeCustomCollection(sigId));
  // Hides the collection, so that the next import has a mark to clear.
  store.dispatch(setIgnoreCollection({ account, sigId, nextState: true }));

  // `getAddress` returns the checksum spelling with capital letters. It must lead to the same
  // `sigId` as the lower-case spelling, or the next call wouldn't be recognised as a duplicate.
  await expect(add(getAddress(LOOSE_BEADS), '3')).resolves.toBe(true);
  expect(store.getState().portfolio.ignoreCollections[account]).toEqual({});
  await expect(add(LOOSE_BEADS, '3')).resolves.toBe(false);
  expect(arise).toHaveBeenCalledWith(
    expect.objectContaining({ content: duplicated, duration: 3000 }),
  );
  expect(readStored()).toEqual([
    {
      sigId,
      tokenId: '3',
      chainConfigId: '2020',
      contractAddress: LOOSE_BEADS,
      standard: 'erc1155',
    },
  ]);

  // The thunk for removal builds its query with the same selector. Both must agree, since the
  // cached list is found by its arguments.
  const query = selectHoldingsQuery(store.getState());
  const read = () => collectionsApi.endpoints.collections.select(query)(store.getState()).data;
  await store.dispatch(collectionsApi.endpoints.collections.initiate(query));
  expect(read()?.entities[sigId]).toMatchObject({ name: 'Loose Beads', isCustom: true, amount: 3 });
  // No request follows this call. The next line reads the cache, so it passes only if the thunk
  // has taken the entry out of the cached list itself.
  await store.dispatch(removeCustomCollection(sigId));
  expect(read()?.ids).not.toContain(sigId);
  expect(readStored()).toEqual([]);
});

test('a new custom collection replaces a damaged record', async () => {
  const { store, account, add, readStored } = await openPortfolio();
  // The record lacks a standard and a chain config, so `listCustomCollections` skips it, yet it
  // occupies the key under which the new record belongs.
  const damaged = { sigId: Sig.craft(2020, LOOSE_BEADS), tokenId: 'the first' } as CustomCollection;
  store.dispatch(addCustomCollection({ account, collection: damaged }));
  await expect(add(LOOSE_BEADS, '3')).resolves.toBe(true);
  expect(readStored()).toMatchObject([{ tokenId: '3', standard: 'erc1155' }]);
});

// The two IDs are first one that Alice holds and then one that she doesn't. Both standards are
// covered because ownership is read differently: an ERC-721 token has one owner, whereas ERC-1155
// has a balance for each account.
test.each([
  ['of ERC-1155 tokens', LOOSE_BEADS, '3', '4'],
  ['of ERC-721 tokens', STRAY_CATS, '21', '23'],
])(
  'adding another NFT restores a collection %s whose known NFT was sold',
  async (_what, ...ids) => {
    const [address, held, sold] = ids;
    const { store, account, add, readStored } = await openPortfolio();
    await add(address, held);
    const [collection] = readStored();
    if (!collection) throw new Error('Nothing was added');
    const { sigId } = collection;
    // As if the stored NFT had been sold since.
    store.dispatch(removeStored({ account, sigId }));
    store.dispatch(addCustomCollection({ account, collection: { ...collection, tokenId: sold } }));
    // The stored ID is no longer held, so this isn't refused as a duplicate although the `sigId`
    // is the same. Afterwards there must be one record, with the new ID.
    await expect(add(address, held)).resolves.toBe(true);
    expect(readStored()).toMatchObject([{ sigId, tokenId: held }]);
  },
);
