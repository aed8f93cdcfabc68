/*
 * Shows activities by day in a virtualized list whose footer holds the placeholders, the empty
 * state and the failure notice. Titles, rows and gaps have fixed heights, so the position of an
 * item is known before it is rendered; the measured height of the header is added to it. Two
 * triggers ask for the next page through `list.loadMore`: React Native's `onEndReached` and a
 * check on scroll events. Data and paging state arrive together in `list`, and a press on a row
 * goes back to the caller through `onPressActivity`.
 */
import { useCurrentChainConfig } from 'app/chains/ui/useChainConfigs';
import { useBottomTabHeight } from 'app/core/navigation/bottomTabs';
import { useCompositedMainNavigation } from 'app/core/navigation/useNavigation';
import { TrackingCategory, trackClick } from 'app/core/tracking/trackingManager';
import { Button, Text, View } from 'app/design-system';
import { useLatestHandler } from 'app/design-system/base/hooks';
import { ReanimatedView } from 'app/design-system/base/View';
import appLabels from 'app/design-system/labels/appLabels';
import { clearOfBars } from 'app/design-system/layout/clearOfBars';
import { ListEmpty } from 'app/design-system/layout/ListEmpty';
import { ListFailure } from 'app/design-system/list/ListFailure';
import { layOutSections } from 'app/design-system/list/layOutSections';
import { CircleIndicator } from 'app/design-system/shimmer/CircleIndicator';
import { LoadingLayer } from 'app/design-system/shimmer/LoadingLayer';
import { Shimmer } from 'app/design-system/shimmer/Shimmer';
import { useIsViewOnly } from 'app/wallets/ui/useWallets';
import { type ReactElement, type Ref, useMemo, useRef } from 'react';
import {
  type NativeScrollEvent,
  type NativeSyntheticEvent,
  SectionList,
  type SectionListProps,
  type ViewStyle,
} from 'react-native';
import { FadeIn } from 'react-native-reanimated';
import type { ActivityRecord } from '../ActivityRecord';
import { ACTIVITY_ITEM_HEIGHT, ActivityItem } from './ActivityItem';
import type { ActivityList, ActivitySection } from './useActivities';

const label = appLabels.activity;

/**
 * `renderItem` and `sections` are left out because the component sets them itself.
 * `contentContainerStyle` returns below as a plain `ViewStyle`, which can be spread into the
 * default padding.
 */
type ActivitySectionListProps = Omit<
  SectionListProps<ActivityRecord, ActivitySection>,
  'renderItem' | 'sections' | 'contentContainerStyle'
> & {
  ref?: Ref<SectionList<ActivityRecord, ActivitySection>>;
  list: ActivityList;
  onPressActivity: (activity: ActivityRecord) => void;
  contentContainerStyle?: ViewStyle;
};

const TITLE_HEIGHT = 36;
/**
 * 64 for the item and 8 of space below it make 72. The space is part of the row's wrapper, so the
 * computed positions include it.
 */
const ROW_HEIGHT = ACTIVITY_ITEM_HEIGHT + 8;
const DAY_GAP = 8;

/**
 * These must equal the heights that the title, row and footer are rendered with, or the list looks
 * for items in the wrong places. A day with two rows takes 36 + 2 × 72 + 8 = 188.
 */
const HEIGHTS = { title: TITLE_HEIGHT, row: ROW_HEIGHT, footer: DAY_GAP };

