import { createApi, fakeBaseQuery, type SkipToken, skipToken } from '@reduxjs/toolkit/query/react';
import { KNS_RESOLVER_ADDRESS } from 'app/core/config/buildConfig';
import { store } from 'app/core/store/access';
import { addToStore } from 'app/core/store/serverCaches';
import { ChainId, isAddress, toChecksumAddress } from 'kits/chains';
import type { KnsClient } from 'kits/kns';
import { getProviderOn } from '../providers/getProvider';

/** Names live on this chain, whichever is the current one. */
export const DEFAULT_CHAIN_ID = ChainId.KESTREL;

interface KnsError {
  status: number;
  data: unknown;
}

const NAMES_KEPT_S = 300;
/** A typed name is asked for afresh each time. */
const ADDRESS_KEPT_S = 2;

const toKey = (address: string) => (isAddress(address) ? toChecksumAddress(address) : address);

let client: KnsClient | undefined;

async function loadClient(): Promise<KnsClient> {
  const kns = await import('kits/kns');
  client ??= new kns.KnsClient({
    resolver: KNS_RESOLVER_ADDRESS,
    // A node that the user added could lead a friend's name to its own address.
    getProvider: chainId => getProviderOn(undefined, chainId),
  });
  return client;
}

/** Asks the name service. A failure is given back as the record that the cache keeps of it. */
async function askNames<Answer>(ask: (client: KnsClient) => Promise<Answer>) {
  try {
    return { data: await ask(await loadClient()) };
  } catch (error) {
    return { error: { status: 500, data: error } };
  }
}

/** The names that people gave their addresses. Its endpoints ask the chain, not a server. */
export const knsApi = createApi({
  reducerPath: 'knsApi',
  baseQuery: fakeBaseQuery<KnsError>(),
  tagTypes: ['KNS'],
  keepUnusedDataFor: NAMES_KEPT_S,
  endpoints: build => ({
    /** The name of an address; an empty value when it has none. */
    getName: build.query<string | null, string>({
      // One entry for an address, in whatever letter case it is written.
      serializeQueryArgs: ({ endpointName, queryArgs }) => `${endpointName}(${toKey(queryArgs)})`,
      queryFn: address =>
        address ? askNames(client => client.getName(address, DEFAULT_CHAIN_ID)) : { data: null },
      providesTags: (_name, _error, address) =>
        address ? [{ type: 'KNS', id: toKey(address) }] : [],
    }),

    /** The address of a normalised name, or null when nobody has it. */
    getAddress: build.query<string | null, string>({
      queryFn: async name => {
        if (!name) return { data: null };
        const answer = await askNames(client => client.getAddress(name, DEFAULT_CHAIN_ID));
        if (answer.data) suggestName(answer.data, name);
        return answer;
      },
      keepUnusedDataFor: ADDRESS_KEPT_S,
    }),

    /** The names of many addresses, by address; an empty text for one without a name. */
    multicallGetNames: build.query<Record<string, string>, string[]>({
      queryFn: async (addresses, { dispatch }) => {
        const answer = await askNames(client =>
          client.multicallGetNames(addresses, DEFAULT_CHAIN_ID),
        );
        if (answer.data) dispatch(rememberNames(answer.data));
        return answer;
      },
      keepUnusedDataFor: 0,
    }),

    /** The addresses of many normalised names, by name; an empty text for one that nobody has. */
    multicallGetAddresses: build.query<Record<string, string>, string[]>({
      queryFn: async names => {
        const answer = await askNames(client =>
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

/** An address may have many names, of which it goes by one: a known one stays. */
function suggestName(address: string, name: string): void {
  const known = knsApi.endpoints.getName.select(address)(store.getState()).data;
  if (!known) store.dispatch(rememberNames({ [address]: name }));
}

/** Puts names into the cache, so that showing an address next asks for nothing. */
const rememberNames = (names: Record<string, string>) =>
  knsApi.util.upsertQueryEntries(
    Object.entries(names).map(([address, name]) => ({
      endpointName: 'getName',
      arg: address,
      value: name,
    })),
  );

export const { useGetNameQuery, useGetAddressQuery } = knsApi;

/** The name of an address for code outside screens; nothing when it can't be read. */
export async function getKNSName(address: string): Promise<string | null> {
  try {
    const { initiate } = knsApi.endpoints.getName;
    return await store.dispatch(initiate(address, { subscribe: false })).unwrap();
  } catch (error) {
    Log.error('getKNSName', error);
    return null;
  }
}

/** Asks for the names of many addresses at once, before a screen does for each. */
export async function prefetchNames(addresses: string[]): Promise<void> {
  if (addresses.length === 0) return;
  const { initiate } = knsApi.endpoints.multicallGetNames;
  await store.dispatch(initiate(addresses, { subscribe: false, forceRefetch: true }));
}

const ALWAYS_ASK = { refetchOnMountOrArgChange: true };

/** The address of a name, with the name that this address calls itself: they may differ. */
export function useKnsGetAddressWithPN(name: string | SkipToken) {
  // The answer to an earlier name must never pass for this one's: hence not `data`.
  const forward = useGetAddressQuery(name, ALWAYS_ASK);
  const address = forward.isError ? null : forward.currentData;
  const reverse = useGetNameQuery(address || skipToken, ALWAYS_ASK);
  return {
    address,
    primaryName: address ? reverse.currentData : null,
    isLoading: forward.isFetching || reverse.isFetching,
    error: forward.error ?? reverse.error,
    /** Asks for the address again. */
    retry: forward.refetch,
  };
}
