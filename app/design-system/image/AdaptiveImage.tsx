import type { ImageProps, ImageSource, ImageStyle } from 'expo-image';
import type { StyleProp } from 'react-native';
import { RemoteImage } from './RemoteImage';
import { useFailure } from './useFailure';

const PLACEHOLDER = require('app/assets/placeholders/image.png');

type AdaptiveImageProps = Omit<ImageProps, 'source' | 'style' | 'placeholder'> & {
  source: number | ImageSource;
  /** The side of a square, or a width and height. */
  size?: number | { width: number; height: number };
  /** Shown while the image loads, and if it can't be loaded. `null` shows nothing. */
  defaultSource?: number | null;
  style?: StyleProp<ImageStyle>;
};

/** An image from the network, vector or raster. Its format is read from its content, not from its URL. */
export function AdaptiveImage({
  source,
  size,
  defaultSource = PLACEHOLDER,
  style,
  onError,
  ...props
}: AdaptiveImageProps) {
  const key = typeof source === 'number' ? source : source.uri;
  const [failed, setFailed] = useFailure<typeof key>(undefined);
  // An image without a URL counts as missing, because browsers would draw a frame around it.
  const isMissing = !key || failed === key;
  const sides = typeof size === 'number' ? { width: size, height: size } : size;
  return (
    <RemoteImage
      // Mounts a new image for each URL, so that each gets the same number of tries.
      key={key}
      source={isMissing && defaultSource !== null ? defaultSource : source}
      placeholder={defaultSource}
      placeholderContentFit="cover"
      style={[sides, style]}
      onError={event => {
        setFailed(key);
        onError?.(event);
      }}
      {...props}
    />
  );
}
