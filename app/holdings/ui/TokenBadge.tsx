import { ChainBadge } from 'app/chains/ui/ChainBadge';
import { useChainConfigByChainId } from 'app/chains/ui/useChainConfigs';
import { View } from 'app/design-system';
import { ReanimatedView, type ViewProps } from 'app/design-system/base/View';
import { AdaptiveImage } from 'app/design-system/image/AdaptiveImage';
import { useFailure } from 'app/design-system/image/useFailure';
import { memo } from 'react';
import { FadeIn } from 'react-native-reanimated';
import { TokenColorListener } from '../logoColor/TokenColorListener';

const PLACEHOLDER = require('app/assets/placeholders/token.png');
const FILL = { width: '100%', height: '100%' } as const;
const LARGEST_CHAIN_BADGE = 32;
const CHAIN_SHARE = 0.666666;

type TokenBadgeProps = Omit<ViewProps, 'children'> & {
  /** The logo's URL. If it is invalid, the placeholder is shown. */
  source: string;
  /** Adds the network's badge, and the space that it needs. */
  chainId?: number;
  size?: number;
  /** The style of the circle around the logo. */
  contentStyle?: ViewProps['style'];
  /** Properties of the placeholder's box. */
  defaultSourceStyle?: ViewProps;
  /** Finds this token's colour in the logo, and stores it. */
  retrieveTokenColor?: { chainId: number; address: string };
};

/** The logo of a token, with that of its network at the corner. */
export const TokenBadge = memo(function TokenBadge({
  source,
  chainId,
  size = 36,
  contentStyle,
  defaultSourceStyle,
  retrieveTokenColor,
  ...props
}: TokenBadgeProps) {
  // Stores the URL that failed, so that a new logo is tried again.
  const [failed, setFailed] = useFailure<string | undefined>(undefined);
  const isShown = source !== failed && URL.canParse(source);
  const chainSize = Math.min(LARGEST_CHAIN_BADGE, Math.floor(CHAIN_SHARE * size));
  const inset = chainId === undefined ? 0 : chainSize / 4;
  return (
    <View
      testID="tokenBadge"
      aria-hidden
      width={size + inset}
      height={size + inset}
      {...props}
      style={[{ paddingRight: inset, paddingBottom: inset }, props.style]}
    >
      <View
        flex={1}
        borderRadius="circle"
        overflow="hidden"
        backgroundColor={isShown ? 'surface-neutral-subdued' : undefined}
        style={contentStyle}
      >
        {isShown ? (
          <AdaptiveImage
            source={{ uri: source }}
            defaultSource={null}
            contentFit="cover"
            style={FILL}
            onError={() => setFailed(source)}
          />
        ) : (
          <View {...defaultSourceStyle} style={[FILL, defaultSourceStyle?.style]}>
            <AdaptiveImage source={PLACEHOLDER} defaultSource={null} style={FILL} />
          </View>
        )}
      </View>
      {chainId !== undefined && <CornerBadge chainId={chainId} size={chainSize} />}
      {retrieveTokenColor && <TokenColorListener {...retrieveTokenColor} logoUrl={source} />}
    </View>
  );
});

/** The network's logo at the lower right corner of an asset's logo. */
export function CornerBadge({ chainId, size }: { chainId: number; size: number }) {
  const chainConfig = useChainConfigByChainId(chainId);
  return (
    <ReanimatedView entering={FadeIn} position="absolute" right={0} bottom={0}>
      <ChainBadge chainConfig={chainConfig} size={size} />
    </ReanimatedView>
  );
}
