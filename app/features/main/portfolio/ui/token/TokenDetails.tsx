/*
 * Shows one held token as a scrolling page of chart, facts and transactions, with a header, title
 * and buttons floating above. The outer component finds the token by the route's `sigId` and
 * closes the screen once it's gone; the inner one fetches prices, token info and activities.
 * Prices flow down to the chart and the title, and the chosen time range comes back up to start
 * another query. The list writes its scroll offset to one shared value, which the floating parts
 * read.
 */
import { CommonActions, type RouteProp, useRoute } from '@react-navigation/native';
import { useIsKnownChain } from 'app/chains/ui/useChainConfigs';
import { useRenewal } from 'app/core/api/useRenewal';
import { Back2TopButton } from 'app/core/navigation/Back2TopButton';
import type { MainParams } from 'app/core/navigation/routes';
import { useCompositedMainNavigation } from 'app/core/navigation/useNavigation';
import { ScreenBox, useSorrel, View } from 'app/design-system';
import { useLatestHandler } from 'app/design-system/base/hooks';
import { AdaptiveHeader } from 'app/design-system/header/AdaptiveHeader';
import { STRONG_BLUR } from 'app/design-system/header/BlurredHeader';
import appLabels from 'app/design-system/labels/appLabels';
import { type PriceChart, usePriceChartQuery } from 'app/holdings/priceChartApi';
import type { FungibleToken } from 'app/holdings/tokens/FungibleToken';
import { useSearchTokenByAddressQuery } from 'app/holdings/tokensApi';
import { useFungibleToken } from 'app/holdings/ui/useTokens';
import { device } from 'app/platform/device';
import { RefreshControl } from 'app/platform/refreshControl';
import { ActivitySectionList } from 'app/transactions/activity/ui/ActivitySectionList';
import { usePaginatedFungibleActivitySections } from 'app/transactions/activity/ui/useActivities';
import { useIsViewOnly } from 'app/wallets/ui/useWallets';
import { type ComponentRef, useEffect, useRef, useState } from 'react';
import { useSharedValue } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { Heading } from '../Heading';
import type { TimeRange } from './TimeRangeBar';
import { TokenDetailsChart } from './TokenDetailsChart';
import { TokenDetailsQuickActions } from './TokenDetailsQuickActions';
import { TokenDetailsTitle } from './TokenDetailsTitle';
import { TokenOverview } from './TokenOverview';

/** One coin or token of the current account. The screen closes when the account no longer holds it. */
export function TokenDetails() {
  const { key, params } = useRoute<RouteProp<MainParams, 'TokenDetails'>>();
  const navigation = useCompositedMainNavigation();
  const token = useFungibleToken(params.sigId);
  const isGone = token === undefined;
  useEffect(() => {
    if (!isGone) return;
    // Removes only this screen. Another one may cover it, such as the payment that has used up the token, and must
    // stay.
    const target = navigation.getState().key;
    // The stack removes the route named by `source` only if `target` is its own key; otherwise it
    // would pop whichever screen is on top.
    navigation.dispatch({ ...CommonActions.goBack(), source: key, target });
  }, [isGone, navigation, key]);
  // `Details` mounts only with a token, so its hooks can rely on a chain and an address.
  return token ? <Details token={token} /> : null;
}

const HEADER_ROW = 58;
const SPACE_FOR_ACTIONS = 100;
/** The refresh indicator appears between the token's name and its price. */
const REFRESH_SIGN = 40 + 16;
/**
 * Prices are fetched again on mount, on a change of range and on reconnection, even when a cached
 * response exists.
 */
const ALWAYS_FRESH = { refetchOnMountOrArgChange: true, refetchOnReconnect: true };
/**
 * One constant array, because the chart labels compare prices by identity, and a new `[]` in each
 * render would look like new prices.
 */
const NO_PRICES: PriceChart['prices'] = [];

