import type { ImageProps, ImageSource, ImageStyle } from 'expo-image';
import type { StyleProp } from 'react-native';
import { RemoteImage } from './RemoteImage';
import { useFailure } from './useFailure';

const PLACEHOLDER = require('app/assets/placeholders/image.png');

type AdaptiveImageProps = Omit<ImageProps, 'source' | 'style' | 'placeholder'> & {
  source: number | ImageSource;
  /** The edge of a square, or both sides. */
  size?: number | { width: number; height: number };
  /** Stands while the picture loads, and for one that can't be drawn. Null shows nothing. */
  defaultSource?: number | null;
  style?: StyleProp<ImageStyle>;
};

/**
 * A picture from the network, whatever its kind: what it is, vector or raster, is read from its content
 * and not from its address.
 */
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
  // Browsers draw a frame around a picture without an address.
  const isMissing = !key || failed === key;
  const sides = typeof size === 'number' ? { width: size, height: size } : size;
  return (
    <RemoteImage
      // A new one for each address, which is asked for as often as the last one was.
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
