import { createApi, fakeBaseQuery, type SkipToken, skipToken } from '@reduxjs/toolkit/query/react';
import { KNS_RESOLVER_ADDRESS } from 'app/core/config/buildConfig';
import { store } from 'app/core/store/access';
import { addToStore } from 'app/core/store/serverCaches';
import { ChainId, isAddress, toChecksumAddress } from 'kits/chains';
import type { KnsClient } from 'kits/kns';
import { getProviderOn } from '../providers/getProvider';

/** KNS names are stored on this chain, whichever network is current. */
export const DEFAULT_CHAIN_ID = ChainId.KESTREL;

interface KnsError {
  status: number;
  data: unknown;
}

const NAMES_KEPT_S = 300;
/** Short, so that a typed name always leads to its present address. */
const ADDRESS_KEPT_S = 2;

const toKey = (address: string) => (isAddress(address) ? toChecksumAddress(address) : address);

let client: KnsClient | undefined;

async function loadClient(): Promise<KnsClient> {
  const kns = await import('kits/kns');
  client ??= new kns.KnsClient({
    resolver: KNS_RESOLVER_ADDRESS,
    // Never a custom network: its node could resolve a friend's name to another address.
    getProvider: chainId => getProviderOn(undefined, chainId),
  });
  return client;
}

/** Queries the name service. A failure is returned in the form that the cache stores. */
async function queryKns<Answer>(query: (client: KnsClient) => Promise<Answer>) {
  try {
    return { data: await query(await loadClient()) };
  } catch (error) {
    return { error: { status: 500, data: error } };
  }
}

/** KNS names and their addresses. The endpoints read the chain, not a server. */
export const knsApi = createApi({
  reducerPath: 'knsApi',
  baseQuery: fakeBaseQuery<KnsError>(),
  tagTypes: ['KNS'],
  keepUnusedDataFor: NAMES_KEPT_S,
  endpoints: build => ({
    /** The name of an address. Empty or `null` if it has none. */
    getName: build.query<string | null, string>({
      // One cache entry per address, whatever its letter case.
      serializeQueryArgs: ({ endpointName, queryArgs }) => `${endpointName}(${toKey(queryArgs)})`,
      queryFn: address =>
        address ? queryKns(client => client.getName(address, DEFAULT_CHAIN_ID)) : { data: null },
      providesTags: (_name, _error, address) =>
        address ? [{ type: 'KNS', id: toKey(address) }] : [],
    }),

    /** The address of a normalised name, or `null` if nobody owns the name. */
    getAddress: build.query<string | null, string>({
      queryFn: async name => {
        if (!name) return { data: null };
        const answer = await queryKns(client => client.getAddress(name, DEFAULT_CHAIN_ID));
        if (answer.data) suggestName(answer.data, name);
        return answer;
      },
      keepUnusedDataFor: ADDRESS_KEPT_S,
    }),

    /** The names of many addresses, by address. Those without a name get an empty string. */
    multicallGetNames: build.query<Record<string, string>, string[]>({
      queryFn: async (addresses, { dispatch }) => {
        const answer = await queryKns(client =>
          client.multicallGetNames(addresses, DEFAULT_CHAIN_ID),
        );
        if (answer.data) dispatch(rememberNames(answer.data));
        return answer;
      },
      keepUnusedDataFor: 0,
    }),

    /** The addresses of many normalised names, by name. Names without an owner get an empty string. */
    multicallGetAddresses: build.query<Record<string, string>, string[]>({
      queryFn: async names => {
        const answer = await queryKns(client =>
          client.multicallGetAddresses(names, DEFAULT_CHAIN_ID),
        );
        for (const [name, address] of Object.entries(answer.data ?? {})) {
          if (address) suggestName(address, name);
        }
        return answer;
      },
      keepUnusedDataFor: 0,
    }),
  }),
});
addToStore(knsApi);

/**
 * Caches a name for an address, unless a name is cached already: if an address has several names, the shown one stays.
 */
function suggestName(address: string, name: string): void {
  const known = knsApi.endpoints.getName.select(address)(store.getState()).data;
  if (!known) store.dispatch(rememberNames({ [address]: name }));
}

/** Caches names, so that showing their addresses needs no request. */
const rememberNames = (names: Record<string, string>) =>
  knsApi.util.upsertQueryEntries(
    Object.entries(names).map(([address, name]) => ({
      endpointName: 'getName',
      arg: address,
      value: name,
    })),
  );

export const { useGetNameQuery, useGetAddressQuery } = knsApi;

/** The name of an address, for code outside React. Empty or `null` if it has none or can't be read. */
export async function getKNSName(address: string): Promise<string | null> {
  try {
    const { initiate } = knsApi.endpoints.getName;
    return await store.dispatch(initiate(address, { subscribe: false })).unwrap();
  } catch (error) {
    Log.error('getKNSName', error);
    return null;
  }
}

/** Loads the names of many addresses with one request, before a screen asks for each of them. */
export async function prefetchNames(addresses: string[]): Promise<void> {
  if (addresses.length === 0) return;
  const { initiate } = knsApi.endpoints.multicallGetNames;
  await store.dispatch(initiate(addresses, { subscribe: false, forceRefetch: true }));
}

const ALWAYS_FETCH = { refetchOnMountOrArgChange: true };

/** The address of a name, and the primary name of that address, which may differ. */
export function useKnsGetAddressWithPN(name: string | SkipToken) {
  // `currentData`, because `data` may still be the address of an earlier name.
  const forward = useGetAddressQuery(name, ALWAYS_FETCH);
  const address = forward.isError ? null : forward.currentData;
  const reverse = useGetNameQuery(address || skipToken, ALWAYS_FETCH);
  return {
    address,
    primaryName: address ? reverse.currentData : null,
    isLoading: forward.isFetching || reverse.isFetching,
    error: forward.error ?? reverse.error,
    retry: forward.refetch,
  };
}
