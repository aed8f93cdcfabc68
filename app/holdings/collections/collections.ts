/*
 * Defines the query for the list of an account's collections. It asks the server and the chains at
 * the same time, the latter for collections that the user added by hand, and merges both answers
 * into one sorted set. Where a source fails, entries of the previous result fill the gap. Custom
 * entries are checked against the store once more at the end, because it can change while the
 * requests run.
 */
import { type EntitySet, transformEntitySet } from 'app/core/api/entitySet';
import { walletManagerApi } from 'app/core/api/walletManagerApi';
import appLabels from 'app/design-system/labels/appLabels';
import type { RootState } from 'app/shell/store/store';
import { fetchPortfolio, findLastKnown } from '../fetchPortfolio';
import { createReload, describeQuery, type HoldingsQuery, type QueryRun } from '../holdingsQuery';
import { toSortedSet } from '../toSortedSet';
import { $collection, type Collection } from './Collection';
import { listCustomCollections } from './listCustomCollections';
import { readCustomCollections } from './readCustomCollections';

export const collectionsApi = walletManagerApi.injectEndpoints({
  endpoints: build => ({
    /** The collections of which the account holds NFTs on the given networks. */
    collections: build.query<EntitySet<Collection>, HoldingsQuery>(
      describeQuery('Collections', appLabels.holdingsErrors.collections, readCollections),
    ),
  }),
});

export const { useCollectionsQuery } = collectionsApi;

export const reloadCollections = createReload(collectionsApi.endpoints.collections);

async function readCollections(run: QueryRun<Collection>) {
  const { query, api, baseQuery, warn, last, patienceMs } = run;
  const [owner = ''] = query.addresses;
  // A function rather than a value, since it is called twice: before the requests to know what to
  // read, and after them to see what is still stored.
  const listCustom = () => listCustomCollections(api.getState() as RootState, owner);
  const [served, custom] = await Promise.all([
    fetchPortfolio(baseQuery, 'balance/nft-collections', query),
    readCustomCollections(owner, query.chain_config_ids, listCustom(), patienceMs),
  ]);
  warn(served.chainErrors);
  // A collection from both sources has the same `sigId`, which is what makes the two entries
  // recognisable as one.
  const { items } = transformEntitySet($collection, [...served.items, ...custom.items], {
    selectId: ({ sigId }) => sigId,
    errorAlias: raw =>
      `Collection ${(raw as { name?: string } | null)?.name ?? 'Unknown Collection'}`,
  });
  // Collections that can't be read now keep their last data.
  const unread = custom.unreadIds.flatMap(sigId => last?.entities[sigId] ?? []);
  // Read the list again: the user may have removed a collection during the request.
  const customIds = new Set(listCustom().map(({ sigId }) => sigId));
  const known = [...items, ...findLastKnown(last, served.chainErrors), ...unread];
  // The filter also covers entries from the last result, through which a removed collection could
  // otherwise return. The ranks sort in descending order, hence the minus sign: a rating of 1
  // becomes -1 and precedes -4, while a missing rating becomes minus infinity and comes last.
  // Among equal ratings, an amount of 4 precedes 3.
  return toSortedSet(
    known.filter(({ isCustom, sigId }) => !isCustom || customIds.has(sigId)),
    toRanks,
  );
}

/** The lowest rating first, then the largest holding. */
const toRanks = ({ rankRating = Number.POSITIVE_INFINITY, amount = 0 }: Collection) => [
  -rankRating,
  amount,
];
