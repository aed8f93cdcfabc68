/*
 * Flips an icon left to right. Placed last in a style array, it replaces an earlier `transform`.
 */
import { StyleSheet } from 'react-native';

export const iconStyles = StyleSheet.create({
  mirroredTransform: { transform: [{ scaleX: -1 }] },
});
