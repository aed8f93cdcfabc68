/*
 * Runs the migration thunk on a test store and checks what becomes of the old portfolio. The
 * fixture goes into the key-value store as nested JSON, the thunk converts it, and the resulting
 * slice is compared. The first test then saves the state and opens a second store on the same
 * device, which plays the next start of the app. The table at the end covers absent and damaged
 * data.
 */
import { DEFAULT_KESTREL_CHAIN_CONFIG } from 'app/chains/defaultChainConfigs';
import { Sig } from 'app/chains/Sig';
import { addChainConfig } from 'app/chains/state/chainConfigsSlice';
import { keyValueStore } from 'app/platform/keyValueStore';
import { openTestStore } from 'app/shell/store/testing/openTestStore';
import { portfolioMigrateAction } from './portfolioMigrateAction';
import { addCustomToken, setIgnoreToken } from './portfolioSlice';

/**
 * Must equal the key that the thunk reads, or each case would look like one without old data.
 */
const OLD_ITEM = 'persist:complex';
const ANNA = `0x${'aa'.repeat(20)}`;
const BEN = `0x${'bb'.repeat(20)}`;
const DOLLAR = '0x2020000000000000000000000000000000000001';
const MEADOW = '0x2020000000000000000000000000000000000002';
/**
 * The capital A shows that the old spelling of an address ends up in lower case.
 */
const BIRDS = '0x20200000000000000000000000000000000007Ab';
const UNKNOWN = '0x4711000000000000000000000000000000000001';

type Entity = [ownerAddress: string, data: unknown];

/** Writes a list in the old version's format. */
const toList = (...entities: Entity[]) =>
  JSON.stringify({
    ids: entities.map((_, index) => `${index}`),
    entities: Object.fromEntries(
      entities.map(([ownerAddress, data], index) => [index, { ownerAddress, data }]),
    ),
  });

const token = { chainConfigId: '2020', decimals: 6, symbol: 'FUSD', name: 'Dollar', logo: 'L' };
/**
 * Its network ID is a number, while the token's is text: the migration accepts both and stores
 * text.
 */
const collection = { chainConfigId: 2020, contractAddress: BIRDS, tokenId: '7' };

/**
 * Old keys name this network by its chain ID, 31337, but a migrated record refers to it by its RPC
 * URL, as the expected collection shows.
 */
const CUSTOM_CHAIN = {
  ...DEFAULT_KESTREL_CHAIN_CONFIG,
  chainId: 31337,
  rpcUrl: 'http://localhost:8545/',
  isCustom: true,
};

/**
 * Anna's address comes in two spellings whose entries must end up in one record. The migration
 * leaves out the key without "#", the owner 'nobody', the data 'damaged' and the ERC20 entry among
 * the collections.
 */
const FORMER = {
  auxTokenList: toList(
    [
      ANNA.toUpperCase().replace('0X', '0x'),
      { [`2020#${DOLLAR}`]: token, [`4711#${UNKNOWN}`]: token },
    ],
    [ANNA, { 'no asset': token, [`2020#${MEADOW}`]: { ...token, decimals: undefined } }],
    ['nobody', { [`2020#${DOLLAR}`]: token }],
    [BEN, 'damaged'],
  ),
  customNFTList: toList([
    BEN,
    {
      [`2020#${BIRDS}`]: { ...collection, tokenType: 'ERC721' },
      [`2020#${DOLLAR}`]: { ...collection, tokenType: 'ERC20' },
      [`31337#${BIRDS}`]: { ...collection, chainConfigId: undefined, tokenType: 'ERC721' },
    },
  ]),
  ignoreList: toList(
    [ANNA, { [`2020#${DOLLAR}`]: true, '2020#NATIVE_TOKEN': true }],
    [ANNA, { [`2020#${MEADOW}`]: true }],
  ),
};

const migrate = async ({ store }: Awaited<ReturnType<typeof openTestStore>>) =>
  store.dispatch(portfolioMigrateAction()).unwrap();

