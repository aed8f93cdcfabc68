import { getChainConfigById } from 'app/chains/state/readChains';
import { type EntitySet, transformEntitySet } from 'app/core/api/entitySet';
import { optional } from 'app/core/api/fields';
import { path } from 'app/core/api/path';
import { createWalletApiBuilder, walletManagerApi } from 'app/core/api/walletManagerApi';
import type { RootState } from 'app/shell/store/store';
import { z } from 'zod';
import { holdsNonce } from '../sending/nonces';
import { $activity, type ActivityRecord } from './ActivityRecord';
import {
  getAccountLocalActivity,
  isPending,
  type LocalActivity,
  removeLocalActivities,
} from './localActivitiesSlice';
import { renewHoldings } from './renewHoldings';

interface AccountList {
  /** Exactly one account. */
  addresses: string[];
  /** Exactly one chain. */
  chain_ids: number[];
  limit_per_chain?: number;
}

interface TokenList {
  chain_id: number;
  token_address: string;
  addresses: string[];
  limit?: number;
}

/** The newest activity comes first. The last page has no cursor. */
export type ActivityPage = EntitySet<ActivityRecord> & { cursor?: string };

const $answer = z.object({
  data: z.object({
    items: z.unknown(),
    paging: optional(z.object({ cursor: optional(z.string()) })),
  }),
});

function readPage(answer: unknown): ActivityPage {
  const { items, paging } = $answer.parse(answer).data;
  const set = transformEntitySet($activity, items ?? [], { selectId: ({ sigId }) => sigId });
  return { ...set, cursor: paging?.cursor };
}

const infiniteQueryOptions = {
  initialPageParam: undefined,
  getNextPageParam: ({ cursor }: ActivityPage) => cursor || undefined,
};

/** Whether the user has removed the custom network of a transaction. Then this device can't learn its outcome. */
const hasLostNetwork = ({ customNetworkId }: LocalActivity): boolean =>
  customNetworkId !== undefined && !getChainConfigById(customNetworkId);

export const activitiesApi = walletManagerApi.injectEndpoints({
  endpoints: () => ({
    /** The activities of an account on a chain, as listed by the server. */
    activities: createWalletApiBuilder.infiniteQuery<ActivityPage, AccountList, string | undefined>(
      {
        infiniteQueryOptions,
        serializeQueryArgs: ({ endpointName, queryArgs: { addresses, chain_ids } }) =>
          [endpointName, addresses[0], chain_ids[0]].join('_'),
        query: ({ queryArg, pageParam: cursor }) => ({
          url: '/proxy/v3/public/activities',
          method: 'POST',
          body: { ...queryArg, cursor },
        }),
        transformResponse: readPage,
        /**
         * Removes this device's records of transactions that the server lists. The record of a pending or just mined
         * transaction stays: if a node lags and suggests its nonce again, the record shows that the nonce is used.
         */
        onQueryStarted: async ({ addresses: [account = ''] }, api) => {
          const answer = await api.queryFulfilled.catch(() => undefined);
          const { items } = (api.getState() as RootState).localActivities;
          const local = getAccountLocalActivity(items, account)?.data ?? {};
          const listed =
            answer?.data.pages.flatMap(({ ids }) => ids.flatMap(id => local[id] ?? [])) ?? [];
          // The server lists only mined transactions. If this device has one of them as pending, it hasn't reloaded the
          // balances yet.
          if (listed.some(isPending)) renewHoldings();
          const sigIds = listed
            .filter(sent => !holdsNonce(sent) || hasLostNetwork(sent))
            .map(({ sigId }) => sigId);
          if (sigIds.length === 0) return;
          api.dispatch(removeLocalActivities({ account, sigIds }));
          // An open token page has shown these transactions from the removed records. Without a refetch, they would
          // disappear from it.
          api.dispatch(walletManagerApi.util.invalidateTags(['FungibleActivities']));
        },
      },
    ),

    /** An account's transfers of one token. */
    fungibleActivities: createWalletApiBuilder.infiniteQuery<
      ActivityPage,
      TokenList,
      string | undefined
    >({
      infiniteQueryOptions,
      providesTags: ['FungibleActivities'],
      serializeQueryArgs: ({ endpointName, queryArgs }) =>
        [endpointName, queryArgs.addresses[0], queryArgs.chain_id, queryArgs.token_address].join(
          '_',
        ),
      query: ({ queryArg: { chain_id, token_address, ...list }, pageParam: cursor }) => ({
        url: path`/proxy/v3/public/${chain_id}/transfers/fungible/${token_address}`,
        method: 'POST',
        body: { ...list, cursor },
      }),
      transformResponse: readPage,
    }),
  }),
});

export const { useActivitiesInfiniteQuery, useFungibleActivitiesInfiniteQuery } = activitiesApi;
