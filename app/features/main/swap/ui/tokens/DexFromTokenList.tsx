/*
 * Filters the account's tokens on the device by network and search text, and reveals the matches
 * in steps of ten as the user scrolls. The search field sets the text after a pause, which makes a
 * new filter and so a new list of ids.
 */
import type { FungibleToken } from 'app/holdings/tokens/FungibleToken';
import { useQueryStatePagination } from 'app/holdings/ui/useQueryStatePagination';
import { useFungibleTokenIds } from 'app/holdings/ui/useTokens';
import { useCallback, useState } from 'react';
import { Field } from '../../state/dexSlice';
import { DexTokenFlatList } from './DexTokenFlatList';
import { DexTokenSearchInput } from './DexTokenSearchInput';

const ROWS_AT_ONCE = 10;
const SEARCH_DELAY_MS = 700;

/** The account's tokens on a network. */
export function DexFromTokenList({ chainId }: { chainId: number }) {
  const [search, setSearch] = useState('');
  // An empty search matches each token on the network, since any text includes the empty one. The
  // function stays the same until the network or the search changes.
  const filter = useCallback(
    (token: FungibleToken) =>
      token.chainId === chainId &&
      [token.name, token.symbol, token.address].some(text =>
        text.toLowerCase().includes(search.toLowerCase()),
      ),
    [chainId, search],
  );
  const { ids, isLoading } = useFungibleTokenIds(filter);
  const [shown = [], { next }] = useQueryStatePagination(ids, ROWS_AT_ONCE);
  return (
    <>
      <DexTokenSearchInput wait={SEARCH_DELAY_MS} onSearch={setSearch} />
      <DexTokenFlatList
        data={shown}
        targetedField={Field.TokenIn}
        isLoading={isLoading}
        onEndReached={next}
      />
    </>
  );
}
