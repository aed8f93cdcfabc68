/*
 * Runs one search per active network and merges the results into a single answer, stored together
 * with its query. Comparing that query with the current one tells whether the search is still
 * running, so no separate loading flag can get out of step.
 */
import { useActiveChainIds } from 'app/chains/ui/useChainConfigs';
import { useAppDispatch } from 'app/core/store/hooks';
import { useLatestHandler } from 'app/design-system/base/hooks';
import { tokensApi } from 'app/holdings/tokensApi';
import { useEffect, useState } from 'react';
import { filterPattern } from '../../rules/filterPattern';
import { fromSearch, type TokenRow } from './TokenRow';

const NOTHING: TokenRow[] = [];
const UNASKED = { query: '', rows: NOTHING, hasFailed: false };

/** Searches the server's token lists of all active networks. An empty query sends no request. */
export function useFoundTokens(query: string) {
  const dispatch = useAppDispatch();
  const chainIds = useActiveChainIds();
  const [answer, setAnswer] = useState(UNASKED);
  const [attempt, setAttempt] = useState(0);
  // biome-ignore lint/correctness/useExhaustiveDependencies: a new attempt repeats the same search.
  useEffect(() => {
    if (!query) return;
    let isCurrent = true;
    const search = async (chainId: number) => {
      const { initiate } = tokensApi.endpoints.searchTokenByPattern;
      const { data } = await dispatch(initiate({ chainId, pattern: query }, { subscribe: false }));
      // Stays undefined if the request brought no data, which differs from an empty list: no
      // match.
      return data?.flatMap(token => fromSearch(token) ?? []);
    };
    void Promise.all(chainIds.map(search)).then(lists => {
      // A newer query has its own search.
      if (!isCurrent) return;
      const rows = lists.flatMap(list => list ?? []).filter(row => filterPattern(query, row));
      // One failed network doesn't hide the others: [rows, undefined, rows] still shows two lists,
      // with `hasFailed` true.
      setAnswer({ query, rows, hasFailed: lists.includes(undefined) });
    });
    return () => {
      isCurrent = false;
    };
  }, [query, chainIds, dispatch, attempt]);
  const searchAgain = useLatestHandler(() => {
    // Forgetting the answer makes `isSearching` true at once, before the new attempt's effect
    // runs.
    setAnswer(UNASKED);
    setAttempt(last => last + 1);
  });
  const isAnswered = answer.query === query;
  return {
    found: query && isAnswered ? answer.rows : NOTHING,
    isSearching: !isAnswered && query !== '',
    hasFailed: isAnswered && answer.hasFailed,
    searchAgain,
  };
}
