import { createApi, fakeBaseQuery } from '@reduxjs/toolkit/query/react';

/** The names that people gave their addresses. Its endpoints ask the chain, not a server. */
export const knsApi = createApi({
  reducerPath: 'knsApi',
  baseQuery: fakeBaseQuery<unknown>(),
  tagTypes: ['KNS'],
  keepUnusedDataFor: 300,
  endpoints: () => ({}),
});
