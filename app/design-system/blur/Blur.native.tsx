import { BlurView } from 'expo-blur';
import { StyleSheet } from 'react-native';
import type { BlurProps } from './BlurProps';

const TINTS = { dark: 'dark', extraDark: 'systemThickMaterialDark' } as const;

export const Blur = ({ type, strength }: BlurProps) => (
  <BlurView tint={TINTS[type]} intensity={100 * strength} style={StyleSheet.absoluteFill} />
);
