/*
 * Draws the row of page dots and turns taps, arrow keys and accessibility actions into page
 * requests. All of them pass through `goTo`, which drops an index without a page. The colours
 * follow `progress` directly on the UI thread, while `current` is a rounded copy in React state
 * for the labels and for steps to a neighbour.
 */
import { StyledPressable } from 'app/design-system';
import { useSorrel } from 'app/design-system/theme/useSorrel';
import { useRef, useState } from 'react';
import type { GestureResponderEvent, HostInstance, KeyDownEvent } from 'react-native';
import Animated, {
  interpolateColor,
  type SharedValue,
  useAnimatedReaction,
  useAnimatedStyle,
} from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';

export const DOT_SIZE = 8;

type PageDotsProps = {
  /**
   * One name for each page, in page order. They also serve as React keys, so they have to differ.
   */
  names: string[];
  progress: SharedValue<number>;
  onPress: (index: number) => void;
};

/**
 * A dot for each page, with the current one lit. The dots are too small to tap one by one. So the row is a single
 * control, and a tap goes to the page of the nearest dot.
 */
export function PageDots({ names, progress, onPress }: PageDotsProps) {
  const row = useRef<HostInstance>(null);
  const [current, setCurrent] = useState(0);
  useAnimatedReaction(
    () => Math.round(progress.value),
    (page, last) => {
      // Crosses to the JS thread only when the rounded page changes, such as from 1.4 to 1.5, and
      // not on every scroll event.
      if (page !== last) scheduleOnRN(setCurrent, page);
    },
  );
  const goTo = (index: number) => {
    // Covers steps beyond either end, and a tap on the row's right edge, which gives an index
    // equal to the number of names.
    if (names[index] !== undefined) onPress(index);
  };
  // Each dot owns an equal share of the row's width. In a row 64 wide with four names, a tap 40
  // from the left gives 2.5 and so index 2.
  const goToNearest = ({ nativeEvent }: GestureResponderEvent) =>
    row.current?.measure((_x, _y, width, _height, left) =>
      goTo(Math.floor(((nativeEvent.pageX - left) / width) * names.length)),
    );
  const goByKey = ({ nativeEvent }: KeyDownEvent) => {
    if (nativeEvent.key === 'ArrowRight') goTo(current + 1);
    if (nativeEvent.key === 'ArrowLeft') goTo(current - 1);
  };

  return (
    <StyledPressable
      ref={row}
      role="slider"
      aria-label="Page"
      aria-valuemin={1}
      aria-valuemax={names.length}
      aria-valuenow={current + 1}
      aria-valuetext={names[current]}
      accessibilityActions={[{ name: 'increment' }, { name: 'decrement' }]}
      onAccessibilityAction={({ nativeEvent }) =>
        goTo(current + (nativeEvent.actionName === 'increment' ? 1 : -1))
      }
      alignSelf="center"
      flexDirection="row"
      gap="8"
      px="4"
      borderRadius="8"
      onPress={goToNearest}
      onKeyDown={goByKey}
    >
      {names.map((name, index) => (
        <Dot key={name} index={index} progress={progress} />
      ))}
    </StyledPressable>
  );
}

function Dot({ index, progress }: { index: number; progress: SharedValue<number> }) {
  const { colors } = useSorrel();
  const range = [colors['icon-default'], colors['icon-disable']];
  // Distances are capped at 1, so only the dots next to the position are lit. At 1.5, dots 1 and 2
  // are both half lit.
  const light = useAnimatedStyle(() => ({
    backgroundColor: interpolateColor(Math.min(Math.abs(index - progress.value), 1), [0, 1], range),
  }));
  return (
    <Animated.View
      style={[{ width: DOT_SIZE, height: DOT_SIZE, borderRadius: DOT_SIZE / 2 }, light]}
    />
  );
}
