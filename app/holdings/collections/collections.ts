import { concatErrorCache } from 'app/core/api/cacheTags';
import { type EntitySet, transformEntitySet } from 'app/core/api/entitySet';
import { optionalList } from 'app/core/api/fields';
import { toQueryError } from 'app/core/api/toQueryError';
import { walletManagerApi } from 'app/core/api/walletManagerApi';
import type { RootState } from 'app/shell/store/store';
import { z } from 'zod';
import type { HoldingsQuery } from '../holdingsQuery';
import {
  createFirstRun,
  PROXY,
  serializeQueryArgs,
  toServerChainIds,
  warnOfChainErrors,
  warnOfFailure,
} from '../portfolioQuery';
import { $collection, type Collection } from './Collection';
import { readCustomCollections } from './readCustomCollections';

const $answer = z.object({
  data: z.object({ items: z.array(z.unknown()) }),
  chain_errors: optionalList(z.unknown()),
});

const firstRun = createFirstRun();

export const collectionsApi = walletManagerApi.injectEndpoints({
  endpoints: build => ({
    /** The collections of which the account holds something on the networks. */
    collections: build.query<EntitySet<Collection>, HoldingsQuery>({
      serializeQueryArgs: ({ endpointName, queryArgs: { addresses, chain_config_ids } }) =>
        serializeQueryArgs(endpointName, addresses[0] ?? '', chain_config_ids),
      providesTags: (result, error) =>
        result
          ? [
              { type: 'Collections', id: 'LIST' },
              ...result.ids.map(id => ({ type: 'Collections' as const, id })),
            ]
          : concatErrorCache([{ type: 'Collections', id: 'LIST' }], error),
      queryFn: async ({ refetch, chain_config_ids, ...question }, { getState }, _options, ask) => {
        const mayTell = firstRun.mayTell(refetch);
        const owner = question.addresses[0] ?? '';
        const { customCollections } = (getState() as RootState).portfolio;
        const chain_ids = toServerChainIds(chain_config_ids);
        try {
          const [custom, answer] = await Promise.all([
            readCustomCollections(
              owner,
              chain_config_ids,
              Object.values(customCollections[owner] ?? {}),
            ),
            chain_ids.length > 0
              ? ask({
                  url: `${PROXY}/public/portfolio/balance/nft-collections`,
                  method: 'POST',
                  body: { ...question, chain_ids },
                })
              : undefined,
          ]);
          if (answer?.error) throw answer.error;
          const { data, chain_errors } = answer
            ? $answer.parse(answer.data)
            : { data: { items: [] }, chain_errors: [] };
          if (mayTell) warnOfChainErrors(chain_errors);
          return { data: toCollections([...data.items, ...custom]) };
        } catch (error) {
          Log.error('Error fetching collections', error);
          if (mayTell) warnOfFailure('Failed to fetch collections. Please try again.');
          return { error: toQueryError(error) };
        } finally {
          firstRun.end();
        }
      },
    }),
  }),
});

export const { useCollectionsQuery } = collectionsApi;

/** Of a collection that comes twice, the server's record counts, which is the first. */
function toCollections(items: unknown[]): EntitySet<Collection> {
  const { items: read } = transformEntitySet($collection, items, {
    selectId: ({ sigId }) => sigId,
    errorAlias: raw =>
      `Collection ${(raw as { name?: string } | null)?.name ?? 'Unknown Collection'}`,
  });
  const bySigId = new Map(read.toReversed().map(collection => [collection.sigId, collection]));
  const single = read.filter(collection => bySigId.get(collection.sigId) === collection);
  const rank = ({ rankRating = Number.POSITIVE_INFINITY }: Collection) => rankRating;
  single.sort((a, b) =>
    rank(a) === rank(b) ? (b.amount ?? 0) - (a.amount ?? 0) : rank(a) - rank(b),
  );
  return {
    ids: single.map(({ sigId }) => sigId),
    items: single,
    entities: Object.fromEntries(single.map(collection => [collection.sigId, collection])),
  };
}
