import { Text, View } from 'app/design-system';
import type { ViewProps } from 'app/design-system/base/View';
import { Image } from 'expo-image';
import { useState } from 'react';
import type { ImageStyle, StyleProp, ViewStyle } from 'react-native';
import type { ChainConfig } from '../ChainConfig';
import { storedLogoUrl } from '../chainUrls';
import { ErrorChainImg } from './ErrorChainImg';

interface ChainBadgeProps {
  chainConfig?: ChainConfig;
  size?: number;
  /** A logo in place of the network's own. */
  uri?: string;
  /** Takes the logo from the image store. */
  cdnType?: 'colorful' | 'plain';
  borderless?: boolean;
  style?: StyleProp<ImageStyle & ViewStyle>;
}

/** The picture of a network: a logo, or a letter for test and custom networks. */
export function ChainBadge({
  chainConfig,
  size = 24,
  uri,
  cdnType,
  borderless = false,
  style,
}: ChainBadgeProps) {
  const [failedLogo, setFailedLogo] = useState<string>();
  const logo = chainConfig && getLogo(chainConfig, uri, cdnType);

  if (!chainConfig || failedLogo === logo) {
    return (
      <Frame size={size} borderWidth={borderless ? 0 : 1} style={style}>
        <ErrorChainImg />
      </Frame>
    );
  }
  if (chainConfig.logoUrl && chainConfig.isMainnet && !chainConfig.isCustom) {
    return (
      <Image
        source={logo}
        contentFit="contain"
        style={[{ width: size, height: size }, style]}
        onError={() => setFailedLogo(logo)}
      />
    );
  }
  return (
    <Frame size={size} borderWidth={1} style={style}>
      <Text variant="body-s-strong" color="black-8">
        {chainConfig.displayName.charAt(0).toUpperCase()}
      </Text>
    </Frame>
  );
}

function getLogo(
  { chainId, logoUrl = '' }: ChainConfig,
  uri?: string,
  cdnType?: 'colorful' | 'plain',
) {
  return cdnType ? storedLogoUrl(chainId, cdnType) : (uri ?? logoUrl);
}

const Frame = ({ size, ...props }: ViewProps & { size: number }) => (
  <View
    width={size}
    height={size}
    alignItems="center"
    justifyContent="center"
    backgroundColor="white-0"
    borderRadius="button-rounded"
    borderColor="border-default"
    aria-hidden
    {...props}
  />
);
