/*
 * Draws a collection's logo as a rounded square and, if a chain is given, lets the network's badge
 * overlap its lower right corner. The outer box grows by an inset and is padded by the same amount
 * on the right and at the bottom, so the logo keeps its `size` while the badge sticks out. A URL
 * that doesn't parse, or whose image failed to load, leads to the placeholder instead.
 */
import { View } from 'app/design-system';
import type { ViewProps } from 'app/design-system/base/View';
import { AdaptiveImage } from 'app/design-system/image/AdaptiveImage';
import { useFailure } from 'app/design-system/image/useFailure';
import { useSorrel } from 'app/design-system/theme/useSorrel';
import { memo } from 'react';
import { StyleSheet } from 'react-native';
import { Path, Svg } from 'react-native-svg';
import { CornerBadge } from './TokenBadge';

const CHAIN_SHARE = 0.666666;

type NftBadgeProps = Omit<ViewProps, 'children'> & {
  /** The logo's URL. If it is invalid, the placeholder is shown. */
  source: string;
  /** Adds the network's badge, and the space that it needs. */
  chainId?: number;
  size?: number;
};

/** The logo of a collection, with that of its network at the corner. */
export const NftBadge = memo(function NftBadge({
  source,
  chainId,
  size = 36,
  style,
  ...props
}: NftBadgeProps) {
  // Stores the URL that failed, so that a new logo is tried again.
  const [failed, setFailed] = useFailure<string | undefined>(undefined);
  // A relative path doesn't parse either, so it leads to the placeholder without a request.
  const isShown = source !== failed && URL.canParse(source);
  // Rounded down to whole units: the default size of 36 gives 23.999976, and so 23.
  const chainSize = Math.floor(CHAIN_SHARE * size);
  // A quarter of the badge sticks out: 23 / 4 = 5.75, which makes the box 41.75 wide around a logo
  // of 36.
  const inset = chainId === undefined ? 0 : chainSize / 4;
  return (
    <View
      aria-hidden
      width={size + inset}
      height={size + inset}
      {...props}
      style={[{ paddingRight: inset, paddingBottom: inset }, style]}
    >
      <View
        flex={1}
        alignItems="center"
        justifyContent="center"
        borderRadius="8"
        borderWidth={1}
        borderColor="border-subdued"
        backgroundColor={isShown ? 'background-default' : 'surface-neutral-subdued'}
        overflow="hidden"
      >
        {isShown ? (
          <AdaptiveImage
            source={{ uri: source }}
            defaultSource={null}
            contentFit="cover"
            style={StyleSheet.absoluteFill}
            onError={() => setFailed(source)}
          />
        ) : (
          <Placeholder />
        )}
      </View>
      {chainId !== undefined && <CornerBadge chainId={chainId} size={chainSize} />}
    </View>
  );
});

function Placeholder() {
  // `Path` needs a colour value, not the name of a theme colour as `View` takes.
  const stroke = useSorrel().colors['icon-on-subdued'];
  return (
    <Svg width={24} height={24} viewBox="0 0 24 24">
      <Path
        d="M3.5 7V5.5a2 2 0 0 1 2-2H7M17 3.5h1.5a2 2 0 0 1 2 2V7M20.5 17v1.5a2 2 0 0 1-2 2H17M7 20.5H5.5a2 2 0 0 1-2-2V17M10 3.5h.5M13.5 3.5h.5M10 20.5h.5M13.5 20.5h.5M3.5 10v.5M3.5 13.5v.5M20.5 10v.5M20.5 13.5v.5M12 8v8M8 12h8"
        fill="none"
        stroke={stroke}
        strokeWidth={2}
        strokeLinecap="round"
      />
    </Svg>
  );
}