// The thunk leaves the item in place after a migration, so a later test could read it.
beforeEach(() => keyValueStore.remove(OLD_ITEM));

test('the valid part of the old portfolio is migrated, once', async () => {
  await keyValueStore.set(OLD_ITEM, JSON.stringify(FORMER));
  const opened = await openTestStore();
  const { store, device, save } = opened;
  const dollar = Sig.craft(2020, DOLLAR);
  const meadow = Sig.craft(2020, MEADOW);
  const coin = Sig.craft(2020, NativeTokenAddress);
  const birds = Sig.craft(2020, BIRDS.toLowerCase());
  const own = { account: ANNA, sigId: meadow, address: MEADOW, configId: '2020', decimals: '18' };
  store.dispatch(addCustomToken(own));
  // Has to come before the migration, which looks up chain 31337 among the networks in the store.
  store.dispatch(addChainConfig(CUSTOM_CHAIN));

  await expect(migrate(opened)).resolves.toBe(true);
  // One old list fills both records. The native coin was marked true in it but is converted to
  // false.
  const hidden = { [ANNA]: { [dollar]: true, [meadow]: true, [coin]: false } };
  const converted = {
    customTokens: {
      [ANNA]: {
        [dollar]: {
          account: ANNA,
          sigId: dollar,
          address: DOLLAR,
          configId: '2020',
          decimals: '6',
          symbol: 'FUSD',
          name: 'Dollar',
          logoUrl: 'L',
        },
        // The user added this token in the new version, so the old record doesn't replace it.
        [meadow]: own,
      },
    },
    customCollections: {
      [BEN]: {
        [birds]: {
          sigId: birds,
          chainConfigId: '2020',
          contractAddress: BIRDS.toLowerCase(),
          tokenId: '7',
          standard: 'erc721',
        },
        [Sig.craftOn(CUSTOM_CHAIN, BIRDS.toLowerCase())]: { chainConfigId: CUSTOM_CHAIN.rpcUrl },
      },
    },
    ignoreTokens: hidden,
    ignoreCollections: hidden,
    complexMigrated: true,
  };
  expect(store.getState().portfolio).toMatchObject(converted);
  // The old data must stay until the new state is saved: a crash could still lose it.
  await expect(keyValueStore.get(OLD_ITEM)).resolves.toBeDefined();

  await save();
  const next = await openTestStore(device);
  // Without `nextState` this shows the token again. A second migration would hide it once more,
  // which the last check rules out.
  next.store.dispatch(setIgnoreToken({ account: ANNA, sigId: dollar }));
  await expect(migrate(next)).resolves.toBeUndefined();
  await expect(keyValueStore.get(OLD_ITEM)).resolves.toBeUndefined();
  expect(next.store.getState().portfolio.ignoreTokens[ANNA]).not.toHaveProperty([dollar]);
});

// A damaged outer JSON stops the migration, while a damaged inner list costs only that list.
test.each([
  ['nothing if there is no old data', undefined, false],
  ['nothing if the old data is not JSON', '{', false],
  ['old data with only hidden assets', JSON.stringify({ ignoreList: FORMER.ignoreList }), true],
  [
    'the intact lists of old data with a damaged list',
    JSON.stringify({ ...FORMER, auxTokenList: '{"ids":3}' }),
    true,
  ],
])('migrates %s', async (_what, stored, isDone) => {
  if (stored !== undefined) await keyValueStore.set(OLD_ITEM, stored);
  const opened = await openTestStore();
  await expect(migrate(opened)).resolves.toBe(isDone);
  const { complexMigrated, ignoreTokens } = opened.store.getState().portfolio;
  // After a failure the flag stays false, so a later start can try again.
  expect(complexMigrated).toBe(isDone);
  expect(Object.keys(ignoreTokens)).toEqual(isDone ? [ANNA] : []);
});
