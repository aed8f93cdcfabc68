import { Image, StyleSheet, View } from 'react-native';
import type { MarblePictureProps } from './MarblePicture';
import { generateColors } from './marble';

const shapes = [
  require('app/assets/marble/shape-1.png'),
  require('app/assets/marble/shape-2.png'),
] as const;

/** The shapes are drawn on a square of 114 where the picture has 80, so that they can be turned. */
const SHAPE_SHARE = 114 / 80;

/**
 * The same picture on phones. Their SVG blurs look different on each system and cost too much in a
 * list, so the shapes are blurred already.
 */
export function MarblePicture({ name, size }: MarblePictureProps) {
  const [ground, first, second] = generateColors(name);
  const side = size * SHAPE_SHARE;
  const place = { width: side, height: side, left: (size - side) / 2, top: (size - side) / 2 };
  return (
    <View
      style={[
        styles.picture,
        // The corner of the SVG's mask, in points.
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
