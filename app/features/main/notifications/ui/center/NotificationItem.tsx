/*
 * Draws one row of the news list, with title and description on the left and picture and time of
 * day on the right. A press hands the row's own item and index back, so one handler can serve all
 * rows, and `memo` skips rows whose props have not changed.
 */
import { Text, View } from 'app/design-system';
import { DateTimeFormat, formatDateTime } from 'app/design-system/time/formatDateTime';
import { StyledTouchableOpacity } from 'app/design-system/touchable/StyledTouchableOpacity';
import { memo } from 'react';
import type { NotificationItem as News } from '../../state/notificationsApi';
import { NewsIcon } from '../NewsIcon';

/**
 * The list computes its row positions from this height instead of measuring, so the row must not
 * grow with its content. That is why both texts end after two lines.
 */
export const ITEM_HEIGHT = 112;

interface NotificationItemProps {
  news: News;
  /** The item's index within its day, for analytics. */
  order: number;
  onPress: (news: News, order: number) => void;
}

export const NotificationItem = memo(function NotificationItem({
  news,
  order,
  onPress,
}: NotificationItemProps) {
  const { title, description, iconUrl, triggerTimeUtc } = news;
  return (
    <StyledTouchableOpacity
      height={ITEM_HEIGHT}
      flexDirection="row"
      alignItems="center"
      gap="12"
      px="16"
      borderRadius="16"
      backgroundColor="surface-default"
      hitSlop={0}
      onPress={() => onPress(news, order)}
    >
      <View flex={1} gap="4">
        <Text variant="body-s-strong" numberOfLines={2}>
          {title}
        </Text>
        <Text variant="body-s" color="text-subdued" numberOfLines={2}>
          {description}
        </Text>
      </View>
      <View alignItems="center" gap="4">
        <NewsIcon url={iconUrl} />
        <Text variant="body-xs" color="text-subdued" fontVariant={['tabular-nums']}>
          {formatDateTime(triggerTimeUtc * 1000, DateTimeFormat.TIME_WITHOUT_SECOND)}
        </Text>
      </View>
    </StyledTouchableOpacity>
  );
});
