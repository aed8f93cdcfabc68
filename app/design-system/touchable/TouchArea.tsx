import { type Insets, StyleSheet, View } from 'react-native';

/** Lets a pressable be touched that far beyond its edges. */
export const createHitSlop = (inset: number): Required<Insets> => ({
  top: inset,
  right: inset,
  bottom: inset,
  left: inset,
});

/** How far a small pressable can be touched beyond its edges. */
export const DEFAULT_HIT_SLOP = createHitSlop(10);

/** What a finger hits for sure. */
const FINGER = 44;

type TouchAreaProps = { hitSlop?: number | Insets | null };

/**
 * Lies behind the content of a touchable and takes the touches beside it: as far out as its `hitSlop`
 * says, which browsers don't know, and wherever it is on a square that a finger hits.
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
