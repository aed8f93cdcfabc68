/*
 * Shows the account's news in sections by day and loads further pages as the user nears the end.
 * The query's pages become one list of items, the items become titled sections, and the sections
 * become a table of positions, each step memoized on the one before. The list writes its scroll
 * offset to a shared value, which is also handed to the header and to the renewal hook. Pressing a
 * row opens the details and reports the click, while a focus effect reports which news came first.
 */
import { useFocusEffect } from '@react-navigation/native';
import { skipToken } from '@reduxjs/toolkit/query/react';
import { usePaging } from 'app/core/api/usePaging';
import { useRenewal } from 'app/core/api/useRenewal';
import { useBottomTabHeight } from 'app/core/navigation/bottomTabs';
import { useCompositedMainNavigation } from 'app/core/navigation/useNavigation';
import {
  TrackingActionType,
  TrackingCategory,
  trackClick,
  trackingManager,
} from 'app/core/tracking/trackingManager';
import { ScreenBox, Text, useSorrel, View } from 'app/design-system';
import { useLatestHandler } from 'app/design-system/base/hooks';
import appLabels from 'app/design-system/labels/appLabels';
import { clearOfBars } from 'app/design-system/layout/clearOfBars';
import { ListEmpty } from 'app/design-system/layout/ListEmpty';
import { ListFailure } from 'app/design-system/list/ListFailure';
import { layOutSections } from 'app/design-system/list/layOutSections';
import { toSections } from 'app/design-system/list/toSections';
import { WINDOW_HEIGHT } from 'app/design-system/screen/screenSizes';
import { CircleIndicator } from 'app/design-system/shimmer/CircleIndicator';
import { Shimmer } from 'app/design-system/shimmer/Shimmer';
import { useToday } from 'app/design-system/time/useToday';
import { RefreshControl } from 'app/platform/refreshControl';
import { MARBLE_HEADER_HEIGHT, MarbleHeader } from 'app/wallets/ui/MarbleHeader';
import { useOwnerAddress } from 'app/wallets/ui/useWallets';
import { useCallback, useMemo, useState } from 'react';
import { SectionList } from 'react-native';
import { useSharedValue } from 'react-native-reanimated';
import { formatNotificationPublishTime } from '../../rules/formatNotificationPublishTime';
import { listNews } from '../../rules/listNews';
import {
  type NotificationItem as News,
  useGetNotificationsInfiniteQuery,
} from '../../state/notificationsApi';
import { ITEM_HEIGHT, NotificationItem } from './NotificationItem';

const label = appLabels.notifications;
/**
 * The header is rendered after the list and lies over it, so the content starts 16 below it. The
 * refresh spinner is moved down by the same amount, or the header would cover it.
 */
const BELOW_HEADER = MARBLE_HEADER_HEIGHT + 16;
const GAP = 12;
const TITLE_HEIGHT = 44;
/**
 * Must agree with what is drawn, because positions are computed and not measured. A row counts 112
 * plus the margin of 12 below it, so a day with two rows takes 44 + 2 × 124 = 292. Changing the
 * margin in `renderItem` without `GAP` would shift all later rows.
 */
const HEIGHTS = { title: TITLE_HEIGHT, row: ITEM_HEIGHT + GAP, footer: 0 };

/**
 * The time is in seconds and the formatter gets milliseconds, hence the factor. `toSections` uses
 * this text to form the days.
 */
const toDay = ({ triggerTimeUtc }: News) => formatNotificationPublishTime(triggerTimeUtc * 1000);

