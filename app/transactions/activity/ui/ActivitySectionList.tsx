import { useCurrentChainConfig } from 'app/chains/ui/useChainConfigs';
import { useBottomTabHeight } from 'app/core/navigation/bottomTabs';
import { useCompositedMainNavigation } from 'app/core/navigation/useNavigation';
import {
  TrackingActionType,
  TrackingCategory,
  trackingManager,
} from 'app/core/tracking/trackingManager';
import { Button, Text, View } from 'app/design-system';
import { ReanimatedView } from 'app/design-system/base/View';
import appLabels from 'app/design-system/labels/appLabels';
import { ListEmpty } from 'app/design-system/layout/ListEmpty';
import { CircleIndicator } from 'app/design-system/shimmer/CircleIndicator';
import { LoadingLayer } from 'app/design-system/shimmer/LoadingLayer';
import { Shimmer } from 'app/design-system/shimmer/Shimmer';
import type { Ref } from 'react';
import { SectionList, type SectionListProps } from 'react-native';
import { FadeIn } from 'react-native-reanimated';
import type { ActivityRecord } from '../ActivityRecord';
import { ACTIVITY_ITEM_HEIGHT, ActivityItem } from './ActivityItem';
import type { ActivitySection } from './useActivities';

const label = appLabels.activity;

type ActivitySectionListProps = Omit<
  SectionListProps<ActivityRecord, ActivitySection>,
  'renderItem' | 'sections'
> & {
  ref?: Ref<SectionList<ActivityRecord, ActivitySection>>;
  sections: ActivitySection[];
  onPressActivity: (activity: ActivityRecord) => void;
  isLoading: boolean;
  isError: boolean;
  isFetchingNextPage: boolean;
};

/** Activities by day. It draws those in sight only. */
export function ActivitySectionList({
  sections,
  onPressActivity,
  isLoading,
  isError,
  isFetchingNextPage,
  contentContainerStyle,
  ...props
}: ActivitySectionListProps) {
  const tabHeight = useBottomTabHeight();
  return (
    <SectionList
      sections={sections}
      keyExtractor={({ sigId }) => sigId}
      renderItem={({ item }) => <ActivityItem activity={item} onPress={onPressActivity} />}
      renderSectionHeader={({ section: { title } }) => (
        <View pt="8">
          <Text role="heading" variant="body-s-strong" color="text-subdued">
            {title}
          </Text>
        </View>
      )}
      stickySectionHeadersEnabled={false}
      initialNumToRender={10}
      maxToRenderPerBatch={10}
      onEndReachedThreshold={0.5}
      scrollEventThrottle={16}
      showsVerticalScrollIndicator={false}
      ListEmptyComponent={isLoading ? undefined : <ActivityListEmptyComponent isError={isError} />}
      ListFooterComponent={<Footer isLoading={isLoading} isFetchingNextPage={isFetchingNextPage} />}
      {...props}
      contentContainerStyle={[
        { paddingHorizontal: 20, gap: 8, paddingBottom: tabHeight + 32 },
        contentContainerStyle,
      ]}
    />
  );
}

interface FooterProps {
  isLoading: boolean;
  isFetchingNextPage: boolean;
}

const Footer = ({ isLoading, isFetchingNextPage }: FooterProps) => (
  <>
    <LoadingLayer isLoading={isLoading} gap="8">
      {BONES}
    </LoadingLayer>
    {isFetchingNextPage && (
      <ReanimatedView entering={FadeIn} alignItems="center" mt="16" mb="24">
        <CircleIndicator />
      </ReanimatedView>
    )}
  </>
);

const BONES = Array.from({ length: 6 }, (_, index) => (
  <View key={index} height={ACTIVITY_ITEM_HEIGHT}>
    <Shimmer borderRadius="card" />
  </View>
));

export function ActivityListEmptyComponent({ isError }: { isError: boolean }) {
  const navigation = useCompositedMainNavigation();
  const isCustomNetwork = useCurrentChainConfig()?.isCustom;
  if (isError) {
    return <ListEmpty title={label.error.title} subtitle={label.error.description} mt="48" />;
  }
  return (
    <ListEmpty
      isAssets
      errorEmoji="📦"
      title={label.empty.title}
      subtitle={label.empty.description}
      mt="48"
    >
      {!isCustomNetwork && (
        <Button
          variant="subtle"
          size="small"
          mt="16"
          onPress={() => {
            trackingManager.sendEvent(
              TrackingActionType.Click,
              TrackingCategory.Activity,
              'Click on Deposit',
            );
            navigation.navigate('Deposit');
          }}
        >
          {label.empty.receive}
        </Button>
      )}
    </ListEmpty>
  );
}
