import { ChainBadge } from 'app/chains/ui/ChainBadge';
import { useChainConfigByChainId } from 'app/chains/ui/useChainConfigs';
import { View } from 'app/design-system';
import type { ViewProps } from 'app/design-system/base/View';
import { AdaptiveImage } from 'app/design-system/image/AdaptiveImage';
import { memo, useState } from 'react';

const PLACEHOLDER = require('app/assets/placeholders/token.png');
const FILL = { width: '100%', height: '100%' } as const;
const LARGEST_CHAIN_BADGE = 32;
const CHAIN_SHARE = 0.666666;

type TokenBadgeProps = ViewProps & {
  /** The logo's address; what is none shows the placeholder. */
  source: string;
  /** Adds the network's badge, and the room that it needs. */
  chainId?: number;
  size?: number;
};

/** The logo of a token, with that of its network at the corner. */
export const TokenBadge = memo(function TokenBadge({
  source,
  chainId,
  size = 36,
  ...props
}: TokenBadgeProps) {
  const chainSize = Math.min(LARGEST_CHAIN_BADGE, Math.floor(CHAIN_SHARE * size));
  const inset = chainId === undefined ? 0 : chainSize / 4;
  return (
    <View
      testID="tokenBadge"
      aria-hidden
      width={size + inset}
      height={size + inset}
      style={{ paddingRight: inset, paddingBottom: inset }}
      {...props}
    >
      <View flex={1} borderRadius="circle" overflow="hidden">
        <Logo key={source} source={source} />
      </View>
      {chainId !== undefined && <CornerBadge chainId={chainId} size={chainSize} />}
    </View>
  );
});

/** A new one for each address: what was wrong with the last logo says nothing about this one. */
function Logo({ source }: { source: string }) {
  const [hasFailed, setFailed] = useState(false);
  if (hasFailed || !URL.canParse(source)) {
    return <AdaptiveImage source={PLACEHOLDER} defaultSource={null} style={FILL} />;
  }
  return (
    <View flex={1} backgroundColor="surface-neutral-subdued">
      <AdaptiveImage
        source={{ uri: source }}
        defaultSource={null}
        contentFit="cover"
        style={FILL}
        onError={() => setFailed(true)}
      />
    </View>
  );
}

function CornerBadge({ chainId, size }: { chainId: number; size: number }) {
  const chainConfig = useChainConfigByChainId(chainId);
  return (
    <View position="absolute" right={0} bottom={0}>
      <ChainBadge chainConfig={chainConfig} size={size} />
    </View>
  );
}
