import { createApi, fakeBaseQuery } from '@reduxjs/toolkit/query/react';
import { addToStore } from 'app/core/store/serverCaches';
import { ChainId, isAddress, toChecksumAddress } from 'kits/chains';
import { askNames } from './askNames';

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
      queryFn: async (name, { dispatch }) => {
        if (!name) return { data: null };
        const answer = await askNames(client => client.getAddress(name, DEFAULT_CHAIN_ID));
        if (answer.data) dispatch(rememberNames({ [answer.data]: name }));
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
  }),
});
addToStore(knsApi);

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
