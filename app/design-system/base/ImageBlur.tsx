import { Image, type ImageProps, type ImageSource } from 'expo-image';
import { type StyleProp, View, type ViewStyle } from 'react-native';
import { useFailure } from '../image/useFailure';

type ImageBlurProps = Omit<ImageProps, 'source' | 'style'> & {
  source: ImageSource | number | string;
  /** Shown instead if `source` can't be loaded. */
  defaultSrc?: ImageSource | number | string;
  /** The side of a square, or a width and height. By default the image fills its parent. */
  size?: number | { width: number; height: number };
  blur?: number;
  opacity?: number;
  containerStyle?: StyleProp<ViewStyle>;
};

/** A blurred image to put behind content. */
export function ImageBlur({
  source,
  defaultSrc,
  size,
  blur = 4,
  opacity = 1,
  containerStyle,
  ...props
}: ImageBlurProps) {
  const [failedSource, setFailedSource] = useFailure<ImageBlurProps['source'] | undefined>(
    undefined,
  );
  const shown = failedSource === source ? defaultSrc : source;
  const fixed = typeof size === 'number' ? { width: size, height: size } : size;
  return (
    <View style={[{ flex: 1, opacity, overflow: 'hidden' }, containerStyle, fixed]}>
      <Image
        source={shown}
        contentFit="cover"
        blurRadius={blur}
        style={{ position: 'absolute', top: 0, right: 0, bottom: 0, left: 0 }}
        onError={() => setFailedSource(source)}
        {...props}
      />
    </View>
  );
}
