import { View } from 'app/design-system';
import { Shimmer } from 'app/design-system/shimmer/Shimmer';

/** Stands in the place of one token's row while it loads. */
export const TokenWatchlistItemBone = () => (
  <View flexDirection="row" alignItems="center">
    <Shimmer initialLayout={{ width: 36, height: 36 }} borderRadius="circle" />
    <View ml="12" gap="6">
      <Shimmer initialLayout={{ width: 120, height: 16 }} />
      <Shimmer initialLayout={{ width: 80, height: 12 }} />
    </View>
    <View flex={1} alignItems="flex-end" gap="6">
      <Shimmer initialLayout={{ width: 120, height: 16 }} />
      <Shimmer initialLayout={{ width: 80, height: 12 }} />
    </View>
  </View>
);
