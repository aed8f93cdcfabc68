/*
 * Lays out the home tab as a single list with a section per item, and connects it to the rest of
 * the tab. Scrolling writes the offset into a shared value that the parent also hands to the
 * header and the floating button. Pulling down reloads the holdings. Reaching the end emits an
 * event for the active segment, because the list itself knows nothing of tokens or collections.
 */
import { useBottomTabHeight } from 'app/core/navigation/bottomTabs';
import { useAppSelector } from 'app/core/store/hooks';
import { useSorrel } from 'app/design-system';
import { arriving, scrollsAtOnce } from 'app/design-system/layout/arriving';
import { clearOfBars } from 'app/design-system/layout/clearOfBars';
import { PortfolioSegment } from 'app/holdings/portfolioSlice';
import { usePortfolioReload } from 'app/holdings/ui/usePortfolioReload';
import { usePortfolioSegment } from 'app/holdings/ui/usePortfolioState';
import { device } from 'app/platform/device';
import { RefreshControl } from 'app/platform/refreshControl';
import { MARBLE_HEADER_CONTAINER_HEIGHT } from 'app/wallets/ui/MarbleHeader';
import { memo, type Ref, useMemo, useState } from 'react';
import type { FlatList } from 'react-native';
import Animated, { type SharedValue, useAnimatedScrollHandler } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { PorfolioOverview } from './PorfolioOverview';
import { PortfolioBanner } from './PortfolioBanner';
import { PortfolioQuickActions } from './PortfolioQuickActions';
import { PortfolioWatchlist } from './PortfolioWatchlist';
import { LOAD_MORE_EVENTS, PortfolioPartEvents } from './portfolioPartEvents';

/**
 * The elements are created once, so a re-render of the list hands React the same ones, and the
 * sections update through their own hooks. `FlatList` takes `key` from the items by default, and
 * the filter below finds the banner by it.
 */
const PARTS = [
  { key: 'overview', part: <PorfolioOverview /> },
  { key: 'quick-actions', part: <PortfolioQuickActions /> },
  { key: 'banner', part: <PortfolioBanner /> },
  { key: 'watchlist', part: <PortfolioWatchlist /> },
];
type Part = (typeof PARTS)[number];

/** For the button that floats above the tab bar. */
const SPACE_FOR_BUTTON = 65;

const renderPart = ({ item }: { item: Part }) => item.part;

/**
 * The parent owns both: it scrolls to the top through `ref`, and passes `contentOffsetY` on to the
 * components that follow the scrolling. This list is where the offset is written.
 */
interface PortfolioPartListProps {
  ref: Ref<FlatList<Part>>;
  contentOffsetY: SharedValue<number>;
}

/** The content of the home tab: one scrolling list, whose items are the tab's sections. */
export const PortfolioPartList = memo(function PortfolioPartList({
  ref,
  contentOffsetY,
}: PortfolioPartListProps) {
  const { top } = useSafeAreaInsets();
  const { colors } = useSorrel();
  const tabBarHeight = useBottomTabHeight();
  const isBannerOff = useAppSelector(state => state.app.decodedConfig.disable_home_banner);
  // Memoized, so that the list gets the same array until the setting changes.
  const parts = useMemo(
    () => (isBannerOff ? PARTS.filter(({ key }) => key !== 'banner') : PARTS),
    [isBannerOff],
  );

  const segment = usePortfolioSegment();
  // Tokens are reloaded in either segment, collections just while they are on display.
  const reload = usePortfolioReload(
    segment === PortfolioSegment.Collections ? ['fungibles', 'collections'] : ['fungibles'],
  );
  const [refreshing, setRefreshing] = useState(false);
  // The spinner has its own state and stays until the reload has resolved, so the regular polling
  // doesn't make it appear.
  const refresh = async () => {
    setRefreshing(true);
    await reload();
    setRefreshing(false);
  };

  // Runs as a worklet on the UI thread, so followers of the offset keep up without a render.
  const onScroll = useAnimatedScrollHandler(({ contentOffset }) => {
    contentOffsetY.value = contentOffset.y;
  });
  // The content starts below the header and can scroll clear of the floating button: with a tab
  // bar of 80, the space at the end is 80 + 65 = 145.
  const padding = {
    paddingTop: top + MARBLE_HEADER_CONTAINER_HEIGHT,
    paddingBottom: tabBarHeight + SPACE_FOR_BUTTON,
  };
  // The refresh spinner must appear below whatever covers the top. With an inset of 24, it is
  // offset by 36 where the platform isn't iOS; on iOS the header's height takes the place of the
  // 12.
  return (
    <Animated.FlatList
      ref={ref}
      data={parts}
      renderItem={renderPart}
      showsVerticalScrollIndicator={false}
      style={[clearOfBars(padding), scrollsAtOnce]}
      contentContainerStyle={[padding, arriving]}
      onScroll={onScroll}
      onEndReached={() => PortfolioPartEvents.emit(LOAD_MORE_EVENTS[segment])}
      refreshControl={
        <RefreshControl
          refreshing={refreshing}
          onRefresh={refresh}
          tintColor={colors['icon-subdued']}
          progressViewOffset={top + (device.isIOS ? MARBLE_HEADER_CONTAINER_HEIGHT : 12)}
        />
      }
    />
  );
});
