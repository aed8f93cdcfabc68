import { View } from 'app/design-system';
import { TokenBadge } from 'app/holdings/ui/TokenBadge';

interface PairTokenBadgeProps {
  /** The logos of what was given away and of what came for it. */
  sources: [string, string];
  /** Of the whole in a corner-to-corner pair, else of each. */
  size: number;
  /** Stands the logos side by side, with the network's badge. */
  sideBySide?: { chainId: number };
}

/** Two logos that belong together. */
export function PairTokenBadge({
  sources: [first, second],
  size,
  sideBySide,
}: PairTokenBadgeProps) {
  if (sideBySide) {
    return (
      <View flexDirection="row">
        <TokenBadge source={first} size={size} />
        <TokenBadge
          source={second}
          size={size}
          chainId={sideBySide.chainId}
          style={{ marginLeft: -0.2 * size }}
        />
      </View>
    );
  }
  const side = Math.floor(0.6 * size);
  const inset = side / 20;
  return (
    <View width={size} height={size}>
      <TokenBadge source={first} size={side} position="absolute" top={inset} left={inset} />
      <TokenBadge source={second} size={side} position="absolute" right={inset} bottom={inset} />
    </View>
  );
}
