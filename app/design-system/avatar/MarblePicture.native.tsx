import { Image, StyleSheet, View } from 'react-native';
import type { MarblePictureProps } from './MarblePicture';
import { generateColors } from './marble';

const shapes = [
  require('app/assets/marble/shape-1.png'),
  require('app/assets/marble/shape-2.png'),
] as const;

/** The shape images are 114 units wide and the avatar 80, so that a rotated shape still covers the corners. */
const SHAPE_SHARE = 114 / 80;

/**
 * The avatar on phones. SVG blurs look different on each system and are too slow in a list, so the images of the shapes
 * are already blurred.
 */
export function MarblePicture({ name, size }: MarblePictureProps) {
  const [ground, first, second] = generateColors(name);
  const side = size * SHAPE_SHARE;
  const place = { width: side, height: side, left: (size - side) / 2, top: (size - side) / 2 };
  return (
    <View
      style={[
        styles.picture,
        // The corner radius of the mask in `createAvatarMarble`, in points. There, it is 2 * size, in units of 1/80 of
        // the avatar's width.
        { width: size, height: size, borderRadius: (size * size) / 40 },
        { backgroundColor: ground.color },
      ]}
    >
      {[first, second].map(({ color, rotate }, index) => (
        <View key={index} style={[styles.shape, place, index === 1 && styles.overlay]}>
          <Image
            source={shapes[index]}
            tintColor={color}
            style={{ width: side, height: side, transform: [{ rotate: `${rotate}deg` }] }}
          />
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  picture: { overflow: 'hidden', isolation: 'isolate' },
  shape: { position: 'absolute' },
  overlay: { mixBlendMode: 'overlay' },
});
