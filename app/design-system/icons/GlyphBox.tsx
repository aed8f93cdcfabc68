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

/** A square SVG that doesn't shrink in a crowded row. */
export function GlyphBox({ grid, size, style, children }: GlyphBoxProps) {
  // Phones apply an opacity, or a transform in a nested style list, twice: to the SVG's root and to its content. So the
  // style is flattened, and the opacity is a prop.
  const { opacity, ...rest } = StyleSheet.flatten([style]) ?? {};
  // The size is part of the style, since phones treat a size prop of 0 as missing.
  const box = { flexShrink: 0, ...rest, width: size, height: size };
  return (
    <Svg viewBox={`0 0 ${grid} ${grid}`} fill="none" opacity={opacity} style={box}>
      {children}
    </Svg>
  );
}
