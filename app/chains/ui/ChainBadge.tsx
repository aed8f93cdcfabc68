import { Text, View } from 'app/design-system';
import type { ViewProps } from 'app/design-system/base/View';
import { useFailure } from 'app/design-system/image/useFailure';
import { Image } from 'expo-image';
import type { ImageStyle, StyleProp, ViewStyle } from 'react-native';
import { Path, Svg } from 'react-native-svg';
import type { ChainConfig } from '../ChainConfig';
import { storedLogoUrl } from '../chainUrls';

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

/** A network's logo, or its initial for test and custom networks. */
export function ChainBadge({ uri, cdnType, ...props }: ChainBadgeProps) {
  const { chainConfig } = props;
  const logo = cdnType && chainConfig ? storedLogoUrl(chainConfig.chainId, cdnType) : uri;
  const source = logo ?? chainConfig?.logoUrl;
  // The `key` resets the badge when the logo changes. Otherwise it would still count as failed if the previous logo
  // did.
  return <Badge key={source} source={source} {...props} />;
}

type BadgeProps = Omit<ChainBadgeProps, 'uri' | 'cdnType'> & { source?: string };

function Badge({ chainConfig, source, size = 24, borderless = false, style }: BadgeProps) {
  const [hasFailed, setFailed] = useFailure(false);
  if (!chainConfig || hasFailed) {
    return (
      <Frame size={size} borderWidth={borderless ? 0 : 1} style={style}>
        <ErrorChainImg />
      </Frame>
    );
  }
  if (chainConfig.logoUrl && chainConfig.isMainnet && !chainConfig.isCustom) {
    return (
      <Image
        testID="chainLogo"
        source={source}
        contentFit="contain"
        style={[{ width: size, height: size }, style]}
        onError={() => setFailed(true)}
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

/** Replaces an image that is missing or failed to load. */
export const ErrorChainImg = () => (
  <Svg width={14} height={12} viewBox="0 0 14 12">
    <Path
      fill="#15181E"
      fillRule="evenodd"
      d="M1.5 0h11A1.5 1.5 0 0 1 14 1.5v9a1.5 1.5 0 0 1-1.5 1.5h-11A1.5 1.5 0 0 1 0 10.5v-9A1.5 1.5 0 0 1 1.5 0zM1.5 1a.5.5 0 0 0-.5.5v9a.5.5 0 0 0 .5.5h11a.5.5 0 0 0 .5-.5v-9a.5.5 0 0 0-.5-.5zM2 10l3-4.2 2.2 2.7L8.7 7l3.3 3zM9.6 2.6a1.3 1.3 0 1 1 0 2.6 1.3 1.3 0 0 1 0-2.6z"
    />
  </Svg>
);
