import { View } from 'app/design-system';
import { TokenBadge } from 'app/holdings/ui/TokenBadge';

interface PairTokenBadgeProps {
  /** The logos of the token that was sold and of the one that was bought. */
  sources: [string, string];
  /** The size of the whole badge. If the logos are side by side, the size of each. */
  size: number;
  /** Shows the logos side by side, with the badge of this network. */
  sideBySide?: { chainId: number };
}

/** The logos of a swap's two tokens. */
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
