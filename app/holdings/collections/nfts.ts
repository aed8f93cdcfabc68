/*
 * Serves the NFTs of one collection as an infinite query, six per page. A page comes from the
 * server or, for a collection that the user added by hand, from its chain. Both sources return raw
 * items and a cursor, which `readPage` turns into one entity set. The cursor goes back unchanged
 * to the source that issued it when the next page is asked for. Errors of both sources end in
 * `queryFn`, which logs them, shows a toast and stores them as the query's error.
 */
import { Sig } from 'app/chains/Sig';
import { getChainConfigById } from 'app/chains/state/readChains';
import { type EntitySet, transformEntitySet } from 'app/core/api/entitySet';
import { optional } from 'app/core/api/fields';
import { path } from 'app/core/api/path';
import { toQueryError } from 'app/core/api/toQueryError';
import { createWalletApiBuilder, walletManagerApi } from 'app/core/api/walletManagerApi';
import { ExplainedError } from 'app/core/toast/toasts';
import appLabels from 'app/design-system/labels/appLabels';
import type { RootState } from 'app/shell/store/store';
import { z } from 'zod';
import { type BaseQuery, PROXY, warnOfChainErrors, warnOfFailure } from '../fetchPortfolio';
import { serializeQueryArgs } from '../holdingsQuery';
import { listCustomCollections } from './listCustomCollections';
import { $nftItem, type NftItem } from './NftItem';
import { readCustomNfts } from './readCustomNfts';

export const NFT_PAGE_SIZE = 6;
const label = appLabels.holdingsErrors;

interface NftsQuery {
  chain_config_id: string;
  collection_address: string;
  /** A list with one address, the owner's. */
  addresses: string[];
  /** The user added the collection by hand: the server doesn't know it. */
  is_custom?: boolean;
  /** Only set for a custom collection. */
  collection_name?: string;
}

/** A page without a cursor is the last one. */
export type NftPage = EntitySet<NftItem> & { cursor?: string };

/**
 * The items stay unchecked here. `readPage` hands them to `transformEntitySet` together with their
 * schema.
 */
const $answer = z.object({
  data: z.object({
    items: z.array(z.unknown()),
    paging: optional(z.object({ cursor: optional(z.string()) })),
  }),
  chain_errors: z.unknown().optional(),
});

export const nftsApi = walletManagerApi.injectEndpoints({
  endpoints: () => ({
    /** The NFTs of one collection that an account holds. */
    nfts: createWalletApiBuilder.infiniteQuery<NftPage, NftsQuery, string | undefined>({
      infiniteQueryOptions: {
        initialPageParam: undefined,
        // An empty cursor ends the list like a missing one, because `undefined` means that there
        // is no next page.
        getNextPageParam: ({ cursor }) => cursor || undefined,
      },
      // The cache key leaves out `is_custom` and `collection_name`, so queries that differ only in
      // these share their pages.
      serializeQueryArgs: ({ endpointName, queryArgs }) =>
        serializeQueryArgs(
          endpointName,
          queryArgs.addresses[0] ?? '',
          queryArgs.chain_config_id,
          queryArgs.collection_address,
        ),
      async queryFn({ queryArg, pageParam }, api, _options, baseQuery) {
        try {
          return {
            data: await readPage(queryArg, pageParam, api.getState() as RootState, baseQuery),
          };
        } catch (error) {
          Log.error('Error fetching nfts', error);
          // Only an `ExplainedError` brings its own text for the toast. Other errors get a general
          // one.
          warnOfFailure(error instanceof ExplainedError ? error.message : label.nfts);
          return { error: toQueryError(error) };
        }
      },
    }),
  }),
});

export const { useNftsInfiniteQuery } = nftsApi;

async function readPage(
  query: NftsQuery,
  cursor: string | undefined,
  state: RootState,
  baseQuery: BaseQuery,
): Promise<NftPage> {
  const config = getChainConfigById(query.chain_config_id);
  if (!config) throw new ExplainedError(label.noChain);
  const { items, cursor: next } = query.is_custom
    ? await readCustom(state, Sig.craftOn(config, query.collection_address), query, cursor)
    : await fetchPage(baseQuery, config.chainId, query, cursor);
  const set = transformEntitySet($nftItem, items, {
    selectId: ({ sigId }) => sigId,
    errorAlias: 'nfts',
  });
  return { ...set, cursor: next };
}

async function readCustom(
  state: RootState,
  sigId: string,
  { addresses: [owner = ''], collection_name }: NftsQuery,
  cursor: string | undefined,
) {
  // The query has only the collection's address, but reading needs the stored record. There is
  // none if the user has removed the collection in the meantime.
  const collection = listCustomCollections(state, owner).find(it => it.sigId === sigId);
  if (!collection) throw new ExplainedError(label.invalidNfts);
  try {
    const page = await readCustomNfts(owner, collection, cursor);
    // Items from the chain carry no name of their collection, so each gets the one from the query.
    return { ...page, items: page.items.map(item => ({ ...item, collection_name })) };
  } catch (cause) {
    // The toast shows the label, while the log still gets the real error as the cause.
    throw new ExplainedError(label.invalidNfts, { cause });
  }
}

async function fetchPage(
  baseQuery: BaseQuery,
  chainId: number,
  { addresses, collection_address }: NftsQuery,
  cursor: string | undefined,
) {
  const { data, error } = await baseQuery({
    url:
      PROXY +
      path`/public/${chainId}/portfolio/balance/nft-collections/${collection_address}/items`,
    method: 'POST',
    body: { limit: NFT_PAGE_SIZE, addresses, cursor },
  });
  if (error) throw error;
  // `safeParse` doesn't throw: a malformed response leaves `data` undefined and gets a readable
  // message below.
  const answer = $answer.safeParse(data).data;
  if (!answer) throw new ExplainedError(label.invalidNfts);
  // Chain errors only cause a warning. The items that did arrive are still returned.
  warnOfChainErrors(answer.chain_errors);
  return { items: answer.data.items, cursor: answer.data.paging?.cursor };
}
