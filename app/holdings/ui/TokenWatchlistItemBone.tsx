import { View } from 'app/design-system';
import { Shimmer, type ShimmerProps } from 'app/design-system/shimmer/Shimmer';

/** Stands in the place of one token's row while it loads. */
export const TokenWatchlistItemBone = () => (
  <View flexDirection="row" alignItems="center">
    <Bar width={36} height={36} borderRadius="circle" />
    <View flex={1} flexDirection="row" justifyContent="space-between" ml="12">
      <View flexShrink={1} gap="6">
        <Bar width={120} height={16} />
        <Bar width={80} height={12} />
      </View>
      <View gap="6" alignItems="flex-end">
        <Bar width={120} height={16} />
        <Bar width={80} height={12} />
      </View>
    </View>
  </View>
);

type BarProps = Pick<ShimmerProps, 'borderRadius'> & { width: number; height: number };

/** It is there at once: rows that fade in would leave the list empty at first. */
const Bar = ({ width, height, ...props }: BarProps) => (
  <Shimmer initialLayout={{ width, height }} entering={undefined} maxWidth="100%" {...props} />
);