/** Lists activities by day. Only the rows on and near the screen are rendered. */
export function ActivitySectionList({
  list,
  onPressActivity,
  contentContainerStyle,
  ListHeaderComponent,
  onEndReachedThreshold = 0.5,
  onScroll,
  ...props
}: ActivitySectionListProps & { ListHeaderComponent?: ReactElement }) {
  const tabHeight = useBottomTabHeight();
  const content = {
    paddingHorizontal: 20,
    paddingBottom: tabHeight + 32,
    ...contentContainerStyle,
  };
  // `SectionList` counts titles and footers as items too, so `getItemLayout` looks up `places` by
  // that flat index, not by the number of the row.
  const places = useMemo(() => layOutSections(list.sections, HEIGHTS), [list.sections]);
  // Held in a ref, so measuring the header causes no render; `getItemLayout` reads the latest
  // value when it is called. Without a header it stays 0.
  const headerHeight = useRef(0);
  // React Native doesn't call `onEndReached` if the user gets to the end before the last row is rendered.
  const follow = useLatestHandler((event: NativeSyntheticEvent<NativeScrollEvent>) => {
    const { contentOffset, contentSize, layoutMeasurement } = event.nativeEvent;
    // The distance left to scroll. With content of 2000, a viewport of 800 and an offset of 900,
    // 300 is left. That is within 0.5 × 800 = 400, so more is loaded.
    const left = contentSize.height - layoutMeasurement.height - contentOffset.y;
    if (left <= onEndReachedThreshold * layoutMeasurement.height) list.loadMore();
    // `onScroll` was taken out of `props`, where it would have replaced `follow`, so the caller's
    // handler has to be called here.
    onScroll?.(event);
  });
  return (
    <SectionList
      sections={list.sections}
      getItemLayout={(_sections, index) => {
        // An index without a place gets a height of 0 instead of an exception.
        const { length = 0, offset = 0 } = places[index] ?? {};
        return { index, length, offset: headerHeight.current + offset };
      }}
      keyExtractor={({ sigId }) => sigId}
      renderItem={({ item }) => (
        <View height={ROW_HEIGHT}>
          <ActivityItem activity={item} onPress={onPressActivity} />
        </View>
      )}
      renderSectionHeader={({ section: { title } }) => (
        <View height={TITLE_HEIGHT} py="8">
          <Text role="heading" variant="body-s-strong" color="text-subdued">
            {title}
          </Text>
        </View>
      )}
      renderSectionFooter={() => <View height={DAY_GAP} />}
      ListHeaderComponent={
        ListHeaderComponent && (
          <View
            pb="8"
            onLayout={({ nativeEvent }) => {
              headerHeight.current = nativeEvent.layout.height;
            }}
          >
            {ListHeaderComponent}
          </View>
        )
      }
      stickySectionHeadersEnabled={false}
      initialNumToRender={10}
      maxToRenderPerBatch={10}
      // In screen heights: the visible one, and two on either side.
      windowSize={5}
      onEndReached={list.loadMore}
      onEndReachedThreshold={onEndReachedThreshold}
      onScroll={follow}
      scrollEventThrottle={16}
      showsVerticalScrollIndicator={false}
      ListFooterComponent={<Footer {...list} />}
      {...props}
      style={clearOfBars(content)}
      contentContainerStyle={content}
    />
  );
}

/**
 * Having no sections marks the first load: a placeholder for a day's title is added, and a failure
 * gets a title and a larger margin. Once there are rows, a failure appears below them in the short
 * form. The empty state waits until loading has ended without an error.
 */
const Footer = ({ sections, isLoading, isLoadingMore, isError, retry }: ActivityList) => (
  <>
    <LoadingLayer isLoading={isLoading} gap="8">
      {sections.length === 0 && (
        <Shimmer {...AT_ONCE} initialLayout={TITLE_PLACE} style={{ marginTop: 10 }} />
      )}
      {BONES}
    </LoadingLayer>
    {isLoadingMore && (
      <ReanimatedView entering={FadeIn} alignItems="center" mt="16" mb="24">
        <CircleIndicator />
      </ReanimatedView>
    )}
    {!isLoading && !isError && sections.length === 0 && <NoActivities />}
    {isError && (
      <ReanimatedView entering={AFTER_THE_BONES}>
        <ListFailure
          title={sections.length === 0 ? label.error.title : undefined}
          subtitle={label.error.description}
          mt={sections.length === 0 ? '48' : '16'}
          onRetry={retry}
        />
      </ReanimatedView>
    )}
  </>
);

/** The placeholders don't fade in: until the first page is loaded, there may be nothing else below the header. */
const AT_ONCE = { entering: undefined };
/**
 * The notice stays hidden for 200 ms and then fades in over 200 ms, so it is fully visible after
 * 400 ms.
 */
const AFTER_THE_BONES = FadeIn.delay(200).duration(200);
const TITLE_PLACE = { width: 120, height: 16 };
/**
 * Six placeholders as tall as real items. The elements are created once, when the module loads,
 * and reused for each render.
 */
const BONES = Array.from({ length: 6 }, (_, index) => (
  <View key={index} height={ACTIVITY_ITEM_HEIGHT}>
    <Shimmer {...AT_ONCE} borderRadius="card" />
  </View>
));

function NoActivities() {
  const navigation = useCompositedMainNavigation();
  // `undefined` if there is no chain config, which counts as not custom: the button then depends
  // on `isViewOnly` alone.
  const isCustomNetwork = useCurrentChainConfig()?.isCustom;
  const isViewOnly = useIsViewOnly();
  const receive = () => {
    trackClick(TrackingCategory.Activity, 'Click on Deposit');
    navigation.navigate('Deposit');
  };
  return (
    <ReanimatedView entering={AFTER_THE_BONES}>
      <ListEmpty
        isAssets
        errorEmoji="📦"
        title={label.empty.title}
        subtitle={label.empty.description}
        mt="48"
      >
        {!isCustomNetwork && !isViewOnly && (
          <Button variant="subtle" size="small" mt="16" onPress={receive}>
            {label.empty.receive}
          </Button>
        )}
      </ListEmpty>
    </ReanimatedView>
  );
}
