import { View } from 'app/design-system';
import { SweepingLight } from 'app/design-system/shimmer/Shimmer';
import type { RadiusKey } from 'app/design-system/tokens/sizes';

/** The placeholder of a token's row while it loads. */
export const TokenWatchlistItemBone = () => (
  <View flexDirection="row" alignItems="center" testID="shimmerInner" aria-hidden>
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

type BarProps = { width: number; height: number; borderRadius?: RadiusKey };

/** A `Shimmer` that doesn't fade in: otherwise the list would look empty at first. */
const Bar = (props: BarProps) => (
  <View
    maxWidth="100%"
    overflow="hidden"
    backgroundColor="surface-secondary-default"
    borderRadius="input"
    {...props}
  >
    <SweepingLight />
  </View>
);
