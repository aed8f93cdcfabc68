/*
 * Styles without theme values that components can share: filling, centring, the padding of
 * scrolled content and a quarter turn.
 */
import { StyleSheet } from 'react-native';

const centred = { alignItems: 'center', justifyContent: 'center' } as const;

export const commonStyles = StyleSheet.create({
  flexOne: { flex: 1 },
  flexCenter: centred,
  buttonCenterSiffixIcon: centred,
  contentContainerStyle: { paddingTop: 16, paddingHorizontal: 20, paddingBottom: 32 },
  rotateHorizontal: { transform: [{ rotate: '90deg' }] },
});
