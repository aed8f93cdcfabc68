import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { Svg } from 'react-native-svg';

type GlyphBoxProps = {
  /** Side of the square grid that the children are drawn on. */
  grid: number;
  size: number;
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
};

/** A square drawing that keeps its size in a crowded row. */
export function GlyphBox({ grid, size, style, children }: GlyphBoxProps) {
  // Phones apply an opacity, or the transform of a nested style list, to the drawing's root and
  // again to its content. Hence one flat style, and the opacity as a property.
  const { opacity, ...rest } = StyleSheet.flatten([style]) ?? {};
  // The size goes by the style: as a property, phones take 0 for "no size given".
  const box = { flexShrink: 0, ...rest, width: size, height: size };
  return (
    <Svg viewBox={`0 0 ${grid} ${grid}`} fill="none" opacity={opacity} style={box}>
      {children}
    </Svg>
  );
}
