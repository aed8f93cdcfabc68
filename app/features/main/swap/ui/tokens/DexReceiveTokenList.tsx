/*
 * Lets the server search and page through the tokens of a network, and joins the loaded pages into
 * one list of ids. Both the network and the search text are query arguments, so changing either
 * asks for a different list.
 */
import { skipToken } from '@reduxjs/toolkit/query/react';
import { useIsKnownChain } from 'app/chains/ui/useChainConfigs';
import { usePaging } from 'app/core/api/usePaging';
import { useState } from 'react';
import { useDexTokenListInfiniteQuery } from '../../state/dexApi';
import { Field } from '../../state/dexSlice';
import { DexTokenFlatList } from './DexTokenFlatList';
import { DexTokenSearchInput } from './DexTokenSearchInput';

const SEARCH_DELAY_MS = 500;

/** The tokens that can be bought on a network. */
export function DexReceiveTokenList({ chainId }: { chainId: number }) {
  const [search, setSearch] = useState('');
  const query = search || undefined;
  // A network that is not known sends no request.
  const list = useDexTokenListInfiniteQuery(
    useIsKnownChain(chainId) ? { chainId, query } : skipToken,
    { refetchOnMountOrArgChange: true },
  );
  const { isLoading, isLoadingMore, loadMore } = usePaging(list);
  // `currentData` is empty while new arguments load, whereas `data` would still hold the tokens of
  // the previous network or search.
  return (
    <>
      <DexTokenSearchInput wait={SEARCH_DELAY_MS} onSearch={setSearch} />
      <DexTokenFlatList
        data={list.currentData?.pages.flatMap(({ ids }) => ids) ?? []}
        query={query}
        targetedField={Field.TokenOut}
        isLoading={isLoading}
        isLoadingMore={isLoadingMore}
        onEndReached={loadMore}
      />
    </>
  );
}