/** The home tab with the news for the account, by day. */
export function Notifications() {
  const navigation = useCompositedMainNavigation();
  const contentOffset = useSharedValue(0);
  const [isRefreshing, setRefreshing] = useState(false);
  // Without an owner address, the query is skipped and nothing is requested.
  const query = useGetNotificationsInfiniteQuery(useOwnerAddress() || skipToken, {
    refetchOnReconnect: true,
  });
  const { isLoading, isLoadingMore, isError, loadMore, retry, refresh } = usePaging(query);
  useRenewal(refresh, contentOffset);
  // `currentData` is undefined while the pages of a newly chosen account are loading, whereas
  // `data` would still hold the news of the account before.
  const items = useMemo(() => listNews(query.currentData?.pages ?? []), [query.currentData]);
  const today = useToday();
  // biome-ignore lint/correctness/useExhaustiveDependencies: titles such as "Today" depend on the current day.
  const sections = useMemo(() => toSections(items, toDay), [items, today]);
  // `SectionList` asks for layouts by a flat index that counts a header and a footer for each
  // section besides its rows. The table therefore needs an entry for the footer too, although its
  // height is 0.
  const places = useMemo(() => layOutSections(sections, HEIGHTS), [sections]);
  useReadTracking(items, isLoading);

  // A state of its own keeps the spinner to pulls by the user: renewals and refetches after a
  // reconnect run without it.
  const pull = async () => {
    setRefreshing(true);
    await refresh();
    setRefreshing(false);
  };
  // `order` starts again at 0 in each section, so the first news of the second day is reported as
  // 0 however many rows precede it.
  const open = useLatestHandler(({ id, triggerTimeUtc }: News, order: number) => {
    navigation.navigate('NotificationDetails', { id });
    trackClick(TrackingCategory.Notification, 'on noti center', {
      noti_id: id,
      noti_order: order,
      publish_time: triggerTimeUtc,
    });
  });
  // Goes to both the list and its content. In the content, it lets the first and last rows scroll
  // clear of the header and the tab bar.
  const padding = { paddingTop: BELOW_HEADER, paddingBottom: useBottomTabHeight() + 32 };
  return (
    <ScreenBox px="0" edges={['top']}>
      <SectionList
        sections={sections}
        keyExtractor={({ id }) => id}
        renderItem={({ item, index }) => (
          <View mb="12">
            <NotificationItem news={item} order={index} onPress={open} />
          </View>
        )}
        renderSectionHeader={({ section: { title } }) => (
          <View height={TITLE_HEIGHT} justifyContent="center">
            <Text role="heading" variant="body-s-strong" color="text-subdued">
              {title}
            </Text>
          </View>
        )}
        getItemLayout={(_sections, index) => places[index] ?? { index, length: 0, offset: 0 }}
        stickySectionHeadersEnabled={false}
        initialNumToRender={10}
        onEndReached={loadMore}
        onEndReachedThreshold={0.5}
        scrollEventThrottle={16}
        onScroll={({ nativeEvent }) => {
          // A shared value does not render the screen again, which React state would do at each
          // scroll event. `floor` goes downwards: 37.8 becomes 37, and -0.5 becomes -1 when the
          // list is pulled beyond its top.
          contentOffset.value = Math.floor(nativeEvent.contentOffset.y);
        }}
        refreshControl={
          <RefreshControl
            refreshing={isRefreshing}
            onRefresh={pull}
            progressViewOffset={BELOW_HEADER}
            tintColor={useSorrel().colors['icon-subdued']}
          />
        }
        ListEmptyComponent={isLoading ? <NotificationListBone /> : isError ? undefined : <NoNews />}
        ListFooterComponent={
          isLoadingMore ? (
            <View alignItems="center" my="16">
              <CircleIndicator />
            </View>
          ) : isError && !isLoading ? (
            <ListFailure my="24" subtitle={label.failed} onRetry={retry} />
          ) : undefined
        }
        style={clearOfBars(padding)}
        contentContainerStyle={[{ paddingHorizontal: 20 }, padding]}
      />
      <MarbleHeader contentOffset={contentOffset}>
        <Text role="heading" variant="h4" flex={1} ml="12">
          {label.screenTitle}
        </Text>
      </MarbleHeader>
    </ScreenBox>
  );
}

/** Two days of news, while the first page is being loaded. */
const NotificationListBone = () =>
  [0, 1].map(day => (
    <View key={day}>
      <View height={TITLE_HEIGHT} justifyContent="center">
        <Shimmer initialLayout={{ width: 150, height: 16 }} />
      </View>
      {[0, 1, 2, 3].map(row => (
        <View
          key={row}
          height={ITEM_HEIGHT}
          mb="12"
          flexDirection="row"
          alignItems="center"
          gap="12"
        >
          <View flex={1} gap="16">
            <View height={16}>
              <Shimmer />
            </View>
            <View height={32}>
              <Shimmer />
            </View>
          </View>
          <Shimmer borderRadius="12" initialLayout={{ width: 64, height: 64 }} />
        </View>
      ))}
    </View>
  ));

/**
 * Appears only once loading has ended without an error, as a failure has its own message in the
 * list's footer. The text sits at the lower edge of a box that takes 30% of the window's height,
 * so its place follows the size of the screen.
 */
const NoNews = () => (
  <View height={0.3 * WINDOW_HEIGHT} justifyContent="flex-end">
    <ListEmpty isAssets errorEmoji="📦" title={label.listEmpty} />
  </View>
);

/** Reports the first news to analytics, when the tab is opened or its first page has loaded. */
function useReadTracking(items: readonly News[], isLoading: boolean): void {
  // The focus effect depends on this handler and not on `items`, so that further pages are no
  // reason to report again.
  const report = useLatestHandler(() => {
    // Never more than ten ids, however many pages are loaded. A shorter or empty list is sent as
    // it is.
    const noti_list = items.slice(0, 10).map(({ id }) => id);
    trackingManager.sendEvent(
      TrackingActionType.Access,
      TrackingCategory.Notification,
      'on noti center',
      { action_properties: { noti_list } },
    );
  });
  useFocusEffect(
    useCallback(() => {
      // The effect runs on focus, and again if `isLoading` changes while the tab has the focus. A
      // tab opened during the first load therefore stays silent until that load ends.
      if (!isLoading) report();
    }, [isLoading, report]),
  );
}
