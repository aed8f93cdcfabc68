/*
 * Loads one news item by the id from the route and shows its title, picture and text above a
 * footer with buttons. The screen chooses between the item, a placeholder and a message with a
 * retry, so the inner view can count on having its data. That inner view links text and footer:
 * the footer's measured height pads the text, and the scroll position decides whether the footer
 * hides.
 */
import { type RouteProp, useRoute } from '@react-navigation/native';
import { safeHandleURL } from 'app/core/links/openLinks';
import type { MainParams } from 'app/core/navigation/routes';
import { useCompositedMainNavigation } from 'app/core/navigation/useNavigation';
import {
  TrackingActionType,
  TrackingCategory,
  trackClick,
  trackingManager,
} from 'app/core/tracking/trackingManager';
import { ScreenBox, ScrollView, Text, useLayoutRectangle, View } from 'app/design-system';
import appLabels from 'app/design-system/labels/appLabels';
import { clearOfBars } from 'app/design-system/layout/clearOfBars';
import { ListFailure } from 'app/design-system/list/ListFailure';
import { requestInteractions } from 'app/design-system/time/waiting';
import { useEffect, useState } from 'react';
import { decodeContent } from '../../rules/parseMarkdown';
import {
  type NotificationDetails as Details,
  useGetNotificationDetailsQuery,
} from '../../state/notificationsApi';
import { NewsIcon } from '../NewsIcon';
import { DetailsFooter } from './DetailsFooter';
import { NotificationDetailsBone } from './NotificationDetailsBone';
import { StyledMarkdown } from './StyledMarkdown';

/** A news item with its full text. */
export function NotificationDetails() {
  const { id } = useRoute<RouteProp<MainParams, 'NotificationDetails'>>().params;
  // `currentData` belongs to the current id, so no other item shows while this one loads. A retry
  // after a failure sets `isFetching` again, which brings the placeholder back.
  const { currentData: details, isFetching, refetch } = useGetNotificationDetailsQuery(id);
  const publish_time = details?.triggerTimeUtc;
  useEffect(() => {
    trackingManager.sendEvent(
      TrackingActionType.Access,
      TrackingCategory.Notification,
      'on noti detail',
      { action_properties: { noti_id: id, publish_time } },
    );
  }, [id, publish_time]);
  return (
    <ScreenBox edges={['bottom']}>
      {details ? (
        <News details={details} />
      ) : isFetching ? (
        <NotificationDetailsBone />
      ) : (
        <ListFailure mt="48" title={appLabels.notifications.gone} onRetry={refetch} />
      )}
    </ScreenBox>
  );
}

/**
 * Both distances must be exceeded for the buttons to hide. A text that fits on the screen has
 * nothing left below, so its buttons stay.
 */
const NEAR_START = 20;
const NEAR_END = 40;

function News({ details }: { details: Details }) {
  const navigation = useCompositedMainNavigation();
  // In the middle of a long text, the buttons are hidden to leave it the whole height.
  const [isInMiddle, setInMiddle] = useState(false);
  // The footer floats over the text. Without its height as padding, the last lines could not be
  // scrolled out from under it.
  const [footer, measureFooter] = useLayoutRectangle();
  const { text, isMarkdown } = decodeContent(details.content);
  const follow = (url: string) => {
    // Leaves this screen before the link is handled. In the reverse order, going back could close
    // the screen that the link has just opened.
    navigation.goBack();
    trackClick(TrackingCategory.Notification, 'cta on noti detail', {
      noti_id: details.id,
      cta_url: url,
    });
    requestInteractions(() => void safeHandleURL(url));
  };
  return (
    <>
      <View flexDirection="row" alignItems="center" gap="12" py="16">
        <NewsIcon url={details.iconUrl} />
        <View flex={1}>
          <Text variant="h5" role="heading">
            {details.title}
          </Text>
        </View>
      </View>
      <View height={1} backgroundColor="border-subdued" />
      <ScrollView
        scrollEventThrottle={16}
        showsVerticalScrollIndicator={false}
        style={clearOfBars({ paddingBottom: footer.height })}
        contentContainerStyle={{ paddingBottom: footer.height }}
        onScroll={({ nativeEvent: { contentOffset, contentSize, layoutMeasurement } }) => {
          // The distance still to scroll. With content of 1000 in a view of 600, an offset of 100
          // leaves 300, and the buttons hide. An offset of 370 leaves 30, and they return.
          const below = contentSize.height - layoutMeasurement.height - contentOffset.y;
          setInMiddle(contentOffset.y > NEAR_START && below > NEAR_END);
        }}
      >
        {isMarkdown ? (
          <StyledMarkdown>{text}</StyledMarkdown>
        ) : (
          <Text variant="body-s" my="16">
            {text}
          </Text>
        )}
      </ScrollView>
      <DetailsFooter
        buttons={[details.primaryBtn, details.secondaryBtn]}
        isHidden={isInMiddle}
        height={footer.height}
        onLayout={measureFooter}
        onPress={follow}
      />
    </>
  );
}
