import { View } from 'app/design-system';
import { ReanimatedView } from 'app/design-system/base/View';
import { RemoteImage } from 'app/design-system/image/RemoteImage';
import type { ImageProps } from 'expo-image';
import { useState } from 'react';
import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';

const PLACEHOLDER = require('app/assets/placeholders/nft.png');

type NftReelItemProps = Pick<ImageProps, 'contentFit' | 'priority' | 'blurRadius'> & {
  /** If the URL is invalid, the placeholder is shown. */
  bannerUrl: string;
  style: StyleProp<ViewStyle>;
};

/**
 * The image of a collection or an NFT. It fades in only when all of it has loaded: otherwise a browser would show the
 * upper part of a large image, or the icon of a broken one.
 */
export function NftReelItem({ bannerUrl, style, ...props }: NftReelItemProps) {
  const [loaded, setLoaded] = useState<string>();
  const isLoaded = loaded === bannerUrl;
  return (
    <View overflow="hidden" style={style}>
      {!isLoaded && (
        <RemoteImage
          {...props}
          source={PLACEHOLDER}
          contentFit="cover"
          style={StyleSheet.absoluteFill}
        />
      )}
      {URL.canParse(bannerUrl) && (
        <ReanimatedView
          key={bannerUrl}
          style={[StyleSheet.absoluteFill, FADING, { opacity: isLoaded ? 1 : 0 }]}
        >
          <RemoteImage
            {...props}
            source={bannerUrl}
            style={StyleSheet.absoluteFill}
            onLoad={() => setLoaded(bannerUrl)}
          />
        </ReanimatedView>
      )}
    </View>
  );
}

const FADING = { transitionProperty: 'opacity', transitionDuration: 200 } as const;
