/*
 * Lays an `expo-blur` view over the whole of an animated box; a `strength` of 0.2 becomes an
 * intensity of 20.
 */
import { BlurView } from 'expo-blur';
import { StyleSheet } from 'react-native';
import { ReanimatedView } from '../base/View';
import type { BlurProps } from './BlurProps';

const TINTS = { dark: 'dark', extraDark: 'systemThickMaterialDark' } as const;

export const Blur = ({ type, strength, ...props }: BlurProps) => (
  <ReanimatedView {...props}>
    <BlurView tint={TINTS[type]} intensity={100 * strength} style={StyleSheet.absoluteFill} />
  </ReanimatedView>
);
