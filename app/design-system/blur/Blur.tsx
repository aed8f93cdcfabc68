import { StyleSheet, View, type ViewStyle } from 'react-native';
import { ReanimatedView } from '../base/View';
import type { BlurProps } from './BlurProps';

/** The blur radius at full strength, in CSS pixels. */
const FULL_BLUR = 20;
const GROUNDS = { dark: [25, 0.78], extraDark: [37, 0.9] } as const;

/** The blur in browsers. `expo-blur` oversaturates colours there. */
export function Blur({ type, strength, style, ...props }: BlurProps) {
  const [tone, opacity] = GROUNDS[type];
  const backgroundColor = `rgba(${tone}, ${tone}, ${tone}, ${opacity * strength})`;
  // On the outer box, which also fades in: inside a translucent box, a `backdropFilter` can't blur what is behind that
  // box.
  const blur = { backdropFilter: `blur(${FULL_BLUR * strength}px)` } as ViewStyle;
  return (
    <ReanimatedView {...props} style={[style, blur]}>
      <View style={[StyleSheet.absoluteFill, { backgroundColor }]} />
    </ReanimatedView>
  );
}
