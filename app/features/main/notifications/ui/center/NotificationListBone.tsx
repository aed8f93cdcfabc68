/*
 * Stands in for the list with two groups of a title bar and four shimmering blocks. The blocks
 * take their height from the real row, so a change there changes both.
 */
import { View } from 'app/design-system';
import { Shimmer } from 'app/design-system/shimmer/Shimmer';
import { ITEM_HEIGHT } from './NotificationItem';

const TITLE = { width: 150, height: 16 };

/** Two days of news, while the first page is being loaded. */
export const NotificationListBone = () => (
  <View gap="12" pt="12">
    {[0, 1].map(day => (
      <View key={day} gap="12">
        <Shimmer initialLayout={TITLE} />
        {[0, 1, 2, 3].map(row => (
          <View key={row} height={ITEM_HEIGHT}>
            <Shimmer borderRadius="16" />
          </View>
        ))}
      </View>
    ))}
  </View>
);
