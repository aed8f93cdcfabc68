import { useFocusEffect } from '@react-navigation/native';
import { useAppSelector } from 'app/core/store/hooks';
import { View } from 'app/design-system';
import { ReanimatedView } from 'app/design-system/base/View';
import { LoadingLayer } from 'app/design-system/shimmer/LoadingLayer';
import { AssetsRetry } from 'app/holdings/ui/AssetsRetry';
import { TokenWatchlistItemBone } from 'app/holdings/ui/TokenWatchlistItemBone';
import { useQueryStatePagination } from 'app/holdings/ui/useQueryStatePagination';
import { useCommonFungibleFilter, useFungibleTokenIds } from 'app/holdings/ui/useTokens';
import { memo, useCallback, useDeferredValue } from 'react';
import { FadeIn } from 'react-native-reanimated';
import { PortfolioPartEvents } from './portfolioPartEvents';
import { RefreshButton } from './RefreshButton';
import { TokenWatchListItem } from './TokenWatchListItem';

const PAGE_SIZE = 10;
const ROW_HEIGHT = 42;
const BONES = Array.from({ length: 6 }, (_, index) => (
  <View key={index} height={ROW_HEIGHT} justifyContent="center">
    <TokenWatchlistItemBone />
  </View>
));
const OFFLINE = 'You’re offline. Your tokens will show as soon as you’re connected again.';

/** The listed tokens, ten more each time the tab that scrolls them reaches its end. */
export const TokenWatchlist = memo(function TokenWatchlist() {
  // New rows are drawn piece by piece, and the page answers meanwhile.
  const { ids, error, isLoading } = useDeferredValue(
    useFungibleTokenIds(useCommonFungibleFilter()),
  );
  const [shown, { next, reset }] = useQueryStatePagination(ids, PAGE_SIZE);

  useFocusEffect(
    useCallback(() => {
      if (isLoading) return undefined;
      const ends = [
        PortfolioPartEvents.listen('loadMoreTokens', next),
        PortfolioPartEvents.listen('resetTokenList', reset),
      ];
      return () => {
        for (const end of ends) end();
      };
    }, [isLoading, next, reset]),
  );

  return (
    <View>
      {!isLoading && (shown?.length ? <Rows ids={shown} /> : <NoRows hasFailed={Boolean(error)} />)}
      <LoadingLayer isLoading={isLoading} px="20" gap="20">
        {BONES}
      </LoadingLayer>
    </View>
  );
});

const Rows = ({ ids }: { ids: string[] }) => (
  <View role="list" px="20" gap="20">
    {ids.map(sigId => (
      <ReanimatedView key={sigId} role="listitem" entering={FadeIn}>
        <TokenWatchListItem sigId={sigId} />
      </ReanimatedView>
    ))}
  </View>
);

function NoRows({ hasFailed }: { hasFailed: boolean }) {
  const isOffline = useAppSelector(state => state.app.isInternetReachable === false);
  return (
    <ReanimatedView entering={FadeIn}>
      <AssetsRetry
        isError={hasFailed}
        isEmpty
        errorMessage={isOffline ? OFFLINE : 'Failed to fetch the data.'}
        refreshControl={<RefreshButton />}
        emptyTitle="No tokens yet"
        emptyMessage="When tokens are sent to your wallet address, they’ll appear here."
      />
    </ReanimatedView>
  );
}
