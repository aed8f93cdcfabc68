import { View } from 'app/design-system';
import { ReanimatedView } from 'app/design-system/base/View';
import appLabels from 'app/design-system/labels/appLabels';
import { LoadingLayer } from 'app/design-system/shimmer/LoadingLayer';
import { AssetsRetry } from 'app/holdings/ui/AssetsRetry';
import { FailedTokens } from 'app/holdings/ui/FailedTokens';
import { TokenWatchlistItemBone } from 'app/holdings/ui/TokenWatchlistItemBone';
import { useCommonFungibleFilter, useFungibleTokenIds } from 'app/holdings/ui/useTokens';
import { memo } from 'react';
import { FadeIn } from 'react-native-reanimated';
import { TokenWatchListItem } from './TokenWatchListItem';
import { useGradually } from './useGradually';
import { useListPages } from './useListPages';

const { empty } = appLabels.manageTokens;
const PAGE_SIZE = 10;
const ROWS_AT_ONCE = 2;
const ROW_HEIGHT = 42;
const GAP = '20';
const BONES = Array.from({ length: 6 }, (_, index) => (
  <View key={index} height={ROW_HEIGHT} justifyContent="center">
    <TokenWatchlistItemBone />
  </View>
));

/** The listed tokens, ten more each time the tab that scrolls them reaches its end. */
export const TokenWatchlist = memo(function TokenWatchlist() {
  const { ids, error, isLoading } = useFungibleTokenIds(useCommonFungibleFilter());
  const shown = useListPages(ids, {
    pageSize: PAGE_SIZE,
    isLoading,
    more: 'loadMoreTokens',
    reset: 'resetTokenList',
  });
  return (
    <View>
      {!isLoading && (shown?.length ? <Rows ids={shown} /> : <NoRows hasFailed={Boolean(error)} />)}
      <LoadingLayer isLoading={isLoading} px="20" gap={GAP}>
        {BONES}
      </LoadingLayer>
    </View>
  );
});

/** Their room is there at once. */
function Rows({ ids }: { ids: string[] }) {
  const count = useGradually(ids.length, ROWS_AT_ONCE);
  const room = ids.length * (ROW_HEIGHT + Number(GAP)) - Number(GAP);
  return (
    <View role="list" px="20" gap={GAP} minHeight={count < ids.length ? room : undefined}>
      {ids.slice(0, count).map(sigId => (
        <ReanimatedView key={sigId} role="listitem" entering={FadeIn}>
          <TokenWatchListItem sigId={sigId} />
        </ReanimatedView>
      ))}
    </View>
  );
}

const NoRows = ({ hasFailed }: { hasFailed: boolean }) => (
  <ReanimatedView entering={FadeIn}>
    {hasFailed ? (
      <FailedTokens />
    ) : (
      <AssetsRetry isEmpty emptyTitle={empty.title} emptyMessage={empty.message} />
    )}
  </ReanimatedView>
);
