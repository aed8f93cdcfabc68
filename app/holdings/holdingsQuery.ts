import { createSelector } from '@reduxjs/toolkit';
import type {
  ApiEndpointQuery,
  BaseQueryApi,
  EndpointDefinitions,
  QueryDefinition,
} from '@reduxjs/toolkit/query';
import { getChainConfigId } from 'app/chains/rules/chainConfigId';
import { getChainConfigById } from 'app/chains/state/readChains';
import { selectWorkingChains } from 'app/chains/state/selectChains';
import { cacher } from 'app/core/api/cacheTags';
import type { EntitySet } from 'app/core/api/entitySet';
import { toQueryError } from 'app/core/api/toQueryError';
import type { dynamicBaseQuery, WalletManagerApiTag } from 'app/core/api/walletManagerApi';
import { comesFirst } from 'app/design-system/time/waiting';
import type { AppDispatch, RootState } from 'app/shell/store/store';
import { shallowEqual } from 'react-redux';
import { type BaseQuery, warnOfChainErrors, warnOfFailure } from './fetchPortfolio';

const selectNetworkIds = createSelector(
  [selectWorkingChains],
  chains => chains.map(getChainConfigId),
  { memoizeOptions: { resultEqualityCheck: shallowEqual } },
);

/** The query for the current account's holdings. The object stays the same until one of its values changes. */
export const selectHoldingsQuery = createSelector(
  [
    (state: RootState) => state.auth.currentAccount?.address ?? '',
    selectNetworkIds,
    (state: RootState) => state.settings.excludeUnverifiedAssets,
  ],
  (owner, chain_config_ids, exclude_unverified) => ({
    /** A list with one address, the owner's. */
    addresses: [owner],
    chain_config_ids,
    exclude_unverified,
  }),
);

export type HoldingsQuery = ReturnType<typeof selectHoldingsQuery> & {
  /** The user asked for this request, so a failure is shown. */
  refetch?: boolean;
};

/**
 * The cache key of a query. It consists of the endpoint, the owner, the networks and any further arguments. Settings
 * that only filter the result aren't part of the key, so the old list stays on the screen until the new one arrives.
 */
export function serializeQueryArgs(
  endpoint: string,
  owner: string,
  chainConfigIds: string | string[],
  ...further: (string | number | undefined)[]
): string {
  const networks = [chainConfigIds].flat().map(id => {
    const config = getChainConfigById(id);
    if (!config) return id;
    return config.isCustom ? config.rpcUrl : String(config.chainId);
  });
  const parts = [
    endpoint,
    owner,
    networks.filter(Boolean).join('|'),
    further.filter(Boolean).join('|'),
  ];
  return parts.filter(Boolean).join('$');
}

/** The arguments of the function that `describeQuery` takes to read the holdings. */
export interface QueryRun<Asset> {
  query: HoldingsQuery;
  api: BaseQueryApi;
  baseQuery: BaseQuery;
  /** Shows a toast that names the networks missing from a response. */
  warn: (chainErrors: unknown) => void;
  /** The result of the last run. */
  last?: EntitySet<Asset>;
  /** How long a list waits for its slow parts. */
  patienceMs: number;
}

/**
 * The options of an RTK Query endpoint for holdings. The query runs every half a minute, so a lasting failure isn't
 * shown each time: only by the first run since the app started, and by runs that the user asked for. The exception is a
 * failed request for prices, which `fetchFiatTokens` always shows.
 */
export function describeQuery<Asset>(
  tag: WalletManagerApiTag,
  failure: string,
  read: (run: QueryRun<Asset>) => Promise<EntitySet<Asset>>,
) {
  let hasRun = false;

  const readLast = ({ getState, queryCacheKey = '' }: BaseQueryApi) =>
    (getState() as RootState).walletManagerApi.queries[queryCacheKey]?.data as
      | EntitySet<Asset>
      | undefined;

  async function run(query: HoldingsQuery, api: BaseQueryApi, baseQuery: BaseQuery) {
    // The cache polls with the arguments of the last request. After a reload, these include `refetch: true`.
    const mayTell = !hasRun || (query.refetch && api.startReason !== 'poll');
    const warn = (chainErrors: unknown) => mayTell && warnOfChainErrors(chainErrors);
    const readTerms = () => ({
      exclude_unverified: (api.getState() as RootState).settings.excludeUnverifiedAssets,
      // The IDs of assets start with these URLs. If a URL changes, the assets must be read again.
      nodes: query.chain_config_ids.map(id => getChainConfigById(id)?.rpcUrl).join(),
    });
    try {
      for (;;) {
        const terms = readTerms();
        const { exclude_unverified } = terms;
        const last = readLast(api);
        // The first list should appear soon. The next ones add what it lacks.
        const patienceMs = last ? 20_000 : 5_000;
        const asked = { ...query, exclude_unverified };
        const data = await read({ query: asked, api, baseQuery, warn, last, patienceMs });
        // The cache starts no second run with the same key. So this run starts again if the setting or a URL has
        // changed meanwhile.
        if (shallowEqual(readTerms(), terms)) return { data };
      }
    } catch (error) {
      Log.error(failure, error);
      if (mayTell) warnOfFailure(failure);
      return { error: toQueryError(error) };
    } finally {
      hasRun = true;
    }
  }

  return {
    // A user who returns to an account sees its last list until the new one arrives.
    keepUnusedDataFor: Number.POSITIVE_INFINITY,
    serializeQueryArgs: ({ endpointName, queryArgs }: CacheKeyParts) =>
      serializeQueryArgs(endpointName, queryArgs.addresses[0] ?? '', queryArgs.chain_config_ids),
    providesTags: (result: EntitySet<Asset> | undefined, error: unknown) =>
      cacher.providesList(tag)(
        result?.ids.map(id => ({ id })),
        error,
      ),
    queryFn(query: HoldingsQuery, api: BaseQueryApi, _options: unknown, baseQuery: BaseQuery) {
      const running = run(query, api, baseQuery);
      // The user may be looking at an empty list, so less urgent work has to wait.
      if (!readLast(api)) comesFirst(running);
      return running;
    },
  };
}

interface CacheKeyParts {
  endpointName: string;
  queryArgs: HoldingsQuery;
}

type Endpoint<Answer> = Pick<
  ApiEndpointQuery<
    QueryDefinition<HoldingsQuery, typeof dynamicBaseQuery, WalletManagerApiTag, Answer>,
    EndpointDefinitions
  >,
  'initiate' | 'getRunningQuery'
>;

/** Creates a thunk that refetches. It shows failures, unless `refetch` is false. */
export const createReload =
  <Answer>({ getRunningQuery, initiate }: Endpoint<Answer>) =>
  ({ refetch = true } = {}) =>
  async (dispatch: AppDispatch, getState: () => RootState) => {
    // Wait for a request in progress: it may be older than the reason for this reload, and the cache would reuse it.
    await dispatch(getRunningQuery(selectHoldingsQuery(getState())));
    const query = { ...selectHoldingsQuery(getState()), refetch };
    return dispatch(initiate(query, { subscribe: false, forceRefetch: true }));
  };
