/*
 * Adds the query for a chain's gas suggestion to `walletManagerApi`. Each chain name has its own
 * cache entry, and an answer that `$gasSuggestion` can't parse fails the query.
 */
import { $gasSuggestion, type GasSuggestion } from './answers/gas';
import { path } from './path';
import { walletManagerApi } from './walletManagerApi';

export const gasApi = walletManagerApi.injectEndpoints({
  endpoints: build => ({
    /** Takes the server's name of the chain. */
    getGasSuggestion: build.query<GasSuggestion, string>({
      query: chainName => path`/proxy/public/v1/${chainName}/gas-suggestion`,
      transformResponse: body => $gasSuggestion.parse(body),
    }),
  }),
});
