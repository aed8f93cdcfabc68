/*
 * Feeds lists of actions to the reducer and compares the resulting states, without a store. The
 * tests share one history in which two accounts hold the same records, so that a change to one can
 * be told from a change to both.
 */
import { accountsForgotten, walletReset } from 'app/core/store/walletEvents';
import {
  addCustomCollection,
  batchCustomTokens,
  type CustomToken,
  portfolioMigration,
  portfolioReducer,
  setIgnoreCollection,
  setIgnoreToken,
  updateTokenColor,
} from './portfolioSlice';

/**
 * The undefined start makes the reducer use its initial state.
 */
const reduce = (actions: Parameters<typeof portfolioReducer>[1][]) =>
  actions.reduce<ReturnType<typeof portfolioReducer> | undefined>(portfolioReducer, undefined);

const token = (sigId: string, symbol = sigId) => ({ sigId, symbol }) as CustomToken;
const collection = { sigId: 'c', chainConfigId: '1' } as Parameters<
  typeof addCustomCollection
>[0]['collection'];

const kept = [
  ...['alice', 'bob'].flatMap(account => [
    batchCustomTokens({ account, batch: [token('a'), token('b', 'old'), token('b')] }),
    addCustomCollection({ account, collection }),
    setIgnoreToken({ account, sigId: 'a', nextState: true }),
    setIgnoreCollection({ account, sigId: 'c', nextState: true }),
  ]),
  updateTokenColor({ chainId: 1, address: '0x1', color: '#fff' }),
];

test('new records are appended and never replace older ones', () => {
  // The known `a` keeps its old record and `c` is added. Within the first batch, the later `b` had
  // already replaced 'old'.
  const batch = [token('c'), token('a', 'new')];
  const { customTokens } = reduce([...kept, batchCustomTokens({ account: 'bob', batch })]) ?? {};
  expect(Object.values(customTokens?.bob ?? {})).toEqual([token('a'), token('b'), token('c')]);
});

test('removing an account deletes its data, except for its hidden collections', () => {
  const before = reduce(kept);
  const after = reduce([...kept, accountsForgotten(['alice'])]);
  expect(after).toEqual({
    ...before,
    customTokens: { bob: before?.customTokens.bob },
    customCollections: { bob: before?.customCollections.bob },
    ignoreTokens: { bob: before?.ignoreTokens.bob },
  });
});

test('old data is migrated only once, even after a reset', () => {
  const empty = { customTokens: {}, customCollections: {}, ignoreCollections: {} };
  const migrate = (flag: boolean) =>
    portfolioMigration({ ...empty, ignoreTokens: { bob: { a: flag } }, complexMigrated: true });
  // The payload replaces the whole record, so Alice's hidden token from before is gone.
  expect(reduce([...kept, migrate(true)])?.ignoreTokens).toEqual({ bob: { a: true } });
  // The reset keeps the flag, so the second migration is ignored and the rest of the state is the
  // initial one.
  const reset = reduce([...kept, migrate(true), walletReset(), migrate(false)]);
  expect(reset).toEqual({ ...reduce([{ type: 'first start' }]), complexMigrated: true });
});
