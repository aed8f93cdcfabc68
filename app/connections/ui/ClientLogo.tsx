/*
 * Draws a dApp's logo as a rounded square and, if a chain is given, lays that network's badge over
 * its bottom right corner. The address of the logo passes through `toSafeIcon` before it is
 * loaded.
 */
import { ChainBadge } from 'app/chains/ui/ChainBadge';
import { useChainConfigByChainId } from 'app/chains/ui/useChainConfigs';
import { View } from 'app/design-system';
import type { ViewProps } from 'app/design-system/base/View';
import { AdaptiveImage } from 'app/design-system/image/AdaptiveImage';
import { toSafeIcon } from '../toSafeIcon';

type ClientLogoProps = Omit<ViewProps, 'children'> & {
  /** If this isn't an image, a placeholder is shown. */
  uri?: string;
  size?: number;
  /** If set, the logo gets this network's badge. */
  chainId?: number;
};

export const ClientLogo = ({ uri = '', size = 60, chainId, ...props }: ClientLogoProps) => (
  <View aria-hidden width={size} height={size} {...props}>
    <View flex={1} borderRadius="8" overflow="hidden">
      <AdaptiveImage source={{ uri: toSafeIcon(uri) }} size={size} contentFit="contain" />
    </View>
    {chainId !== undefined && <NetworkBadge chainId={chainId} />}
  </View>
);

/**
 * A component of its own, so that its hook runs only if there is a chain. It overhangs the logo by
 * 5, so it must stay outside the `View` that clips.
 */
const NetworkBadge = ({ chainId }: { chainId: number }) => (
  <View position="absolute" right={-5} bottom={-5}>
    <ChainBadge chainConfig={useChainConfigByChainId(chainId)} size={20} />
  </View>
);
