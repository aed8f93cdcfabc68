import { StyleSheet, View, type ViewStyle } from 'react-native';
import { ReanimatedView } from '../base/View';
import type { BlurProps } from './BlurProps';

/** A browser's pixels of blur for the full strength. */
const FULL_BLUR = 20;
const GROUNDS = { dark: [25, 0.78], extraDark: [37, 0.9] } as const;

/** The package's own blur for browsers makes colours glare. */
export function Blur({ type, strength, style, ...props }: BlurProps) {
  const [tone, opacity] = GROUNDS[type];
  const backgroundColor = `rgba(${tone}, ${tone}, ${tone}, ${opacity * strength})`;
  // On the box that fades in: what a faded box holds blurs nothing outside it.
  const blur = { backdropFilter: `blur(${FULL_BLUR * strength}px)` } as ViewStyle;
  return (
    <ReanimatedView {...props} style={[style, blur]}>
      <View style={[StyleSheet.absoluteFill, { backgroundColor }]} />
    </ReanimatedView>
  );
}
