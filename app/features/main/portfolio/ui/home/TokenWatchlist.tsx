import { useFocusEffect } from '@react-navigation/native';
import { useAppSelector } from 'app/core/store/hooks';
import { View } from 'app/design-system';
import { ReanimatedView } from 'app/design-system/base/View';
import { AssetsRetry } from 'app/holdings/ui/AssetsRetry';
import { TokenWatchlistItemBone } from 'app/holdings/ui/TokenWatchlistItemBone';
import { useQueryStatePagination } from 'app/holdings/ui/usePortfolioState';
import { useCommonFungibleFilter, useFungibleTokenIds } from 'app/holdings/ui/useTokens';
import { memo, useCallback } from 'react';
import { FadeIn, FadeOut } from 'react-native-reanimated';
import { PortfolioPartEvents } from './portfolioPartEvents';
import { RefreshButton } from './RefreshButton';
import { TokenWatchListItem } from './TokenWatchListItem';

const PAGE_SIZE = 10;
const BONES = 6;
const ROW_HEIGHT = 42;
const OFFLINE = 'You’re offline. Your tokens will show as soon as you’re connected again.';

/** The listed tokens, ten more each time the tab that scrolls them reaches its end. */
export const TokenWatchlist = memo(function TokenWatchlist() {
  const { ids, error, isLoading } = useFungibleTokenIds(useCommonFungibleFilter());
  const isOffline = useAppSelector(state => state.app.isInternetReachable === false);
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

  if (isLoading) return <TokenWatchlistLoader />;
  if (!shown?.length) {
    return (
      <ReanimatedView entering={FadeIn}>
        <AssetsRetry
          isError={Boolean(error)}
          isEmpty
          errorMessage={isOffline ? OFFLINE : 'Failed to fetch the data.'}
          refreshControl={<RefreshButton />}
          emptyTitle="No tokens yet"
          emptyMessage="When tokens are sent to your wallet address, they’ll appear here."
        />
      </ReanimatedView>
    );
  }
  return (
    <View role="list" px="20" gap="20">
      {shown.map(sigId => (
        <ReanimatedView key={sigId} role="listitem" entering={FadeIn}>
          <TokenWatchListItem sigId={sigId} />
        </ReanimatedView>
      ))}
    </View>
  );
});

/** It goes while the rows come, so that the list is never empty between the two. */
const TokenWatchlistLoader = ({ length = BONES }: { length?: number }) => (
  <ReanimatedView exiting={FadeOut.delay(100)} px="20" gap="20">
    {Array.from({ length }, (_, index) => (
      <View key={index} height={ROW_HEIGHT} justifyContent="center">
        <TokenWatchlistItemBone />
      </View>
    ))}
  </ReanimatedView>
);
