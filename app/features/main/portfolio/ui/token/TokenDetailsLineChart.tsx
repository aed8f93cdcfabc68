import { View } from 'app/design-system';
import { Haptick } from 'app/design-system/touchable/Haptick';
import type { PriceChart } from 'app/holdings/priceChartApi';
import { device } from 'app/platform/device';
import { useEffect, useId, useMemo } from 'react';
import { StyleSheet } from 'react-native';
import {
  GestureDetector,
  type PanGestureConfig,
  usePanGesture,
} from 'react-native-gesture-handler';
import Animated, {
  FadeIn,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated';
import { Defs, LinearGradient, Path, Stop, Svg } from 'react-native-svg';
import { scheduleOnRN } from 'react-native-worklets';
import { getChartRange } from '../../rules/chartRange';
import { drawLine } from '../../rules/drawLine';

const DOT = 14;
const RING = 28;
/** A gesture that starts this close to the edge isn't for the chart: it scrolls the page or goes back. */
const EDGE = 20;

/**
 * A vertical gesture scrolls the page, not the chart. Browsers see to that by `touchAction`, and phones wait for the
 * gesture's direction.
 */
const START =
  device.isIOS || device.isAndroid
    ? { activeOffsetX: [-4, 4], failOffsetY: [-8, 8] }
    : // Set on the gesture, because `GestureDetector` loses its own `touchAction`.
      { touchAction: 'pan-y', minDistance: 0 };

interface TokenDetailsLineChartProps {
  /** At least two. */
  prices: PriceChart['prices'];
  width: number;
  height: number;
  imbuedColor?: string;
  /** Called with the point under the finger or the mouse. */
  onCurrentIndexChange: (index: number) => void;
  onEnded: () => void;
}

/** A line chart of all prices, with a cursor that follows the finger without re-rendering the chart. */
export function TokenDetailsLineChart({
  prices,
  width,
  height,
  imbuedColor = '#1B67FF',
  onCurrentIndexChange,
  onEnded,
}: TokenDetailsLineChartProps) {
  const fill = useId();
  const step = width / (prices.length - 1);
  const { ys, line } = useMemo(() => {
    const values = prices.map(({ value }) => value);
    const [lowest, highest] = getChartRange(values);
    const room = height - RING;
    const toY = (value: number) =>
      highest > lowest ? RING / 2 + room * (1 - (value - lowest) / (highest - lowest)) : height / 2;
    const heights = values.map(toY);
    return { ys: heights, line: drawLine(heights, step) };
  }, [prices, step, height]);

  const current = useSharedValue(0);
  const isActive = useSharedValue(false);
  const follow = (x: number) => {
    'worklet';
    const index = Math.min(Math.max(Math.round(x / step), 0), ys.length - 1);
    if (index === current.value) return;
    current.value = index;
    scheduleOnRN(onCurrentIndexChange, index);
  };
  const pan = usePanGesture({
    ...START,
    hitSlop: { top: -EDGE, horizontal: -EDGE },
    onActivate: ({ x }) => {
      'worklet';
      isActive.value = true;
      current.value = -1;
      scheduleOnRN(Haptick.tremble);
      follow(x);
    },
    onUpdate: ({ x }) => {
      'worklet';
      follow(x);
    },
    onFinalize: () => {
      'worklet';
      if (!isActive.value) return;
      isActive.value = false;
      scheduleOnRN(onEnded);
    },
  } as PanGestureConfig);

  // If a refresh removes the chart while the user touches it, the gesture doesn't end by itself.
  useEffect(() => onEnded, [onEnded]);

  const cursorStyle = useAnimatedStyle(() => ({
    opacity: withTiming(isActive.value ? 1 : 0, { duration: 120 }),
    transform: [{ translateX: Math.max(current.value, 0) * step }],
  }));
  const dotStyle = useAnimatedStyle(() => ({
    transform: [{ translateY: ys[Math.max(current.value, 0)] ?? 0 }],
  }));
  return (
    <Animated.View entering={FadeIn} style={{ width, height }}>
      <GestureDetector gesture={pan}>
        <View width={width} height={height} role="img" aria-label="Price chart">
          <Svg width={width} height={height}>
            <Defs>
              <LinearGradient id={fill} x1="0" y1="0" x2="0" y2="1">
                <Stop offset="0" stopColor={imbuedColor} stopOpacity="0.3" />
                <Stop offset="1" stopColor={imbuedColor} stopOpacity="0" />
              </LinearGradient>
            </Defs>
            <Path d={`${line}V${height}H0Z`} fill={`url(#${fill})`} />
            <Path d={line} fill="none" stroke={imbuedColor} strokeWidth={2} />
          </Svg>
          <Animated.View style={[styles.cursor, { backgroundColor: imbuedColor }, cursorStyle]}>
            <Animated.View style={[styles.ring, { backgroundColor: `${imbuedColor}33` }, dotStyle]}>
              <View style={[styles.dot, { backgroundColor: imbuedColor }]} />
            </Animated.View>
          </Animated.View>
        </View>
      </GestureDetector>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  cursor: { position: 'absolute', top: 0, bottom: 0, left: 0, width: 1, pointerEvents: 'none' },
  ring: {
    position: 'absolute',
    top: -RING / 2,
    left: -RING / 2,
    width: RING,
    height: RING,
    borderRadius: RING / 2,
    alignItems: 'center',
    justifyContent: 'center',
  },
  dot: { width: DOT, height: DOT, borderRadius: DOT / 2 },
});
