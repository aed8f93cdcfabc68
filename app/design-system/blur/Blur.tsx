import { StyleSheet, View } from 'react-native';
import type { BlurProps } from './BlurProps';

/** A browser's pixels of blur for the full strength. */
const FULL_BLUR = 20;
const GROUNDS = { dark: [25, 0.78], extraDark: [37, 0.9] } as const;

/** The package's own blur for browsers makes colours glare. */
export function Blur({ type, strength }: BlurProps) {
  const [tone, opacity] = GROUNDS[type];
  const look = {
    backgroundColor: `rgba(${tone}, ${tone}, ${tone}, ${opacity * strength})`,
    backdropFilter: `blur(${FULL_BLUR * strength}px)`,
  };
  return <View style={[StyleSheet.absoluteFill, look]} />;
}
