/*
 * Adds an endpoint to the wallet manager API that fetches the details of one collection for one
 * account through the proxy. The answer passes through a zod schema that renames its fields and
 * fills gaps in its texts. A missing chain config, a failed request and an answer of the wrong
 * shape all end in the same `catch` block, which logs the error, warns the user and returns it as
 * the query's error.
 */
import { getChainConfigById } from 'app/chains/state/readChains';
import { $address, $name, dispensable } from 'app/core/api/fields';
import { path } from 'app/core/api/path';
import { toQueryError } from 'app/core/api/toQueryError';
import { walletManagerApi } from 'app/core/api/walletManagerApi';
import appLabels from 'app/design-system/labels/appLabels';
import { z } from 'zod';
import { PROXY, warnOfFailure } from '../fetchPortfolio';

const { unknown } = appLabels.holdings;

const text = dispensable(z.string());
const number = dispensable(z.number());

/**
 * An unknown `standard` fails the whole parse, and with it the query. The fallbacks use `||`
 * rather than `??`, so an empty text counts as missing, too: a collection with a logo but an empty
 * banner shows its logo in both places.
 */
const $collectionInfo = z
  .object({
    chain_id: z.number(),
    collection_address: $address,
    standard: z.enum(['erc721', 'erc1155']),
    name: dispensable($name),
    logo: text,
    banner: text,
    symbol: dispensable($name),
    item_amount: number,
    total_supply: number,
    total_owners: number,
    total_transfers: number,
  })
  .transform(info => ({
    chainId: info.chain_id,
    address: info.collection_address,
    standard: info.standard,
    name: info.name || unknown.collection,
    symbol: info.symbol || unknown.symbol,
    logoUrl: info.logo || '',
    bannerUrl: info.banner || info.logo || '',
    /** How many of its NFTs the account holds. */
    amount: info.item_amount,
    totalSupply: info.total_supply,
    totalOwners: info.total_owners,
    totalTransfers: info.total_transfers,
  }));

export type CollectionDetail = z.output<typeof $collectionInfo>;

const $answer = z.object({ data: $collectionInfo });

interface CollectionInfoQuery {
  chainConfigId: string;
  account: string;
  collectionAddress: string;
}

export const collectionInfoApi = walletManagerApi.injectEndpoints({
  endpoints: build => ({
    /** The statistics of one collection, and how many of its NFTs the account holds. */
    collectionInfo: build.query<CollectionDetail, CollectionInfoQuery>({
      async queryFn({ chainConfigId, account, collectionAddress }, _api, _options, baseQuery) {
        try {
          const config = getChainConfigById(chainConfigId);
          if (!config) throw new Error('Chain config not found');
          const url =
            PROXY +
            path`/public/${config.chainId}/portfolio/${account}/collections/${collectionAddress}/detail`;
          const { data, error } = await baseQuery({ url });
          // Thrown rather than returned, so that a failed request gets the same log entry and
          // warning as an answer that doesn't parse.
          if (error) throw error;
          return { data: $answer.parse(data).data };
        } catch (error) {
          Log.error('Error fetching collection info', error);
          warnOfFailure(appLabels.holdingsErrors.collectionInfo);
          return { error: toQueryError(error) };
        }
      },
    }),
  }),
});

export const { useLazyCollectionInfoQuery } = collectionInfoApi;
