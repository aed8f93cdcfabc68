import { type Insets, StyleSheet, View } from 'react-native';

/** Extends a pressable's touch area by `inset` points on each side. */
export const createHitSlop = (inset: number): Required<Insets> => ({
  top: inset,
  right: inset,
  bottom: inset,
  left: inset,
});

/** How far a small pressable can be touched beyond its edges. */
export const DEFAULT_HIT_SLOP = createHitSlop(10);

/** The least size of a touch target, in points. */
const FINGER = 44;

type TouchAreaProps = { hitSlop?: number | Insets | null };

/**
 * Enlarges the touch area of a touchable: by its `hitSlop`, which browsers ignore, and to at least 44 × 44 points. It
 * lies behind the touchable's content.
 */
export function TouchArea({ hitSlop }: TouchAreaProps) {
  const slop = typeof hitSlop === 'number' ? createHitSlop(hitSlop) : hitSlop;
  return (
    <View style={[styles.slop, slop && outset(slop)]}>
      <View collapsable={false} style={styles.finger} />
    </View>
  );
}

const outset = ({ top = 0, right = 0, bottom = 0, left = 0 }: Insets) => ({
  top: -top,
  right: -right,
  bottom: -bottom,
  left: -left,
});

const styles = StyleSheet.create({
  slop: {
    position: 'absolute',
    top: 0,
    right: 0,
    bottom: 0,
    left: 0,
    alignItems: 'center',
    justifyContent: 'center',
  },
  finger: { width: FINGER, height: FINGER },
});
