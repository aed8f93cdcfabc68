import {
  Extrapolation,
  interpolate,
  type SharedValue,
  useAnimatedStyle,
} from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

/** How far a screen's content has been scrolled, in points; shared with the UI thread. */
export type ScrollOffset = SharedValue<number>;

const FADE_START = 10;
const BELOW_INSET = 8;
/**
 * The scroll offset at which the fade ends on screens with hardly any top inset. There, the usual end would be before
 * `FADE_START`.
 */
const LEAST_END = 20;

/** Opacity that rises from 0 to 1 while the content is scrolled from one offset to the other. */
export const getFadedOpacity = (offset: number, from: number, to: number): number => {
  'worklet';
  return interpolate(offset, [from, to], [0, 1], Extrapolation.CLAMP);
};

export function getBackdropRange(topInset: number): [from: number, to: number] {
  const end = topInset + BELOW_INSET;
  return [FADE_START, end > FADE_START ? end : LEAST_END];
}

/** Fades in the backdrop of a header that lies over its content. Without an `offset`, the backdrop is opaque. */
export function useBackdropStyle(offset: ScrollOffset | undefined) {
  const [from, to] = getBackdropRange(useSafeAreaInsets().top);
  return useAnimatedStyle(() => ({
    opacity: offset ? getFadedOpacity(offset.value, from, to) : 1,
  }));
}