function Details({ token }: { token: FungibleToken }) {
  const { chainId, address } = token;
  // With a top inset of 47, the header is 47 + 58 = 105 high. The list starts below it by the same
  // padding, and the title is placed from it.
  const headerHeight = useSafeAreaInsets().top + HEADER_ROW;
  const view = useRef<ComponentRef<typeof ActivitySectionList>>(null);
  // A shared value, so that scrolling moves the floating parts without re-rendering this screen.
  const contentOffset = useSharedValue(0);
  const [timeRange, setTimeRange] = useState<TimeRange>('24h');
  const navigation = useCompositedMainNavigation();

  // For an unknown chain neither query below runs. The activities don't depend on this.
  const skip = !useIsKnownChain(chainId);
  // When the range changes to one that isn't cached, `data` keeps the old prices and `currentData`
  // is undefined until the response. So the chart's labels stay, while the title drops its
  // figures.
  const chart = usePriceChartQuery({ chainId, address, timeRange }, { ...ALWAYS_FRESH, skip });
  // The prices of the last time range stay until the new ones arrive.
  const prices = (!chart.isError && chart.data?.prices) || NO_PRICES;
  // A 404 gets no `retry`, so the chart shows its message without a button; after a status such as
  // 500 the button appears. Not every kind of error has a `status`, hence the `in` check.
  const isUnlisted =
    chart.error !== undefined && 'status' in chart.error && chart.error.status === 404;
  const history = {
    prices,
    isLoading: chart.isLoading,
    isFetching: chart.isFetching,
    retry: chart.isError && !isUnlisted ? chart.refetch : undefined,
  };
  const info = useSearchTokenByAddressQuery(
    { chainId, address },
    { refetchOnReconnect: true, skip },
  );
  const activities = usePaginatedFungibleActivitySections(chainId, address);
  useRenewal(activities.refresh, contentOffset);

  const [isRefreshing, setRefreshing] = useState(false);
  const refresh = async () => {
    // Ignores a second pull during a refresh. Refetching a skipped query would throw, so an
    // unknown chain returns early too.
    if (isRefreshing || skip) return;
    setRefreshing(true);
    // The three requests run side by side, and the indicator stays until the slowest is done.
    await Promise.all([chart.refetch(), info.refetch(), activities.refresh()]);
    setRefreshing(false);
  };
  const open = useLatestHandler(({ sigId }: { sigId: string }) =>
    navigation.navigate('ActivityDetails', { sigId, chainId, tokenAddress: address }),
  );
  return (
    <ScreenBox px="0" backgroundColor="surface-default" edges={device.isAndroid ? ['bottom'] : []}>
      {/* Placed before the page, so that keyboard users reach the actions before scrolling hides them. */}
      <AdaptiveHeader
        contentOffset={contentOffset}
        containerHeight={headerHeight}
        px="16"
        blur={STRONG_BLUR}
      />
      {!useIsViewOnly() && <TokenDetailsQuickActions token={token} contentOffset={contentOffset} />}
      <ActivitySectionList
        ref={view}
        list={activities}
        onPressActivity={open}
        onEndReachedThreshold={0.2}
        onScroll={({ nativeEvent }) => {
          contentOffset.value = nativeEvent.contentOffset.y;
        }}
        ListHeaderComponent={
          <View mb="16" style={{ marginHorizontal: -20 }}>
            <TokenDetailsChart
              token={token}
              history={history}
              timeRange={timeRange}
              onChangeTimeRange={setTimeRange}
            />
            <TokenOverview token={token} info={info.data} isLoading={info.isLoading} />
            <View px="20" mt="32">
              <Heading>{appLabels.tokenDetails.transactions}</Heading>
            </View>
          </View>
        }
        refreshControl={
          <RefreshControl
            refreshing={isRefreshing}
            onRefresh={refresh}
            progressViewOffset={headerHeight + REFRESH_SIGN}
            tintColor={useSorrel().colors['icon-on-subdued']}
          />
        }
        contentContainerStyle={{ paddingTop: headerHeight, paddingBottom: SPACE_FOR_ACTIONS }}
      />
      <TokenDetailsTitle
        token={token}
        prices={chart.currentData ? prices : NO_PRICES}
        contentOffset={contentOffset}
        headerHeight={headerHeight}
      />
      <Back2TopButton
        contentOffset={contentOffset}
        yOffset={SPACE_FOR_ACTIONS}
        onPress={() => view.current?.getScrollResponder()?.scrollTo({ y: 0 })}
      />
    </ScreenBox>
  );
}
