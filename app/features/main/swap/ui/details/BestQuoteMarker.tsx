/*
 * Draws the pill that marks the best quote, and exports its gradient for use elsewhere. The pill
 * is made of layers: a half-transparent gradient that shows as a ring in the padding, the full
 * gradient inside it, a strip of shine, and the text on top. One shared value moves the strip from
 * left to right across the pill, whose rounded box clips it.
 */
import { Text, View } from 'app/design-system';
import { ReanimatedView } from 'app/design-system/base/View';
import appLabels from 'app/design-system/labels/appLabels';
import { device } from 'app/platform/device';
import { LinearGradient, type LinearGradientProps } from 'expo-linear-gradient';
import { useEffect } from 'react';
import { StyleSheet } from 'react-native';
import {
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withDelay,
  withTiming,
} from 'react-native-reanimated';

const COLORS = ['#6073D3', '#276ED3', '#002E88'] as const;
/**
 * Transparent at both ends, so the strip has soft edges and brightens only its middle.
 */
const SHINE = ['transparent', 'rgba(255, 255, 255, 0.3)', 'transparent'] as const;
/**
 * Makes a gradient run from left to right instead of from top to bottom. DexGradients spreads it
 * before its props, so a caller can choose another direction.
 */
const FROM_LEFT = { start: { x: 0, y: 0 }, end: { x: 1, y: 0 } };

/** The gradient of the best and of the chosen quote. It fills its container. */
export const DexGradients = ({ style, ...props }: Omit<LinearGradientProps, 'colors'>) => (
  <LinearGradient
    colors={COLORS}
    {...FROM_LEFT}
    {...props}
    style={[StyleSheet.absoluteFill, style]}
  />
);

/**
 * The keys are also the allowed values of the size prop, so a new size needs only an entry here.
 */
const SIZES = { small: { height: 20, fontSize: 11 }, large: { height: 24, fontSize: 13 } };
const SWEEP = { duration: 2000, easing: Easing.inOut(Easing.ease) };
const SWEEP_AFTER_MS = 300;

interface BestQuoteMarkerProps {
  size?: keyof typeof SIZES;
  /** Whether a shine passes over the marker once, shortly after it appears. A number is the delay in milliseconds. */
  animateOnMount?: boolean | number;
}

export function BestQuoteMarker({ size = 'small', animateOnMount = false }: BestQuoteMarkerProps) {
  const { height, fontSize } = SIZES[size];
  // The strip is as wide as the pill. Shifted by 100 it lies outside as long as the pill is
  // narrower than that, so it is hidden before and after the sweep.
  const offset = useSharedValue(-100);
  useEffect(() => {
    // Compares with false, because 0 is a valid delay that starts the sweep at once. True stands
    // for 300 ms, and 750 would wait 750 ms.
    if (animateOnMount === false) return;
    const delay = animateOnMount === true ? SWEEP_AFTER_MS : animateOnMount;
    offset.value = withDelay(delay, withTiming(100, SWEEP));
  }, [animateOnMount, offset]);
  const sweep = useAnimatedStyle(() => ({ transform: [{ translateX: offset.value }] }));
  return (
    <View borderRadius="circle" overflow="hidden" p="2">
      <DexGradients style={styles.ring} />
      <View
        height={height}
        px="8"
        gap="2"
        flexDirection="row"
        alignItems="center"
        justifyContent="center"
        borderRadius="circle"
        overflow="hidden"
      >
        <DexGradients />
        <ReanimatedView style={[StyleSheet.absoluteFill, sweep]}>
          <LinearGradient colors={SHINE} {...FROM_LEFT} style={StyleSheet.absoluteFill} />
        </ReanimatedView>
        <Text aria-hidden style={{ fontSize }}>
          ✨
        </Text>
        <Text style={[styles.best, { fontSize }]}>{appLabels.dexDetails.best}</Text>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  ring: { opacity: 0.5 },
  best: {
    fontFamily: device.isIOS ? 'Arial-BoldMT' : 'sans-serif',
    fontWeight: '800',
    fontStyle: 'italic',
  },
});
