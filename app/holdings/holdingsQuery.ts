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
import { type Ask, warnOfChainErrors, warnOfFailure } from './askPortfolio';

const selectNetworkIds = createSelector(
  [selectWorkingChains],
  chains => chains.map(getChainConfigId),
  { memoizeOptions: { resultEqualityCheck: shallowEqual } },
);

/** What is asked about the current account. It stays the same record until an answer would change. */
export const selectHoldingsQuery = createSelector(
  [
    (state: RootState) => state.auth.currentAccount?.address ?? '',
    selectNetworkIds,
    (state: RootState) => state.settings.excludeUnverifiedAssets,
  ],
  (owner, chain_config_ids, exclude_unverified) => ({
    /** The owner's alone. */
    addresses: [owner],
    chain_config_ids,
    exclude_unverified,
  }),
);

export type HoldingsQuery = ReturnType<typeof selectHoldingsQuery> & {
  /** The user asked for it, and is told what fails. */
  refetch?: boolean;
};

/**
 * The name under which a cache keeps an answer: the endpoint, the owner, the networks, and whatever
 * else belongs to the question. Settings that only change the answer's content are no part of it, so
 * that the old list stays on the screen until the new one is there.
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

/** For how long the rest of a list waits for what is slow. */
export interface Patience {
  timeOut: number;
}

/** What a run of a question has at hand. */
export interface QueryRun<Asset> {
  query: HoldingsQuery;
  api: BaseQueryApi;
  ask: Ask;
  /** Names the networks that an answer lacks. */
  warn: (chainErrors: unknown) => void;
  /** What the last run found. */
  last?: EntitySet<Asset>;
  patience: Patience;
}

/**
 * Describes a question about holdings to the cache. It is repeated every half a minute, and a fault that
 * lasts is told once: by the first run since the app started, and by each that the user asked for.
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

  async function run(query: HoldingsQuery, api: BaseQueryApi, ask: Ask) {
    // The cache polls with the last question as it was, the reload's included.
    const mayTell = !hasRun || (query.refetch && api.startReason !== 'poll');
    const warn = (chainErrors: unknown) => mayTell && warnOfChainErrors(chainErrors);
    const readTerms = () => ({
      exclude_unverified: (api.getState() as RootState).settings.excludeUnverifiedAssets,
      // The ids of what is found begin with them.
      nodes: query.chain_config_ids.map(id => getChainConfigById(id)?.rpcUrl).join(),
    });
    try {
      for (;;) {
        const terms = readTerms();
        const { exclude_unverified } = terms;
        const last = readLast(api);
        // The first list comes soon, and the next ones bring what it lacks.
        const patience = { timeOut: last ? 20_000 : 5_000 };
        const asked = { ...query, exclude_unverified };
        const data = await read({ query: asked, api, ask, warn, last, patience });
        // The cache starts no second run beside this one: after a change, this one begins again.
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
    // Whoever comes back to the app or to an account finds the last list until the new one is there.
    keepUnusedDataFor: Number.POSITIVE_INFINITY,
    serializeQueryArgs: ({ endpointName, queryArgs }: CacheKeyParts) =>
      serializeQueryArgs(endpointName, queryArgs.addresses[0] ?? '', queryArgs.chain_config_ids),
    providesTags: (result: EntitySet<Asset> | undefined, error: unknown) =>
      cacher.providesList(tag)(
        result?.ids.map(id => ({ id })),
        error,
      ),
    queryFn(query: HoldingsQuery, api: BaseQueryApi, _options: unknown, ask: Ask) {
      const running = run(query, api, ask);
      // Someone may be looking at an empty list.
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

/** Gives the action that asks anew, and tells the user what fails, unless it is the wallet that asks. */
export const createReload =
  <Answer>({ getRunningQuery, initiate }: Endpoint<Answer>) =>
  ({ refetch = true } = {}) =>
  async (dispatch: AppDispatch, getState: () => RootState) => {
    // What is under way was asked before the reason for the reload, and the cache would make do with it.
    await dispatch(getRunningQuery(selectHoldingsQuery(getState())));
    const query = { ...selectHoldingsQuery(getState()), refetch };
    return dispatch(initiate(query, { subscribe: false, forceRefetch: true }));
  };
